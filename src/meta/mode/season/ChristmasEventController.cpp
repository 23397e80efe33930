/*
 * Runs the seasonal event between the server, the window and the prize. show gathers movies and
 * records under one ServerWait, then makes the window and checks the prize. A level's result
 * clears saveComplete, and the queue's answer sets it again, updates the records and releases
 * whoever waits in afterSave. The prize goes from a claim at the server to a debt in the Ledger
 * and then to the reward popup.
 */
#include "meta/mode/season/ChristmasEventController.h"

#include "base/config/LevelMode.h"
#include "base/config/Movies.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/player/Ledger.h"
#include "base/player/UserDataController.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "meta/account/AccountRecord.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/map/MapController.h"
#include "meta/mode/ServerWait.h"
#include "meta/mode/season/ChrismasEventRewardView.h"
#include "meta/mode/season/ChristmasEventView.h"
#include "runtime/time/Calls.h"

namespace {

constexpr auto CLAIM_SENT = "season-asked:valentines";

struct Movie {
    std::string_view name, file;
};
constexpr Movie MOVIES[] = {
    {Resource::CHRISTMAS_CHALLENGE, Resource::CHALLENGE_CHRISTMAS},
    {Resource::TUTORIAL, Resource::TUTORIAL},
    {Resource::POWERS, Resource::POWERS},
};

UserDataModel& player() { return UserDataController::getInstance().model; }

}

void ChristmasEventController::init() {
    if (!model) model.emplace();
    SyncController::getInstance().onAnswer.add({this, &ChristmasEventController::onAnswer});
    AccountRecord::getInstance().onArrival.add({this, &ChristmasEventController::onArrival});
    const auto keepRecords = [this](const Value& reply) {
        // A fresh model for each good reply, because deserialize appends and would otherwise
        // double the records. An error leaves the levels unset, so load keeps waiting.
        if (reply.isObject() && !reply.has("error")) model.emplace().deserialize(reply);
    };
    GameRequestController::getInstance().getEventLevels(eventName, {this, keepRecords});
}

// Drops what belonged to the previous state: the window closes without sliding, and the model
// without levels makes the next show ask the server again. No confirmation is awaited any more.
void ChristmasEventController::onArrival() {
    hide(false);
    model.emplace();
    saveComplete = true;
}

void ChristmasEventController::show() {
    // One window or one wait at a time; further clicks while loading do nothing.
    if (view || wait) return;
    if (!model || !model->levels) init();
    if (!saveComplete) SyncController::getInstance().flushData();
    wait = make<ServerWait>(Callback{this, &ChristmasEventController::fail});
    load();
}

// Comes back here after each thing that was missing.
void ChristmasEventController::load() {
    const auto again = [this] { load(); };
    for (const auto& [name, file] : MOVIES) {
        // Loads only the first missing movie and returns; the callback runs load from the top,
        // which then finds the next one. A failed download finishes the wait, and that calls fail.
        if (!ResourceManager::getInstance().exists(name)) return Movies::load(name, file, {wait, again}, {wait, &ServerWait::finish});
    }
    if (!model->levels) {
        // The records arrive on their own through init's request, so this only looks again after a
        // short pause.
        delayedCall(0.1, {wait, again});
        return;
    }
    // Cancelled rather than finished, since finishing would call fail.
    std::exchange(wait, nullptr)->cancel();
    // The player may have left the map while things were loading.
    if (!MapController::getInstance().screen) return;
    view = make<ChristmasEventView>();
    collectReward();
}

void ChristmasEventController::fail() {
    wait = nullptr;
    LevelMode::enter(LevelMode::map);
    ConnectionCheckerController::getInstance().showView(true);
}

void ChristmasEventController::hide(bool slidesOut) {
    // The member is emptied first, so show can open a new window while the old one still slides
    // out.
    const auto open = std::exchange(view, nullptr);
    if (open) slidesOut ? open->hide() : open->destroy();
}

void ChristmasEventController::saveLevel(int levelId, bool lost, const CallbackWith<const Value&>& callback) {
    saveComplete = false;
    GameRequestController::getInstance().saveEventLevel(eventName, levelId, lost, callback);
}

// Results go through the queue, so their confirmation may come long after the player has gone on.
void ChristmasEventController::onAnswer(const SyncController::Answer& answer) {
    if (answer.service != "Event/save_level") return;
    if (answer.reply["saved"].toInt() > 0) {
        saveComplete = true;
        // The level is read from the request that was sent, not from the reply; the presence of
        // "loses" marks a defeat.
        const auto& result = answer.parameters["data"];
        addResult(result["level_id"].toInt(), result.has("loses"));
    }
    // Also reached when nothing was saved: a refusal ends the wait too, though saveComplete stays
    // false.
    if (confirmation) confirmation->finish();
}

void ChristmasEventController::addResult(int levelId, bool lost) {
    if (!model->levels) return;  // the records will come with it
    // A first win on level 7 finds no record, so one is added with 0 wins and then counted up to
    // 1.
    auto* const record = model->getLevelModel(levelId);
    (record ? *record : model->addLevel(levelId)).updateRecord(lost);
}

// A guest's result is never sent.
void ChristmasEventController::afterSave(const Callback& then) {
    if (saveComplete || !RankingGlobal::hasFacebookData) return then();
    if (!confirmation || confirmation->hasEnded()) confirmation = make<ServerWait>(then);
}

// The server grants it once. The mark of the claim stays on the device until its answer is heard: when the game ends before that, the
// next start knows that it was this device's claim that the server has taken.
void ChristmasEventController::collectReward() {
    // The order matters: a prize already owed is shown without asking again, and the server is
    // asked only when all levels are won and the player's data doesn't have the event as complete.
    if (Ledger::getOwed(PRIZE_ID)) return showReward();
    if (!model || model->getCompleted() < ChristmasEventModel::LEVELS) return;
    if (player().isEventComplete(eventName)) return grantReward();
    // claim fails when the mark is already there, which means that an earlier request went out
    // without a heard answer.
    const bool isRepeat = !Ledger::claim(CLAIM_SENT);
    const auto onAnswer = [=, this](const Value& reply) {
        // With "saved" at 0, a repeat still grants, but a first request gives its mark back
        // because the prize was taken elsewhere. A reply without "saved" leaves the mark for the
        // next attempt.
        if (reply["saved"].toInt() > 0 || (isRepeat && reply.has("saved"))) return grantReward();
        if (!isRepeat && reply.has("saved")) Ledger::release(CLAIM_SENT);
    };
    GameRequestController::getInstance().saveEventReward(std::string(eventName), {this, onAnswer});
}

void ChristmasEventController::grantReward() {
    // Without the mark this device has no open claim, so an event that is already complete doesn't
    // grant the prize twice.
    if (!Ledger::isClaimed(CLAIM_SENT)) return;
    player().completeEvent(eventName);
    Ledger::release(CLAIM_SENT);
    Ledger::owe(PRIZE_ID, {.gold = PRIZE_GOLD, .reason = "seasonal_event"});
    showReward();
}

// Without the event's window it waits until that opens again.
void ChristmasEventController::showReward() {
    if (view && !ChrismasEventRewardView::isOpen) make<ChrismasEventRewardView>();
}
