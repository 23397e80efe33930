/*
 * Draws one power's button and passes its taps on to PowersController. createImage() throws the
 * old picture away and builds a new one from the player's level, stock and price, so whoever
 * changes one of these must call it again. The container stays the same throughout and keeps its
 * place and its parent, while `button` is replaced each time and is null for a locked power.
 */
#include "game/power/MobilePowerItemView.h"

#include "base/player/UserDataController.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/piece/PieceTextures.h"
#include "game/power/PowerBadge.h"
#include "game/power/PowersController.h"
#include "game/power/PowersLevel.h"
#include "game/tutorial/TutorialController.h"
#include "runtime/display/TextField.h"
#include "runtime/time/Calls.h"

namespace {

// The stem of two textures, the button's face and its icon. A power not named here gets the red
// one.
std::string getFace(std::string_view power) {
    if (power == PowerNames::SHUFFLE) return "PowerGreen";
    if (power == PowerNames::HAMMER) return "PowerBlue";
    return power == PowerNames::SPECIAL_PIECE ? "PowerPurple" : "PowerRed";
}

}

// The name must be one that the controller's model knows, as the result isn't checked.
PowerModel& MobilePowerItemView::model() { return *PowersController::getInstance().model.getPowerByName(powerName); }

void MobilePowerItemView::build() { createImage(); }

void MobilePowerItemView::clear() {
    if (const auto old = std::exchange(button, nullptr)) old->onTrigger.clear();
    // A copy of the list, since destroying a part takes it out of the container while the loop
    // runs.
    const auto parts = container->children();
    for (const auto& part : parts) part->destroy();
}

void MobilePowerItemView::destroy() {
    clear();
    container->destroy();
    end();
}

void MobilePowerItemView::setPosition(double left, double bottom) {
    container->x = left;
    // The first child is the button's face, so build() must have run. The badge isn't measured, as
    // it hangs over the edge: with `bottom` at 700 and a face 90 high the container goes to 610.
    container->y = bottom - container->children().front()->height();
}

void MobilePowerItemView::createImage() {
    // Taken out before clear(), which would empty the old button's list.
    const auto listeners = button ? std::exchange(button->onTrigger, {}) : CallList<>();  // a lesson may wait for a tap
    clear();
    const double scale = LevelMaker::UI_SCALE_PCT / LevelMaker::ASSETS_SCALE;
    const int unlockLevel = PowersLevel::getLevelByName(powerName);
    // A power for level 12 is locked while the highest level is 11, and open from 12 on.
    const bool isLocked = UserDataController::getInstance().model.maxLevel < unlockLevel;
    const auto art = getFace(powerName);

    button = make<Button>(PieceTextures::get(isLocked ? "PowerLocked.png" : art + ".png"));
    button->setScale(1.15 * scale);
    const double width = button->width(), height = button->height();
    container->addChild(button);
    if (isLocked) {
        // Without a button enable() only remembers its value, and getPowerByModel() finds nothing
        // to lift.
        button = nullptr;
        container->touchable = false;
        if (!Texture::needsPixels) return;
        const double size = 50 * LevelMaker::UI_SCALE_PCT;
        const auto text = make<TextField>(size, size, std::to_string(unlockLevel), "PowerQuantityFont", 14 * LevelMaker::UI_SCALE_PCT);
        text->x = (width - size) / 2;
        text->y = (height - size) / 2 + 7 * LevelMaker::UI_SCALE_PCT;
        container->addChild(text);
        return;
    }
    button->onTrigger = listeners;
    button->onTrigger.add({this, &MobilePowerItemView::onClick});
    const auto icon = make<Image>(PieceTextures::get(art + "-Icon.png"));
    icon->setScale(scale);
    icon->x = (width - icon->width()) / 2;
    icon->y = (height - icon->height()) / 2;
    icon->touchable = false;
    container->addChild(icon);
    if (Texture::needsPixels) addBadge(width, height);
    // Applies the state that was set last. It also makes a container touchable again that was
    // locked at the last drawing.
    enable(isEnabled);
}

void MobilePowerItemView::addBadge(double width, double height) {
    // In its lesson it is free.
    const auto& lesson = TutorialController::getInstance().level;
    if (lesson && lesson->power == powerName) return;
    const double unit = LevelMaker::UI_SCALE_PCT;
    // The stock goes before the price: the price shows only when none is left, and a price of 0
    // gets no badge at all.
    const int amount = model().amount(), cost = model().getPowerCost();
    Ref<Container> badge;
    if (amount > 0) {
        badge = PowerBadge::createQuantity(amount, 0.34 * height);
        // The plate juts out at the upper right corner. On a button 100 wide, with a badge of 30
        // and a unit of 1, it starts at 80 and ends 10 beyond the edge.
        badge->x = width - badge->width() / 2 - 5 * unit;
        badge->y = 4 * unit - badge->height() / 2;
    } else if (cost > 0) {
        badge = PowerBadge::createCost(cost, 0.3 * height);
        badge->x = (width - badge->width()) / 2;
        badge->y = height - badge->height() / 2 - unit;
    }
    if (badge) container->addChild(badge);
}

void MobilePowerItemView::enable(bool isOn) {
    isEnabled = isOn;
    if (!button) return;
    // A disabled button is dimmed and takes no taps, but keeps its listeners.
    container->touchable = isOn;
    container->alpha = isOn ? 1 : 0.8;
}

void MobilePowerItemView::onClick() {
    auto& powers = PowersController::getInstance();
    const auto select = [this] { PowersController::getInstance().selectPower(powerName); };
    // Gold comes first where it is missing. `select` runs whatever the answer was, and
    // selectPower() itself turns down a power that still can't be paid for.
    if (powers.needToBuyPower(powerName)) return powers.buyCoinsToUsePower(powerName, {this, select});
    delayedCall(0.1, {this, select});
    // Drawn anew after the selection above, so that the badge shows what it has changed.
    delayedCall(0.2, {this, &MobilePowerItemView::createImage});
}
