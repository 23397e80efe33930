/*
 * Chooses which quests stand in the slots, and counts their progress. `vActive` holds, for each
 * slot, an index into `vQuests` or EMPTY, so the slots must be chosen anew whenever the list
 * changes. What happens to a quest is set here in memory and passed on to the table, the server
 * and the controller.
 */
#include "meta/quest/QuestModel.h"

#include <algorithm>
#include <climits>
#include <set>

#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "meta/quest/QuestController.h"
#include "meta/quest/QuestManager.h"
#include "meta/quest/QuestUtil.h"
#include "runtime/core/Log.h"

namespace {

int maxLevel() { return UserDataController::getInstance().model.maxLevel; }

}

void QuestModel::deserialize(const Value& data) {
    // An answer without a list leaves the present quests in place.
    if (!data["quests"].isList()) return;
    vQuests.clear();
    std::set<std::string> ids;
    for (const auto& record : data["quests"].list()) {
        const auto quest = make<QuestItemModel>();
        quest->deserialize(record);
        // Of two records with the same id, the first counts.
        if (!quest->isSound() || !ids.insert(quest->id).second) {
            trace("[QUEST] damaged record: ", quest->id);
            continue;
        }
        // The ledger overrules the list, whose flag may lag behind the payment; otherwise a paid
        // quest would come back.
        if (QuestController::isPaid(quest->id)) quest->progress.collected = true;
        vQuests.push_back(quest);
    }
    initActive();
}

void QuestModel::initActive() {
    vActive.clear();
    for (size_t index = 0; index < vQuests.size() && vActive.size() < SLOTS; index++) {
        // Looks at the slots filled so far, so no two share a type of goal. Of three open quests
        // with the types A, A and B, the first and the third get slots.
        if (!canTakeSlot(*vQuests[index])) continue;
        vActive.push_back(int(index));
        activate(*vQuests[index]);
    }
}

void QuestModel::getNextActive(int slot) {
    // There may be fewer entries than slots. With one entry and slot 2, two empty ones are added.
    if (vActive.size() <= size_t(slot)) vActive.resize(size_t(slot) + 1, EMPTY);
    // Emptied before the search, so that the next quest may have the same type of goal as the one
    // that leaves.
    vActive[size_t(slot)] = EMPTY;
    // Takes only quests that have never had a slot, whereas initActive() also brings back active
    // ones.
    const auto next = std::ranges::find_if(vQuests, [this](auto& quest) { return !quest->isActive() && canTakeSlot(*quest); });
    if (next == vQuests.end()) return;
    vActive[size_t(slot)] = int(next - vQuests.begin());
    activate(**next);
}

Ref<QuestItemModel> QuestModel::getQuest(int slot) const {
    // A negative slot becomes a huge number here, and so counts as empty.
    const int index = size_t(slot) < vActive.size() ? vActive[size_t(slot)] : EMPTY;
    return index == EMPTY ? nullptr : vQuests[size_t(index)];
}

bool QuestModel::canTakeSlot(const QuestItemModel& quest) const {
    const auto hasSameGoal = [&](int index) { return index != EMPTY && vQuests[size_t(index)]->goal.type == quest.goal.type; };
    return !quest.isCollected() && quest.canActivate(maxLevel()) && std::ranges::none_of(vActive, hasSameGoal);
}

void QuestModel::activate(QuestItemModel& quest) {
    quest.progress.active = true;
    QuestController::getInstance().activateQuest(quest.id);
}

void QuestModel::updateActiveQuest(std::string_view type, int amount, QuestManager* store) {
    if (!UserDataController::getInstance().isLoaded || !QuestUtil::hasMaxLevelMinimum()) return;
    auto& server = GameRequestController::getInstance();
    for (int slot = 0; slot < SLOTS; slot++) {
        const auto quest = getQuest(slot);
        if (!quest || quest->goal.type != type || !quest->isActive() || quest->level > maxLevel()) continue;
        auto& progress = quest->progress;
        // A full count takes no more, so nothing further is written or sent for it.
        if (progress.quantity >= quest->goal.quantity) continue;

        // The count may pass the goal: 18 of 20 plus 5 gives 23. It stops at INT_MAX instead of
        // overflowing.
        progress.quantity += std::min(amount, INT_MAX - progress.quantity);
        if (store) store->updateQuest(quest->id, amount);
        server.saveQuests(quest->id, amount);
        // A quest the server calls complete may still be short of its goal. It goes on counting,
        // but isn't announced again.
        if (progress.complete || progress.quantity < quest->goal.quantity) continue;

        if (store) store->completeQuest(quest->id);
        server.saveQuestComplete(quest->id);
        // Set before the message, because that redraws the button, which counts the completed
        // quests.
        progress.complete = true;
        QuestController::getInstance().completedMessage(quest);
    }
}

int QuestModel::amountToCollect() const {
    const auto waits = [this](int index) {
        return index != EMPTY && vQuests[size_t(index)]->isComplete() && !vQuests[size_t(index)]->isCollected();
    };
    // Only slots count: a finished quest without one can't be collected yet.
    return int(std::ranges::count_if(vActive, waits));
}

bool QuestModel::isTutorialComplete() const {
    // True from the first finished quest until one is collected.
    return std::ranges::any_of(vQuests, &QuestItemModel::isComplete) && std::ranges::none_of(vQuests, &QuestItemModel::isCollected);
}
