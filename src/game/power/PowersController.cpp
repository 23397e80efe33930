#include "game/power/PowersController.h"

#include "app/analytics/GameAnalyticsController.h"
#include "data/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/util/NumberUtil.h"
#include "game/level/flow/LevelController.h"
#include "game/power/MobilePowerAsset.h"
#include "game/power/MobilePowerConfirmationView.h"
#include "game/power/MobilePowersView.h"
#include "game/power/PowerNames.h"
#include "game/power/SwitchPower.h"
#include "net/GameRequestController.h"
#include "runtime/core/Text.h"
#include "transaction/TransactionEvent.h"

namespace {

// "power_hammer" is "PowerHammer".
std::string inCamelCase(std::string_view id) {
    std::string name;
    for (auto part : Text::split(id, "_")) name += Text::upper(part.substr(0, 1)) + part.substr(1);
    return name;
}

}

void PowersController::init() {
    if (!view) view = make<MobilePowersView>();
}

void PowersController::refreshItems() {
    if (view && !isAiming()) view->refreshItems();
}

void PowersController::updatePowers() {
    if (!view) return;
    std::exchange(view, nullptr)->hide();
    delayedCall(1, {this, &PowersController::init});
}

void PowersController::destroy() {
    cancelPowers();
    stopWaiting();
    if (view) std::exchange(view, nullptr)->hide();
}

// Choosing.

void PowersController::selectPower(std::string_view id) {
    auto* const power = model.getPowerByName(id);
    if (!power || !LevelController::getInstance().view || model.selected == power->name) return;
    if (!isTutorial && !power->canBeSelected()) return;
    cancelPowers();
    if (power->executeOnSelect) {
        if (power->behavior->execute(nullptr)) pay(*power);
        return;
    }
    model.selected = power->name;
    power->behavior->aim();
    if (id != PowerNames::SWITCH) cursor = make<MobilePowerAsset>(id);
    confirmation = make<MobilePowerConfirmationView>(id);
    if (view) view->disablePowers();
}

void PowersController::confirm() {
    auto* const power = model.getSelectedPower();
    if (!power) return;
    const auto* const exchange = dynamic_cast<SwitchPower*>(power->behavior.get());
    if (exchange && !exchange->hasBoth()) return;
    if (confirmation) std::exchange(confirmation, nullptr)->hide();
    if (!cursor) return executeSelectedPower(nullptr);
    delayedCall(0.1, {cursor, &MobilePowerAsset::execute});
}

void PowersController::executeSelectedPower(PieceView* piece) {
    auto* const power = model.getSelectedPower();
    if (!power || !power->behavior->execute(piece)) return;
    pay(*power);
    letGo();
}

bool PowersController::cancelPowers() {
    if (!isAiming()) return false;
    letGo();
    return true;
}

void PowersController::letGo() {
    model.getSelectedPower()->behavior->cancel();
    model.selected = {};
    if (cursor) std::exchange(cursor, nullptr)->destroy();
    if (confirmation) std::exchange(confirmation, nullptr)->hide();
    refreshItems();
}

// Paying.

void PowersController::pay(PowerModel& power) {
    if (std::exchange(isTutorial, false)) return;
    const int cost = power.getPowerCost(), number = LevelController::getInstance().currLevelModel->number;
    power.removeFreeStatus();
    if (power.amount() > 0) {
        if (auto* const item = view ? view->getPowerItemViewByName(power.name) : nullptr) {
            item->spend();
        } else {
            power.changeAmount(-1);
        }
    } else {
        UserDataController::getInstance().changeCoinsAmount(-cost, {.reason = power.name, .level = number});
        auto& analytics = GameAnalyticsController::getInstance();
        const auto level = "Level_" + NumberUtil::getTextByNumber(number), name = "Power_" + inCamelCase(power.name);
        analytics.trackDesignEvent(Text::join("GamePlay:", level, ":", name));
        analytics.trackResourceEvent(cost, "Sink", "GoldBars", name, level);
    }
    GameRequestController::getInstance().sendPowerUseMetric(power.name, number);
}

bool PowersController::needToBuyPower(std::string_view id) {
    const auto* const power = model.getPowerByName(id);
    return power && !isTutorial && power->behavior->canBeUsed() && !power->canBeSelected();
}

void PowersController::buyCoinsToUsePower(std::string_view id, const CallbackWith<bool>& then) {
    const auto& levels = LevelController::getInstance();
    whenBought = then;
    wantedGold = model.getPowerByName(id)->getPowerCost();
    EventBroadcaster::addEventListener(TransactionEvent::COMPLETE, this, &PowersController::onTransactionComplete);
    EventBroadcaster::addEventListener(TransactionEvent::DENIED, this, &PowersController::onTransactionDenied);
    EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::REQUEST, Transaction::COINS_FOR_POWER, wantedGold,
                                                      Text::join("_", id, "_", levels.currentLevelID)));
}

void PowersController::onTransactionComplete() {
    if (UserDataController::getInstance().model.coins < wantedGold) return;  // the player may buy more
    const auto then = whenBought;
    stopWaiting();
    then(true);
}

void PowersController::onTransactionDenied() {
    const auto then = whenBought;
    stopWaiting();
    then(false);
}

void PowersController::stopWaiting() {
    EventBroadcaster::removeEventListener(TransactionEvent::COMPLETE, this, &PowersController::onTransactionComplete);
    EventBroadcaster::removeEventListener(TransactionEvent::DENIED, this, &PowersController::onTransactionDenied);
    whenBought = {};
}
