#pragma once
#include "meta/quest/QuestItemModel.h"

class QuestManager;

// All quests in their order, and the three that the player is working on. No two of these count the same thing.
class QuestModel {
public:
    static constexpr int SLOTS = 3, EMPTY = -1;

    std::vector<Ref<QuestItemModel>> vQuests;
    std::vector<int> vActive;  // for each slot a place in vQuests, or EMPTY; only as many as were filled at the last choice

    // Reads {quests: [...]} without its damaged records, and chooses the slots. Anything else changes nothing.
    void deserialize(const Value& data);

    // Fills all slots anew, with the first quests that are open to the player.
    void initActive();
    // Fills one slot with the first open quest that has never had one.
    void getNextActive(int slot);
    Ref<QuestItemModel> getQuest(int slot) const;  // none when it is empty
    bool isActive(int index) const { return vQuests.at(size_t(index))->isActive(); }

    // Advances the quest of this QuestType, in `store` and for an account also on the server.
    void updateActiveQuest(std::string_view type, int amount, QuestManager* store);

    int amountToCollect() const;
    // Despite its name: true while the lesson on collecting a prize is still due.
    bool isTutorialComplete() const;

private:
    bool canTakeSlot(const QuestItemModel& quest) const;
    void activate(QuestItemModel& quest);
};
