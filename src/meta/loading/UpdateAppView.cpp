#include "meta/loading/UpdateAppView.h"

#include "base/language/LanguageData.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/WindowAnimationUtil.h"
#include "engine/window/WindowScale.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/reward/RatingController.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void UpdateAppView::build() {
    if (isCreated || alreadyShowed) return;
    isCreated = alreadyShowed = true;
    MobileMapScreen::disable();
    delayedCall(0.1, {this, [] { UserInterfaceController::getInstance().hide(); }});
    for (int i = 0; i < 2; i++) EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
    backdrop = make<Backdrop>(0.6);

    const auto clip = ClipLibrary::app().create("mcUpdateVersion");
    clip->clip("$ruzu").goToAndStop(50);
    clip->text("$title").setText(LanguageData::localize(LanguageKey::UPDATE_APP_TITLE));
    clip->text("$description").setMarkup(LanguageData::localize(LanguageKey::UPDATE_APP_DESC));
    clip->text("$play.$text").setText(LanguageData::localize(LanguageKey::UPDATE_NOW));
    clip->clip("$close").visible = closeable;

    window = make<GpuObject>(*clip, getWindowScale());
    window->addEventToButton("$play", {this, &UpdateAppView::onPlay});
    window->addEventToButton("$close", {this, [this] { hide(); }});
    window->center();
    GpuGlobal::FRONT->addChild(window->container);
    WindowAnimationUtil::show(window->container);
}

void UpdateAppView::onPlay() {
    RatingController::getInstance().openRatePage();
    hide();
}

void UpdateAppView::hide(bool enableMap) {
    if (!window) return;
    if (enableMap) MobileMapScreen::enable();
    UserInterfaceController::getInstance().show();
    window->removeEvents();
    backdrop->fadeOut();
    WindowAnimationUtil::hide(window->container, {this, &UpdateAppView::destroy});
}

void UpdateAppView::destroy() {
    if (hasEnded() || !window) return;
    isCreated = false;
    backdrop->destroy();
    window->destroy(true);
    end();
}
