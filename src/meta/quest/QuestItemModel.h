#pragma once
#include "runtime/core/Callback.h"
#include "runtime/value/Value.h"

// One quest: what is to be done, what it brings, and how far the player has got.
class QuestItemModel : public Owner {
public:
    static constexpr std::string_view COIN = "coin";  // the reward id of gold bars; all others are items

    // From the server's list or from the device's.
    void deserialize(const Value& data);
    // False for a damaged record, which could never be finished or paid.
    bool isSound() const;

    std::string id;
    std::map<std::string, std::string> names, description;  // by language
    int level = 0;                                          // that the player must have passed

    struct Goal {
        std::string type;  // of QuestType
        int quantity = 0;
    } goal;
    struct Reward {
        std::string id;
        int quantity = 0;
    } reward;
    struct Progress {
        bool active = false;  // it has had a slot
        bool complete = false, collected = false;
        int quantity = 0;  // may pass the goal
    } progress;

    bool isActive() const { return progress.active; }
    bool isComplete() const { return progress.complete; }
    bool isCollected() const { return progress.collected; }
    bool canActivate(int maxLevel) const { return maxLevel > level; }

    // These tell the server directly, whoever plays, and take over what it answers. The game itself goes through the QuestController.
    void addProgress(int amount);
    void complete();
    void collect(const CallbackWith<bool>& callback);

private:
    void readProgress(const Value& record);
    void onProgress(const Value& reply);
};
