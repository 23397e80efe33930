#include "meta/reward/RewardsController.h"

#include "base/player/Ledger.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/storage/States.h"
#include "game/level/result/LevelResultContinueUtil.h"
#include "meta/map/DueWindows.h"
#include "meta/reward/RewardEvent.h"
#include "meta/reward/RewardView.h"
#include "runtime/time/Calls.h"

namespace {

constexpr auto WAITING = "runemeadow_rewards_waiting";  // [{type, amount}]

// Not any more when another player has come meanwhile: it waits for its own.
bool isWaiting(const Value& reward) { return std::ranges::count(States::getData(WAITING).list(), reward) > 0; }

void handOver(const Value& reward) {
    if (!isWaiting(reward)) return;
    auto waiting = States::getData(WAITING).list();
    waiting.erase(std::ranges::find(waiting, reward));
    States::setData(WAITING, waiting);

    const int type = reward["type"].toInt(), amount = reward["amount"].toInt();
    if (type == RewardType::GOLD) Ledger::credit({.gold = amount, .reason = "Reward GOLD"});
    if (type == RewardType::LIFE) Ledger::credit({.lives = amount, .reason = "Reward LIFE"});
    if (const auto power = RewardType::getPower(type); !power.empty()) Ledger::credit({.items = {{std::string(power), amount}}});
}

}

void RewardsController::init() {
    EventBroadcaster::addEventListener(RewardEvent::CREATE, this, &RewardsController::onRewardCreate);
    offerWaiting();
}

void RewardsController::offerWaiting() {
    for (const auto waiting = States::getData(WAITING); const auto& reward : waiting.list()) offer(reward);
}

// Never over a lesson or a level that is beginning.
void RewardsController::offer(const Value& reward) {
    const auto show = [this, reward] {
        const Callback collect(this, [reward] { handOver(reward); });
        if (isWaiting(reward)) make<RewardView>(reward["type"].toInt(), reward["amount"].toInt(), collect);
    };
    DueWindows::add({this, show});
}

void RewardsController::onRewardCreate(const RewardEvent& event) {
    if (event.rewardType == RewardType::CONTINUE) return;
    if (event.rewardType == RewardType::PLAYS) return LevelResultContinueUtil::maskAsUsed();
    const Value reward = Value::Object{{"type", event.rewardType}, {"amount", std::max(event.amount, 0)}};
    auto waiting = States::getData(WAITING);
    waiting.add(reward);
    States::setData(WAITING, waiting);
    offer(reward);
}
