/*
 * Changes the player's profile in memory and passes each change on to the device, the server
 * queue, analytics and the top bar. Coins go through changeCoinsAmount, which canBuy also uses for
 * spending. Lives go through changeHeartsAmount and recharge, which keep the model in step with
 * the count that HeartUtil stores. A loaded profile replaces that stored count through
 * storeHearts.
 */
#include "base/player/UserDataController.h"

#include <limits>

#include "base/analytics/MixpanelController.h"
#include "base/analytics/MixpanelUtil.h"
#include "base/config/DailyChallengeUtil.h"
#include "base/config/GameState.h"
#include "base/config/LevelMode.h"
#include "base/net/GameRequestController.h"
#include "base/player/HeartUtil.h"
#include "base/player/InventoryController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "runtime/core/Log.h"

namespace {

constexpr int HEART_PRICE = 240;  // of one, when all are bought

// Tells the product analytics of gold that came or went: what for, and where.
void report(int difference, const CoinsChange& change) {
    auto& analytics = MixpanelController::getInstance();
    auto type = MixpanelUtil::getTypeByReason(change.reason);
    auto name = MixpanelUtil::getNameByReason(change.reason);
    // These three reasons come without the prefix that the ids in PowerNames have.
    if (name == "suffle" || name == "hammer" || name == "switch") name = "power_" + name;

    int items = 1;
    // Stays null unless the gold is for a power or booster that the player has an entry for.
    InventoryItemModel* item = nullptr;
    if (MixpanelUtil::isPower(name) || MixpanelUtil::isBooster(name)) {
        type = MixpanelUtil::isPower(name) ? "power" : "booster";
        item = InventoryController::getInstance().model.getItemById(name);
        name = MixpanelUtil::getPowerName(name);
    } else if (type == MixpanelUtil::PROMOTION) {
        name = MixpanelUtil::getPromotionName(change.reason, difference);
        if (change.reason.find("power_promotion") != std::string::npos) items = 3;
    } else if (type.find(MixpanelUtil::HEARTS) != type.npos) {
        type = name = MixpanelUtil::HEARTS;
        // Spending 720 gives 720 / 240 = 3 lives.
        items = -difference / HEART_PRICE;
    } else if (type == "purchase") {
        name = MixpanelUtil::getPurchaseReasonName(change.reason);
    } else if (type == MixpanelUtil::DAILY_REWARD) {
        name = change.reason;
    } else {
        name = MixpanelUtil::getNameByType(type);
    }

    const auto place = ScreenManager::getInstance().getCurrentScreenId() == Screen::GAME ? Screen::GAME : Screen::MAP;
    // Gold that came in ends here; the number of items matters only for gold that was spent.
    if (difference > 0) return analytics.flowTransaction(type, name, place, change.level, difference);
    analytics.sinkTransaction(type, name, place, change.level, -difference, items);
    if (item) {
        // Reports one item received and one used. Only analytics hears of it: the quantity doesn't
        // change.
        item->trackEvent(1);
        item->trackEvent(-1);
    }
}

void show(std::string_view what, int difference) {
    EventBroadcaster::broadcastEvent(UserInterfaceEvent(UserInterfaceEvent::UPDATE_VALUE, what, difference));
}

}

void UserDataController::setData(const Value& record) {
    // Starts from an empty model, so nothing of an earlier profile remains where the record has no
    // value.
    model = {};
    model.deserialize(record);
    isLoaded = true;
    storeHearts();
}

void UserDataController::setHoldings(const Value& record) {
    model.readHoldings(record);
    storeHearts();
}

// From now on the device counts from what the profile says.
void UserDataController::storeHearts() {
    // 0 means that the time isn't known; then HeartUtil keeps the seconds it has counted itself.
    if (model.hearts.timeToNext > 0) {
        HeartUtil::store(model.hearts.amount, model.hearts.timeToNext);
    } else {
        HeartUtil::store(model.hearts.amount);
    }
}

bool UserDataController::canBuy(int cost, bool spend, const CoinsChange& change) {
    // Having exactly the cost is enough. Without `spend` this only asks and takes nothing.
    if (model.coins < cost) return false;
    if (spend) changeCoinsAmount(-cost, change);
    return true;
}

void UserDataController::changeCoinsAmount(int difference, const CoinsChange& change, const CallbackWith<const Value&>& callback) {
    const int before = model.coins;
    // Keeps the total between 0 and the largest int: with 50 coins, -80 becomes -50. Everything
    // below works with this clamped difference, so the server and analytics hear what really
    // changed.
    difference = std::clamp(difference, -before, std::numeric_limits<int>::max() - before);
    // Nothing is reported or queued for no change, and the callback isn't called.
    if (difference == 0) return;
    // The model comes first, because analytics, the top bar and the gold log below are to see the
    // new total.
    model.setCoins(before + difference);
    MixpanelController::getInstance().updateGold(model.coins);
    report(difference, change);
    if (change.updateInterface) show(UserInterfaceType::GOLD, difference);
    // The callback is handed to the server call only, so it isn't called when the change stays
    // local.
    if (!change.sync || GameState::isLocalTest()) return;

    auto& server = GameRequestController::getInstance();
    server.saveCoins(difference, callback);
    auto reason = change.reason;
    if (LevelMode::is(LevelMode::daily)) reason += Text::join("_dailychallenge_", DailyChallengeUtil::currentLevel);
    // A change that belongs to no level is logged under the player's highest one.
    server.saveGoldLog(change.level == 0 ? model.maxLevel : change.level, difference, model.coins, reason);
}

void UserDataController::changeHeartsAmount(int difference, bool sync, bool updateInterface) {
    // Lives that have come back meanwhile must be in the model before the change is clamped and
    // stored. Otherwise the store below would overwrite them with a count that lacks them.
    recharge();
    const int before = model.hearts.amount;
    // With 4 of 5 lives, a gift of 3 adds only 1; with 2 lives, -3 takes 2.
    difference = std::clamp(difference, -before, MAX_HEARTS - before);
    model.hearts.amount += difference;
    trace("[USER] user hearts: ", model.hearts.amount);
    if (sync && !GameState::isReplay()) GameRequestController::getInstance().addHearts(difference);
    // Runs after the change but still finds the old count on the device, from which it takes the
    // seconds that the next life has already had.
    HeartUtil::store(model.hearts.amount);
    if (updateInterface) show(UserInterfaceType::HEART, difference);
}

int UserDataController::recharge() {
    // HeartUtil counts from the clock and the model doesn't, so the difference is what came back
    // since the last update. Returns how many there were, 0 if none.
    const int back = HeartUtil::getHearts() - model.hearts.amount;
    if (back <= 0) return 0;
    for (int life = 0; life < back; life++) model.hearts.incrementAmount();
    // Sets the starting point anew and keeps the rest: after 65 minutes at 30 minutes each, two
    // lives are counted and 5 minutes go on, if the lives aren't full by then.
    HeartUtil::store(model.hearts.amount);
    return back;
}

void UserDataController::saveContinueUse() {
    model.firstContinue = false;
    GameRequestController::getInstance().saveContinue();
}

void UserDataController::saveLastAction(int level, const UserLastActionData& step) {
    // The mode is checked first, so a level that doesn't count on the map leaves the model
    // untouched. The server hears of the step only if setLastAction returns true.
    if (LevelMode::countsOnMap() && model.setLastAction(level, step))
        GameRequestController::getInstance().saveLastAction(level, step.number, step.action);
}

void UserDataController::syncPurchase(std::string_view productId, double price, std::string_view currency, std::string_view reason) {
    // The mark is set at once, without waiting for the server to take the purchase.
    model.setPayingUser(true);
    GameRequestController::getInstance().savePurchase(productId, price, currency, reason);
}
