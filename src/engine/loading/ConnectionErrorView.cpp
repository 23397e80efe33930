/*
 * Shows the window about a missing connection and takes it down again. build() claims the shared
 * isShown, disables the map, removes the loading indicator and puts the window in front. Its
 * buttons lead to hide(), which animates it out and then has destroy() called. Each view that
 * ends, even one without a window, reports to ConnectionCheckerController.
 */
#include "engine/loading/ConnectionErrorView.h"

#include "engine/event/EventBroadcaster.h"
#include "engine/loading/ConnectionCheckerController.h"
#include "engine/loading/DataLoaderEvent.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/WindowAnimationUtil.h"
#include "language/LanguageData.h"
#include "map/MobileMapScreen.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void ConnectionErrorView::build() {
    if (isShown) return;
    isShown = true;
    MobileMapScreen::disable();
    EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
    backdrop = make<Backdrop>(0.4);

    const auto clip = ClipLibrary::app().create("mcConnectionError");
    clip->text("$title").setText(LanguageData::localize(LanguageKey::FAILED_TO_CONNECT_RMW));
    clip->text("$description").setMarkup(LanguageData::localize(LanguageKey::CHECK_CONNECTION_RMW));
    clip->text("$cancel.$text").setText(LanguageData::localize(LanguageKey::TO_CONTINUE));
    clip->clip("$close").visible = canClose;

    window = make<GpuObject>(*clip, StageUtil::STAGE_WIDTH / 480.0);
    for (const auto* button : {"$cancel", "$close"}) window->addEventToButton(button, {this, [this] { hide(); }});
    window->center();
    GpuGlobal::FRONT->addChild(window->container);
    WindowAnimationUtil::show(window->container);
}

void ConnectionErrorView::hide(bool enableMap) {
    if (enableMap) MobileMapScreen::enable();
    if (!window) return destroy();
    window->removeEvents();
    backdrop->fadeOut();
    WindowAnimationUtil::hide(window->container, {this, &ConnectionErrorView::destroy});
}

void ConnectionErrorView::destroy() {
    // A second call stops here, so the callbacks run once for a view.
    if (hasEnded()) return;
    // Only the view with a window has claimed isShown; an empty one must not release it while the
    // other is still open.
    if (window) {
        isShown = false;
        backdrop->destroy();
        window->destroy(true);
    }
    end();
    ConnectionCheckerController::getInstance().onViewCallBacks();
}
