/*
 * Lays out the bar of powers and treats its strip and buttons as one. The buttons are siblings of
 * the strip and not its children, so whatever moves, hides or ends the bar has to go through both
 * `container` and `vPower`. PowersController builds it, switches its buttons on and off, and drops
 * its reference when it calls hide(); the bar then destroys itself after the slide.
 */
#include "game/power/MobilePowersView.h"

#include "base/player/PowerNames.h"
#include "engine/device/DeviceDisplayController.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/piece/PieceTextures.h"
#include "game/power/PowersController.h"
#include "runtime/time/Calls.h"

void MobilePowersView::build() {
    const double width = StageUtil::STAGE_WIDTH, height = StageUtil::STAGE_HEIGHT, scale = width / 480;
    const auto strip = make<Image>(PieceTextures::get("PowersBGIphoneX.png"));
    // The strip is scaled by the stage's width, the buttons by the scale of the interface. The row
    // moves left by half the difference: a texture 300 wide with scales of 1.5 and 1 gives 150 / 2
    // = 75.
    const int broader = int(strip->texture->width * (LevelMaker::UI_SCALE_PCT - scale)) / 2;
    strip->setScale(scale);
    const bool isTall = DeviceDisplayController::isIphoneX();
    if (isTall) {
        strip->x = -2;
        strip->setWidth(width + 4);
    } else {
        strip->x = 75 * scale;
    }
    strip->y = height - strip->height() + (isTall ? 0 : 10 * scale);
    container->addChild(strip);

    const double left = isTall ? 70 * scale : strip->x + 5 * scale, gap = (isTall ? 24 : 15) * scale;
    for (const auto name : PowerNames::SHOWN) {
        const auto item = make<MobilePowerItemView>(name);
        vPower.push_back(item);
        // The item is already in the list, so the first column is 1 and not 0. With a button 60
        // wide and a gap of 15 the first stands 75 from `left`, the second 150.
        const double column = double(vPower.size()) * (item->container->children().front()->width() + gap);
        item->setPosition(left + column - broader, strip->y + strip->height() - (isTall ? 40 : 20) * scale);
    }
    updateParent(*GpuGlobal::CONTAINER);
}

void MobilePowersView::updateParent(Container& parent) {
    // The strip goes in first, so that the buttons lie over it.
    parent.addChild(container);
    for (const auto& item : vPower) parent.addChild(item->container);
}

MobilePowerItemView* MobilePowersView::getPowerItemViewByName(std::string_view name) const {
    const auto found = std::find_if(vPower.begin(), vPower.end(), [&](auto& item) { return item->powerName == name; });
    return found == vPower.end() ? nullptr : found->get();
}

void MobilePowersView::refreshItems() {
    // Only the board counts here, not the price. A power that the player can't afford stays
    // tappable, as the tap is what leads to buying gold.
    for (const auto& item : vPower)
        item->enable(PowersController::getInstance().model.getPowerByName(item->powerName)->behavior->canBeUsed());
}

void MobilePowersView::disablePowers() {
    for (const auto& item : vPower) item->enable(false);
}

void MobilePowersView::setVisible(bool isVisible) {
    container->visible = isVisible;
    for (const auto& item : vPower) item->container->visible = isVisible;
}

void MobilePowersView::setPosition(bool hasBanner) {
    // The pivot lifts the bar and leaves `y` alone, which the layout sets and hide() animates. On
    // a stage 960 wide the lift is 160.
    container->pivotY = hasBanner ? 80 * StageUtil::STAGE_WIDTH / 480.0 : 0;
    for (const auto& item : vPower) item->container->pivotY = container->pivotY;
}

void MobilePowersView::hide() {
    const auto slide = [](const Ref<Container>& part) -> Tween& {
        return tween(part, 1).to(Prop::y, StageUtil::STAGE_HEIGHT + part->height()).ease(Ease::quintInOut);
    };
    for (const auto& item : vPower) slide(item->container);
    // All slides take the same second, so one callback is enough for the whole bar.
    // PowersController::updatePowers() waits as long before it builds the next.
    slide(container).then({this, &MobilePowersView::destroy});
}

void MobilePowersView::destroy() {
    // The bar may be destroyed while it slides out, and the callback must not end it twice.
    if (hasEnded()) return;
    for (const auto& item : vPower) item->destroy();
    container->destroy();
    end();
}
