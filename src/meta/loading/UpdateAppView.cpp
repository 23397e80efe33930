/*
 * Opens the update window at most once in a run, for `alreadyShowed` is not reset here. The play
 * button opens the rating page and then hides the window as the close button does; the popup calls
 * destroy() when it has closed.
 */
#include "meta/loading/UpdateAppView.h"

#include "base/language/LanguageData.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/util/StageUtil.h"
#include "meta/reward/rating/RatingController.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void UpdateAppView::build() {
    if (isCreated || alreadyShowed) return;
    isCreated = true;
    alreadyShowed = true;
    // DataLoderController counts the waits, so two events end up to two of them. With fewer under
    // way its count stops at 0.
    for (int i = 0; i < 2; i++) EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));

    const auto clip = ClipLibrary::app().create("mcUpdateVersion");
    clip->clip("$ruzu").goToAndStop(50);
    clip->text("$title").setText(LanguageData::localize(LanguageKey::UPDATE_APP_TITLE));
    clip->text("$description").setMarkup(LanguageData::localize(LanguageKey::UPDATE_APP_DESC));
    clip->text("$play.$text").setText(LanguageData::localize(LanguageKey::UPDATE_NOW));
    clip->clip("$close").visible = closeable;

    popup = make<Popup>(*clip, Popup::Options{.bar = Popup::Bar::hidden, .onClosed = {this, &UpdateAppView::destroy}});
    popup->window->addEventToButton("$play", {this, &UpdateAppView::onPlay});
    popup->window->addEventToButton("$close", {this, &UpdateAppView::hide});
}

void UpdateAppView::onPlay() {
    RatingController::getInstance().openRatePage();
    hide();
}

void UpdateAppView::hide() {
    if (popup) popup->hide();
}

void UpdateAppView::destroy() {
    // An object that build() turned away has no popup and must not clear `isCreated`, which
    // belongs to the window that is open.
    if (hasEnded() || !popup) return;
    isCreated = false;
    end();
    popup->destroy();
}
