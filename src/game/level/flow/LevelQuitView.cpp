/*
 * Asks for confirmation in a popup and carries out the answer. build() pauses the timer and
 * connects the buttons: OK leaves the level or the app, Cancel resumes the timer. Both only hide
 * the popup; destroy(), its onClosed callback, then clears isOpen and ends this object.
 */
#include "game/level/flow/LevelQuitView.h"

#include "base/language/LanguageData.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/time/TimerObject.h"
#include "game/level/flow/LevelController.h"
#include "runtime/device/Device.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

static void tellTimer(std::string_view type) {
    EventBroadcaster::broadcastEvent(TimerObjectEvent(type, LevelController::getInstance().timerObject));
}

void LevelQuitView::build() {
    isOpen = true;
    tellTimer(TimerObjectEvent::PAUSE);

    const auto clip = ClipLibrary::app().create("mcQuit");
    clip->text("$title").setText(LanguageData::localize(LanguageKey::QUIT_TITLE));
    clip->text("$description").setText(LanguageData::localize(LanguageKey::QUIT));
    clip->text("$hint").setText(LanguageData::localize(LanguageKey::QUIT_HINT));
    clip->text("$cancel.$text").setText(LanguageData::localize(LanguageKey::CANCEL));
    // Hint and icon stay only when the level being quit holds a life; otherwise the other parts
    // move into the gap.
    if (!isQuitLevel || !LevelController::getInstance().holdsLife()) {
        clip->child("$hint").visible = clip->child("$icon").visible = false;
        clip->child("$ruzu").x -= 20;
        clip->child("$description").y += 15;
    }

    popup = make<Popup>(*clip, Popup::Options{.onClosed = {this, &LevelQuitView::destroy}});
    popup->window->addEventToButton("$ok", {this, &LevelQuitView::onOk});
    popup->window->addEventToButton("$cancel", {this, &LevelQuitView::onCancel});
    // Needed for a level only; hide() takes the listener off again, whichever way the popup goes.
    if (isQuitLevel) EventBroadcaster::addEventListener(ScreenEvent::LOCK, this, &LevelQuitView::onScreenLock);
}

// What was still falling has decided the level: there is nothing left to ask.
void LevelQuitView::onScreenLock() {
    if (LevelController::getInstance().isLevelEnded) hide();
}

void LevelQuitView::onOk() {
    hide();
    // The timer gets no RESUME on this path, unlike in onCancel().
    isQuitLevel ? LevelController::getInstance().quitLevel() : Device::exit();
}

void LevelQuitView::onCancel() {
    hide();
    tellTimer(TimerObjectEvent::RESUME);
}

void LevelQuitView::hide() {
    EventBroadcaster::removeEventListener(ScreenEvent::LOCK, this, &LevelQuitView::onScreenLock);
    popup->hide();
}

void LevelQuitView::destroy() {
    // Lets the teardown run once, even if onClosed follows a direct call.
    if (hasEnded()) return;
    isOpen = false;
    end();
    popup->destroy();
}
