#include "meta/loading/ConnectionErrorView.h"

#include "base/language/LanguageData.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/WindowAnimationUtil.h"
#include "engine/window/WindowScale.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/map/MobileMapScreen.h"
#include "runtime/display/Stage.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void ConnectionErrorView::build() {
    if (isShown) return;
    isShown = true;
    wasMapEnabled = MobileMapScreen::isEnable;
    MobileMapScreen::disable();
    EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
    black = make<Quad>(Stage::get().area, 0, wasMapEnabled ? 0.4 : 0.7);  // another window must not be taken for a part of it
    black->alpha = 0;
    GpuGlobal::FRONT->addChild(black);
    tween(black, 0.5).to(Prop::alpha, 1).ease(Ease::quintOut);

    const auto clip = ClipLibrary::app().create("mcConnectionError");
    clip->text("$title").setText(LanguageData::localize(reason == noNetwork ? LanguageKey::FAILED_TO_CONNECT_RMW : LanguageKey::CONNECT));
    const auto description = reason == noNetwork ? LanguageKey::CHECK_CONNECTION_RMW : LanguageKey::SIGN_IN_UNAVAILABLE;
    clip->text("$description").setMarkup(LanguageData::localize(description));
    clip->clip("$picture").goToAndStop(reason == noNetwork ? 1 : 2);
    clip->text("$cancel.$text").setText(LanguageData::localize(LanguageKey::TO_CONTINUE));
    clip->clip("$close").visible = canClose;

    window = make<GpuObject>(*clip, getWindowScale());
    for (const auto* button : {"$cancel", "$close"}) window->addEventToButton(button, {this, &ConnectionErrorView::hide});
    window->center();
    GpuGlobal::FRONT->addChild(window->container);
    WindowAnimationUtil::show(window->container);
}

void ConnectionErrorView::hide() {
    if (wasMapEnabled) MobileMapScreen::enable();
    if (!window) return destroy();
    window->removeEvents();
    tween(black, 0.4).to(Prop::alpha, 0).ease(Ease::quintIn);
    WindowAnimationUtil::hide(window->container, {this, &ConnectionErrorView::destroy});
}

void ConnectionErrorView::destroy() {
    if (hasEnded()) return;
    if (window) {
        isShown = false;
        black->destroy();
        window->destroy(true);
    }
    end();
    ConnectionCheckerController::getInstance().onViewCallBacks();
}
