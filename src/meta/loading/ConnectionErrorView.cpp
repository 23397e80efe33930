/*
 * Shows the error window and reports its end to ConnectionCheckerController, which then goes on
 * with what was held back. Both buttons call hide(); the popup calls destroy() when it has closed,
 * and only there does the object end.
 */
#include "meta/loading/ConnectionErrorView.h"

#include "base/language/LanguageData.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void ConnectionErrorView::build() {
    // The flag is shared by all objects of this class: a second one returns here and has no popup,
    // so its hide() goes straight to destroy().
    if (isShown) return;
    isShown = true;
    EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
    const auto clip = ClipLibrary::app().create("mcConnectionError");
    clip->text("$title").setText(LanguageData::localize(LanguageKey::FAILED_TO_CONNECT_RMW));
    clip->text("$description").setMarkup(LanguageData::localize(LanguageKey::CHECK_CONNECTION_RMW));
    clip->text("$cancel.$text").setText(LanguageData::localize(LanguageKey::TO_CONTINUE));
    clip->clip("$close").visible = canClose;

    const double darkness = Popup::isAnyOpen() ? 0.7 : 0.4;  // another window must not be taken for a part of this one
    popup = make<Popup>(*clip, Popup::Options{.darkness = darkness, .onClosed = {this, &ConnectionErrorView::destroy}});
    for (const auto* button : {"$cancel", "$close"}) popup->window->addEventToButton(button, {this, &ConnectionErrorView::hide});
}

void ConnectionErrorView::hide() {
    if (!popup) return destroy();
    popup->hide();
}

void ConnectionErrorView::destroy() {
    if (hasEnded()) return;
    end();
    // Only the object with a popup has set the flag, so an empty one must not clear it.
    if (popup) {
        isShown = false;
        popup->destroy();
    }
    ConnectionCheckerController::getInstance().onViewCallBacks();
}
