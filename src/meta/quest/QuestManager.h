#pragma once
#include <functional>

#include "runtime/value/Value.h"

class DatabaseManager;

// The quests of whoever plays, with their progress, in the table `quests`. What a guest has done is the first account's. A write that the
// database refuses is a line in the log: the game goes on with what it has in memory.
class QuestManager {
public:
    explicit QuestManager(Ref<DatabaseManager> database);

    // Adds those of {quests: [...]} that are new. Known quests stay as they are, whatever the list says.
    void addQuests(const Value& data);
    // Takes the list with the progress that it tells, in place of all there was.
    void replaceQuests(const Value& data);
    // All of them, as the server would list them; nothing when the table can't be read.
    Value getQuests();

    void updateQuest(std::string_view id, int amount);
    void completeQuest(std::string_view id) { setFlag("complete", id); }
    void collectQuest(std::string_view id) { setFlag("collected", id); }
    void activateQuest(std::string_view id) { setFlag("active", id); }

    // All writes of `work` reach the disk in one go.
    void transaction(const std::function<void()>& work);

private:
    void add(const Value& data, bool hasProgress);
    void setFlag(const char* column, std::string_view id);

    const Ref<DatabaseManager> database;
};
