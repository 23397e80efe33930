#pragma once
#include "runtime/value/Value.h"

// The quests that the server has for the player. Nothing shows them or counts for them yet.
class QuestController : public Owner {
public:
    static QuestController& getInstance() { return single<QuestController>(); }

    // Asks for them, unless they are switched off or known already.
    void init();
    // Asks again, for another player.
    void rebuild();

    bool isActive = true;  // the feature switch
    bool hasData = false;
    Value::List quests;  // as the server lists them

private:
    void onRetrieveQuests(const Value& reply);
};
