/*
 * Keeps the pack button on the map and makes its picture anew when the language changes. build()
 * creates the container once, and createButton() replaces only the button in it, so the countdown
 * beside it runs on through a change of language. When the countdown ends it calls destroy(),
 * which takes everything down.
 */
#include "meta/store/pack/MobileStoreStarterPackButton.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/config/PackUtil.h"
#include "base/language/LanguageEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/WindowScale.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/store/pack/PackCountdown.h"
#include "meta/ui/ButtonUtil.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

static void track(std::string_view action) {
    // The champions pack is tested first and wins if both flags are set; with neither it counts as
    // the starter pack. The super pack gives "SuperPackWindow:Show".
    const auto* const pack = PackUtil::isChampionsPack ? "Champions" : PackUtil::isSuperPack ? "Super" : "Starter";
    GameAnalyticsController::getInstance().trackDesignEvent(Text::join(pack, "PackWindow:", action));
}

void MobileStoreStarterPackButton::build() {
    StoreStarterPackButton::build();
    scale = getWindowScale();
    container = make<Container>();
    container->y = UserInterfaceController::getInstance().height();
    container->visible = MobileMapScreen::isEnable;
    GpuGlobal::FRONT->addChildAt(container, 0);
    createButton();
    // PackOffer raises these two flags without regard to the season, so a seasonal pack is ruled
    // out here.
    if (!PackUtil::isSeasonal() && (PackUtil::isChampionsPack || PackUtil::isSuperPack)) {
        const Rect box = {2, PackUtil::isChampionsPack ? 102.0 : 100.0, 91, 18};
        countdown = make<PackCountdown>(getOfferTime(), box, 12, scale, Callback(this, &MobileStoreStarterPackButton::destroy));
        container->addChild(countdown->textField);
    }
    EventBroadcaster::addEventListener(LanguageEvent::CHANGE_LANGUAGE, this, &MobileStoreStarterPackButton::createButton);
    track("Show");
}

void MobileStoreStarterPackButton::createButton() {
    // There is none yet at the first call, which comes from build().
    if (button) button->destroy();
    content->text("$text").setMarkup(getTitle());
    showDaysLeft(*content);
    content->setScale(1);  // it grew when it was last drawn
    button = ButtonUtil::create(*content, scale);
    button->name = "packButton";
    button->onTrigger.add({this, &MobileStoreStarterPackButton::onTriggered});
    // Index 0 keeps a new button beneath the countdown, which is already in the container when the
    // language changes.
    container->addChildAt(button, 0);
}

void MobileStoreStarterPackButton::onTriggered() {
    onClick();
    track("Buy");
}

void MobileStoreStarterPackButton::show() { container->visible = true; }

void MobileStoreStarterPackButton::hide() { container->visible = false; }

void MobileStoreStarterPackButton::destroy() {
    // The countdown and an outside caller can both lead here, and the teardown must not run twice.
    if (hasEnded()) return;
    EventBroadcaster::removeEventListener(LanguageEvent::CHANGE_LANGUAGE, this, &MobileStoreStarterPackButton::createButton);
    if (countdown) countdown->destroy();
    container->destroy();
    StoreStarterPackButton::destroy();
}
