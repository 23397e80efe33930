/*
 * Takes a power from the tap on its button to its effect and its payment. selectPower() runs it at
 * once or begins to aim; then `model.selected`, the cursor and the confirmation stand together,
 * and watch() keeps them up to date. confirm() leads to use(), which waits for a resting board
 * before the power strikes. Each way out of aiming ends in letGo(), and only a power that has run
 * is paid for. `taught` names a lesson's power, which is free for one use.
 */
#include "game/power/PowersController.h"

#include "base/analytics/AnalyticsUtil.h"
#include "base/analytics/GameAnalyticsController.h"
#include "base/config/LevelMode.h"
#include "base/net/GameRequestController.h"
#include "base/player/InventoryController.h"
#include "base/player/Ledger.h"
#include "base/player/PowerNames.h"
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/util/NumberUtil.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/power/HelpPower.h"
#include "game/power/MobilePowerAsset.h"
#include "game/power/MobilePowerConfirmationView.h"
#include "game/power/MobilePowersBlack.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PieceHelperUtil.h"
#include "game/power/PowerEvent.h"
#include "meta/mode/SideModes.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "meta/store/StoreController.h"
#include "meta/store/promotion/PowerPromotionEvent.h"
#include "meta/store/promotion/StorePowerMetricController.h"
#include "meta/store/transaction/TransactionController.h"
#include "meta/store/transaction/TransactionRequest.h"
#include "runtime/core/Text.h"

namespace {

bool isPlaying() { return BasicPower::board() && !LevelController::getInstance().isLevelEnded; }
void tell(std::string_view type, std::string_view power) { EventBroadcaster::broadcastEvent(PowerEvent(type, power)); }

}

void PowersController::setPowers() {
    // Aiming ends before the data is set, as letGo() still asks the model for the selected power.
    cancelPowers();
    model.setData();
    EventBroadcaster::addEventListener(PowerPromotionEvent::PROMOTION_POWER_SELECTED, this, &PowersController::onPromotionPowerSelected);
}

void PowersController::init() {
    // Also reached from a delayed call, when the level may be gone or a bar already there.
    if (view || !BasicPower::board()) return;
    view = make<MobilePowersView>();
    // All start switched off, and refreshItems() wakes those with something to do. While a power
    // is aimed it does nothing, and they stay off.
    view->disablePowers();
    if (confirmation) confirmation->refreshOthers();
    refreshItems();
}

void PowersController::refreshItems() {
    if (view && !isAiming()) view->refreshItems();
}

void PowersController::updatePowers() {
    if (!view) return;
    // `view` is emptied at once, or init() would take the leaving bar for the current one.
    std::exchange(view, nullptr)->hide();
    delayedCall(1, {this, &PowersController::init});
}

void PowersController::destroy() {
    PieceHelperUtil::clear();
    HelpPower::unhelpAll();
    MobilePowersBlack::destroy();
    cancelPowers();
    taught = {};
    if (request) std::exchange(request, nullptr)->destroy();
    if (view) std::exchange(view, nullptr)->hide();
}

// Choosing.

void PowersController::selectPower(std::string_view id) {
    auto* const power = model.getPowerByName(id);
    if (!power || !isPlaying() || model.selected == power->name) return;
    // A lesson's power needs neither stock nor gold.
    if (taught != power->name && !power->canBeSelected()) return;
    // Sent before the aiming is cancelled, which empties `model.selected`.
    if (isAiming()) tell(PowerEvent::ON_POWER_UNSELECTED, model.selected);
    cancelPowers();
    model.tellOthers(*power);
    if (power->executeOnSelect) {
        // The result decides about the payment only; the event goes out either way.
        const bool hasRun = power->behavior->execute(nullptr);
        tell(PowerEvent::ON_POWER_SELECTED, id);
        if (hasRun) pay(*power);
        return;
    }
    // Set before anything below can fail, because letGo() needs the selected power to cancel it.
    model.selected = power->name;
    BasicPower::board()->cancelSelection();
    // The switch has no cursor, so its behaviour alone says when it is aimed.
    if (id != PowerNames::SWITCH) cursor = make<MobilePowerAsset>(id);
    // No tile on this board suits the power. Nothing has been announced or paid yet, so it is
    // dropped without an event.
    if (cursor && !cursor->hasTarget()) return letGo();
    power->behavior->aim();
    confirmation = make<MobilePowerConfirmationView>(id);
    if (view) view->disablePowers();
    tell(PowerEvent::ON_POWER_SELECTED, id);
    watch();
}

// The level goes on while the player aims: tiles land, and time runs out.
void PowersController::watch() {
    if (!isPlaying()) return letGo();
    model.getSelectedPower()->behavior->follow();
    if (cursor) cursor->follow();
    // Calls itself again at each step until letGo() cancels it.
    nextWatch = delayedCall(Settings::TIME_STEP, {this, &PowersController::watch});
}

void PowersController::confirm() {
    auto* const power = model.getSelectedPower();
    // Without a confirmation OK has been pressed already, and a second use must not be queued.
    if (!power || !confirmation || !power->behavior->isAimed()) return;
    if (cursor && !cursor->hasTarget()) return;
    std::exchange(confirmation, nullptr)->hide();
    // The power stays selected and watch() goes on during this wait, so the cursor still follows
    // its tile.
    nextUse = delayedCall(0.1, {this, &PowersController::use});
}

void PowersController::use() {
    // Tiles may have begun to move since OK, so this asks again every 0.1 seconds until they rest.
    if (!BasicPower::isBoardAtRest()) {
        nextUse = delayedCall(0.1, {this, &PowersController::use});
    } else if (cursor && cursor->hasTarget()) {
        cursor->execute();
    } else {
        executeSelectedPower(nullptr);
    }
}

void PowersController::executeSelectedPower(PieceView* piece) {
    auto* const power = model.getSelectedPower();
    if (!power || !isPlaying()) return;
    if (power->behavior->execute(piece)) {
        // Must come before pay(), which clears `taught`. A lesson's use doesn't mark the level as
        // played with powers.
        if (taught != power->name) LevelController::getInstance().currLevelModel->usedPowers = true;
        pay(*power);
    }
    letGo();
    // The name is taken from the power, as letGo() has emptied `model.selected`.
    tell(PowerEvent::ON_POWER_UNSELECTED, power->name);
}

// Runs a power without selecting it, paying for it or telling anyone. The automatic hint comes
// this way.
bool PowersController::executePower(PieceView* piece, std::string_view id) {
    const auto* const power = model.getPowerByName(id);
    return power && power->behavior->execute(piece);
}

bool PowersController::cancelPowers() {
    // Returns whether there was anything to cancel. Unlike a finished use, this sends no event.
    if (!isAiming()) return false;
    letGo();
    return true;
}

void PowersController::letGo() {
    // The selected power isn't checked, so call this only while one is aimed. Its behaviour is
    // cancelled before the selection is cleared, since afterwards the model couldn't find it.
    model.getSelectedPower()->behavior->cancel();
    model.selected = {};
    nextWatch.cancel();
    nextUse.cancel();
    if (cursor) std::exchange(cursor, nullptr)->destroy();
    if (confirmation) std::exchange(confirmation, nullptr)->hide();
    // Comes last, because refreshItems() does nothing as long as a power counts as aimed.
    refreshItems();
}

// Paying.

void PowersController::pay(PowerModel& power) {
    MobilePowersBlack::destroy();
    // The lesson's use ends here: no stock or gold is taken and no metric sent. The next one is
    // paid for as usual.
    if (taught == power.name) {
        taught = {};
        return;
    }
    // The price is read before the free status goes. Otherwise a power that costs 40 would take 40
    // for its free use instead of 0.
    const int cost = power.getPowerCost(), number = LevelController::getInstance().currLevelModel->number;
    if (power.removeFreeAtFirstUse) {
        power.removeFreeStatus();
        tell(PowerEvent::ON_POWER_NOLONGER_FREE, power.name);
    }
    const bool isOwned = power.amount() > 0;
    // For a power that fails after it was paid for. It returns what was taken, either one piece or
    // the same sum, so the price and the kind of payment are captured now and not asked again
    // later.
    power.behavior->onFail = {this, [=, this, id = power.name] {
                                  if (isOwned) {
                                      InventoryController::getInstance().changeAmount(id, 1);
                                  } else {
                                      UserDataController::getInstance().changeCoinsAmount(cost, {.reason = "power fail", .level = number});
                                  }
                                  refreshButton(id);
                              }};
    if (isOwned) {
        power.changeAmount(-1);
    } else {
        // Only a use paid in gold is reported to analytics and Facebook; the metric below is sent
        // for one from the stock as well.
        UserDataController::getInstance().changeCoinsAmount(-cost, {.reason = power.name, .level = number});
        auto& analytics = GameAnalyticsController::getInstance();
        const auto level = "Level_" + NumberUtil::getTextByNumber(number), name = "Power_" + AnalyticsUtil::inCamelCase(power.name);
        analytics.trackDesignEvent(Text::join("GamePlay:", level, ":", name));
        analytics.trackResourceEvent(cost, "Sink", "GoldBars", name, level);
        FacebookRequestController::getInstance().sendPowerUse(power.name, std::to_string(number));
    }
    GameRequestController::getInstance().sendPowerUseMetric(power.name, number);
    refreshButton(power.name);
}

void PowersController::refreshAmounts() {
    for (const auto power : PowerNames::SHOWN) refreshButton(power);
}

void PowersController::refreshButton(std::string_view id) {
    // There may be no bar, for instance while a new one is awaited; it will read the amounts when
    // it is built.
    if (auto* const item = view ? view->getPowerItemViewByName(id) : nullptr) item->createImage();
}

bool PowersController::needToBuyPower(std::string_view id) {
    const auto* const power = model.getPowerByName(id);
    // True only if money is all that's missing. Where the board has no use for the power, no gold
    // is offered for it.
    return power && taught != id && power->behavior->canBeUsed() && !power->canBeSelected();
}

void PowersController::buyCoinsToUsePower(std::string_view id, const CallbackWith<bool>& then) {
    // The name is copied into a string, as the view may no longer be valid when the answer comes.
    const auto onAnswer = [this, id = std::string(id), then](bool isBought) {
        // With 20 bars, a price of 90 and a package of 50 the player has 70, so the request opens
        // again. It ends when the gold suffices or the player declines, and `then` is called just
        // once.
        if (isBought && needToBuyPower(id)) return buyCoinsToUsePower(id, then);  // the package was too small
        then(isBought);
    };
    const auto& power = *model.getPowerByName(id);
    const auto place =
        LevelMode::is(LevelMode::endless) ? SideModes::getPurchaseContext() : "_" + LevelController::getInstance().currentLevelID;
    // Only one request is open at a time, and a new one replaces it.
    if (request) request->destroy();
    request = TransactionRequest::forGold(Transaction::COINS_FOR_POWER, power.getPowerCost(), Text::join("_", id, place), power.displayName,
                                          {this, onAnswer});
}

// The store's offer of three. Where gold is missing, the package that covers the price is bought first.
void PowersController::onPromotionPowerSelected(const PowerPromotionEvent& event) {
    if (TransactionController::getInstance().isBusy()) return;
    auto& player = UserDataController::getInstance();
    const auto& played = LevelController::getInstance().currLevelModel;
    // The store can be open outside a level, and then the highest level is recorded.
    const int level = played ? played->number : player.model.maxLevel;
    if (request) request->destroy();
    if (player.canBuy(event.cost, true, {.reason = "power_promotion_" + event.powerName, .level = level})) {
        Ledger::credit({.items = {{event.powerName, PowerPromotionEvent::AMOUNT}}});
        refreshButton(event.powerName);
        StoreController::getInstance().hide();
        return StorePowerMetricController::getInstance().sendBuy();
    }
    const auto onAnswer = [this, event](bool isBought) {
        // The event is captured by value, as it must outlast the broadcast. After a sufficient
        // package the whole purchase runs again from the top; after one that is too small it stops
        // here and doesn't ask again.
        if (isBought && UserDataController::getInstance().canBuy(event.cost, false)) onPromotionPowerSelected(event);
    };
    const auto context = Text::join("_promotion_", event.powerName, "_level_", level);
    request = make<TransactionRequest>(Transaction::COINS_FOR_POWER, event.cost, context, CallbackWith<bool>(this, onAnswer));
}
