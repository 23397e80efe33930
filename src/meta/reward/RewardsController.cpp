#include "meta/reward/RewardsController.h"

#include "base/player/Ledger.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/storage/States.h"
#include "game/level/result/LevelResultContinueUtil.h"
#include "meta/map/DueWindows.h"
#include "meta/reward/RewardEvent.h"
#include "meta/reward/RewardView.h"
#include "runtime/time/Calls.h"

namespace {

constexpr auto WAITING = "runemeadow_rewards_waiting";  // [{account, type, amount}]

void handOver(const Value& reward) {
    auto waiting = States::getData(WAITING).list();
    if (const auto found = std::ranges::find(waiting, reward); found != waiting.end()) waiting.erase(found);
    States::setData(WAITING, waiting);

    const int type = reward["type"].toInt(), amount = reward["amount"].toInt();
    if (type == RewardType::GOLD) Ledger::credit({.gold = amount, .reason = "Reward GOLD"});
    if (type == RewardType::LIFE) Ledger::credit({.lives = amount, .reason = "Reward LIFE"});
    if (const auto power = RewardType::getPower(type); !power.empty()) Ledger::credit({.items = {{std::string(power), amount}}});
}

}

void RewardsController::init() {
    EventBroadcaster::addEventListener(RewardEvent::CREATE, this, &RewardsController::onRewardCreate);
    const auto waiting = States::getData(WAITING);
    for (const auto& reward : waiting.list()) DueWindows::add({this, [this, reward] { show(reward); }});
}

void RewardsController::onRewardCreate(const RewardEvent& event) {
    if (event.rewardType == RewardType::CONTINUE) return;
    if (event.rewardType == RewardType::PLAYS) return LevelResultContinueUtil::maskAsUsed();
    const Value reward =
        Value::Object{{"account", Ledger::getAccount()}, {"type", event.rewardType}, {"amount", std::max(event.amount, 0)}};
    auto waiting = States::getData(WAITING);
    waiting.add(reward);
    States::setData(WAITING, waiting);
    // That of a first connect can come during the start, or in the middle of a level.
    if (ScreenManager::getInstance().getCurrentScreenId() == Screen::MAP) return show(reward);
    DueWindows::add({this, [this, reward] { show(reward); }});
}

void RewardsController::show(const Value& reward) {
    if (!Ledger::isOwn(reward["account"])) return;
    make<RewardView>(reward["type"].toInt(), reward["amount"].toInt(), Callback(this, [reward] { handOver(reward); }));
}
