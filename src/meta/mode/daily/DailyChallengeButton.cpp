/*
 * Shows the button of the day's challenge with the time that is left, and gives way to onNewDay
 * when the day is over. draw makes the button and the countdown, at first and again whenever the
 * language changes, inside a container that keeps its place. tick renews the time each second, and
 * its last round arranges the call to onNewDay before it destroys the button.
 */
#include "meta/mode/daily/DailyChallengeButton.h"

#include "base/config/DailyChallengeUtil.h"
#include "base/config/LevelMode.h"
#include "base/config/PackUtil.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageEvent.h"
#include "engine/device/DeviceNetController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/sound/SoundController.h"
#include "engine/time/TimeUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/WindowScale.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/mode/daily/DailyChallengeController.h"
#include "meta/ui/ButtonUtil.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

DailyChallengeButton::DailyChallengeButton(Container& parent, Callback onNewDay) : onNewDay(std::move(onNewDay)), scale(getWindowScale()) {
    parent.addChild(container);
}

void DailyChallengeButton::build() {
    // Comes first: the position needs the button's width, and tick writes into the countdown.
    draw();
    container->x = std::round(StageUtil::STAGE_WIDTH - button->width() - 2 * scale);
    container->y = std::round(UserInterfaceController::getInstance().height() + 100 * scale);
    EventBroadcaster::addEventListener(LanguageEvent::CHANGE_LANGUAGE, this, &DailyChallengeButton::draw);
    tick();
}

// The German title needs a higher sign.
void DailyChallengeButton::draw() {
    // In the clip's units: the title grows by this much and the countdown moves down by it.
    const double lower = LanguageData::LANGUAGE == "de" ? 16 : 0;
    const auto clip = ClipLibrary::app().create("mcDailyChallengeNewButton");
    clip->clip("$ruzu").goToAndStop(DailyChallengeUtil::getFrameByCurrentDay());
    clip->clip("$sign").goToAndStop(lower > 0 ? 2 : 1);
    clip->child("$timer").visible = false;
    auto& title = clip->text("$text");
    title.setText(LanguageData::localize(LanguageKey::DAILY_CHALLENGE_TITLE));
    title.setHeight(title.height() + lower);
    if (lower > 0) title.setSize(15);

    if (button) button->destroy();
    button = ButtonUtil::create(*clip, scale);
    button->name = "dailyChallengeButton";
    button->onTrigger.add({this, &DailyChallengeButton::onClick});
    container->addChild(button);

    // Carries the time over, so that a change of language doesn't leave the countdown blank until
    // the next tick.
    const auto time = countdown ? countdown->text : "";
    if (countdown) countdown->destroy();
    countdown = make<TextField>(91 * scale, 18 * scale, time, "PackFont", 12 * scale);
    // It lies over the button, which would miss the taps that land on the digits.
    countdown->touchable = false;
    countdown->x = std::round(4 * scale);
    countdown->y = std::round((100 + lower) * scale);
    container->addChild(countdown);
}

// By the clock, not by counting: the game may have been in the background.
void DailyChallengeButton::tick() {
    const int seconds = PackUtil::getRemainingTime();
    countdown->text = TimeUtil::getTimeBySeconds(seconds);
    // One second left already counts as over, because the call below comes a second later, just
    // when the new day begins.
    const bool isOver = seconds <= 1 || DailyChallengeUtil::isOver();
    // The callback to tick names this button as its object and would be dropped with it; onNewDay
    // is the creator's own.
    delayedCall(1, isOver ? onNewDay : Callback(this, &DailyChallengeButton::tick));
    if (isOver) destroy();
}

void DailyChallengeButton::onClick() {
    if (LevelMode::is(LevelMode::daily)) return;  // the map has only just come back, and is about to end the mode
    SoundController::getInstance().playSoundFX("sClick");
    if (!DeviceNetController::getInstance().hasInternet()) return ConnectionCheckerController::getInstance().showView(true);
    // Prevents a second tap from entering twice. It comes after the check of the connection, so
    // that the player can try again when there was none.
    container->touchable = false;
    DailyChallengeController::getInstance().enter();
}

void DailyChallengeButton::destroy() {
    // A second call does nothing, as when the owner clears up a button that tick has already
    // ended.
    if (hasEnded()) return;
    EventBroadcaster::removeEventListener(LanguageEvent::CHANGE_LANGUAGE, this, &DailyChallengeButton::draw);
    container->destroy();
    end();
}
