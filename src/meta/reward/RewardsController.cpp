/*
 * Keeps rewards in a stored list until the player collects them. An event appends its reward, and
 * offerWaiting() puts showNext() among the due windows while the list has entries. The window's
 * button leads to collect(), which takes the reward off the list, enters it in the Ledger and
 * offers the next. The list is also offered at the start and whenever an account's record arrives.
 */
#include "meta/reward/RewardsController.h"

#include "base/player/Ledger.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/storage/States.h"
#include "game/level/result/LevelResultContinueUtil.h"
#include "meta/account/AccountRecord.h"
#include "meta/map/DueWindows.h"
#include "meta/reward/RewardEvent.h"
#include "meta/reward/RewardView.h"
#include "runtime/time/Calls.h"

namespace {

constexpr auto WAITING = "runemeadow_rewards_waiting";  // [{type, amount}]
constexpr auto COLLECTED = "reward";                    // in the Ledger, while its gold flies to the top bar

Prize getPrize(int type, int amount) {
    if (type == RewardType::GOLD) return {.gold = amount, .reason = "Reward GOLD"};
    if (type == RewardType::LIFE) return {.lives = amount, .reason = "Reward LIFE"};
    if (const std::string power(RewardType::getPower(type)); !power.empty()) return {.items = {{power, amount}}};
    // A type without a prize, such as EXPIRED, still gets its window but owes nothing.
    return {};
}

}

void RewardsController::init() {
    EventBroadcaster::addEventListener(RewardEvent::CREATE, this, &RewardsController::onRewardCreate);
    AccountRecord::getInstance().onArrival.add({this, &RewardsController::offerWaiting});
    offerWaiting();
}

void RewardsController::offerWaiting() {
    if (States::getData(WAITING).size() > 0) DueWindows::add({this, &RewardsController::showNext});
}

void RewardsController::onRewardCreate(const RewardEvent& event) {
    if (event.rewardType == RewardType::CONTINUE) return;
    // A free continue takes effect at once and never enters the list.
    if (event.rewardType == RewardType::PLAYS) return LevelResultContinueUtil::maskAsUsed();
    auto waiting = States::getData(WAITING);
    waiting.add(Value::Object{{"type", event.rewardType}, {"amount", std::max(event.amount, 0)}});
    States::setData(WAITING, waiting);
    offerWaiting();
}

void RewardsController::showNext() {
    const auto reward = States::getData(WAITING).at(0);
    // The window opens some time after it was offered, and the list may be empty by then.
    if (reward.isNull()) return;
    // The callback carries the reward itself, not its place in the list, which can change while
    // the window is open.
    make<RewardView>(reward["type"].toInt(), reward["amount"].toInt(), Callback(this, [this, reward] { collect(reward); }));
}

void RewardsController::collect(const Value& reward) {
    auto waiting = States::getData(WAITING).list();
    // Found by its value: of two equal rewards the first is removed, and the other stays for a
    // window of its own.
    const auto found = std::ranges::find(waiting, reward);
    if (found == waiting.end()) return;  // another player has come meanwhile: it waits for its own
    waiting.erase(found);
    States::setData(WAITING, waiting);
    // Rewards share one name in the Ledger, and when two are collected within a second, the
    // delayed payment of the first has not run yet.
    Ledger::pay(COLLECTED);  // the one before
    Ledger::owe(COLLECTED, getPrize(reward["type"].toInt(), reward["amount"].toInt()));
    delayedCall(1, {this, [] { Ledger::pay(COLLECTED); }});
    offerWaiting();
}
