#pragma once
#include <functional>
#include <vector>

#include "runtime/core/Owner.h"
#include "runtime/storage/Database.h"

class DatabaseManager;

// The current player's quests, with their progress, in the table `quests`. A guest's go to the first account. When the database refuses a
// write, that is logged, and the game goes on with what it has in memory.
class QuestManager : public Owner {
public:
    explicit QuestManager(Ref<DatabaseManager> database);

    // Adds those of {quests: [...]} that are new. Known quests stay as they are, whatever the list says.
    void addQuests(const Value& data);
    // Replaces all of the player's quests by this list and its progress.
    void replaceQuests(const Value& data);
    // All of them, as the server would list them; nothing when the table can't be read.
    Value getQuests();

    // These are written together at the end of the step. What the disk refuses is tried again, and once more when the game ends.
    void updateQuest(std::string_view id, int amount);  // adds to the progress
    void completeQuest(std::string_view id) { setFlag("complete", id); }
    void collectQuest(std::string_view id) { setFlag("collected", id); }
    void activateQuest(std::string_view id) { setFlag("active", id); }

private:
    void add(const Value& data, bool hasProgress);
    void setFlag(const char* column, std::string_view id);
    void change(std::string text, Value parameters);
    void onStepEnd();
    // `work` comes after all changes so far, and reaches the disk with them or not at all.
    void transaction(const std::function<void()>& work);

    const Ref<DatabaseManager> database;
    std::vector<Statement> unsaved;
    double nextTry = 0;  // in run time
};
