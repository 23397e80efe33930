#pragma once
#include <algorithm>
#include <span>

#include "base/config/LevelNumber.h"
#include "game/level/rules/LevelAttempt.h"
#include "game/level/rules/LevelDesign.h"
#include "game/level/rules/LevelFriendModel.h"

// A level: its place on the map, what the player has reached there, how it is built, and how the attempt under way is going.
class LevelModel : public Owner, public LevelDesign, public LevelAttempt {
public:
    void deserialize(const Value& entry);              // of a map section
    void deserializeUserInitData(const Value& entry);  // of the player's saved results
    // From a level file, opened as level `levelId`. A file that can't be played changes nothing.
    bool deserializeDetails(const std::string& levelId, const Value& file);

    std::string id;  // "1" to "2000" on the map, other texts in side modes
    int number = -1;
    bool isBoss() const;  // the owl waits on every tenth level, the big one on every twentieth
    bool isBigBoss() const { return isBoss() && LevelNumber::isBigBoss(number); }
    int getSectionID() const { return LevelNumber::getSectionID(number); }

    // Results.
    int stars = -1;  // of the last play
    int maxStars = 0;
    int initialStars = 0;  // the best when the level was opened: only stars above them are rewarded
    int maxPoints = 0;
    void setStars(int count);
    virtual void setMaxStars(int count) { maxStars = count; }
    virtual void refreshMaxPoints(int points) { maxPoints = std::max(maxPoints, points); }

    bool wasLost = false;  // the last play
    int losts = 0;         // lost plays in a row

    // The attempt under way.
    void begin(int moves);  // or seconds
    void setChallengeCurrentValue(int value) { challengeCurrentValue = std::max(value, 0); }
    bool goalsAchieved() const;
    bool isGameOver() const;
    void addUsedWord(std::string word) { usedWords.push_back(std::move(word)); }
    bool isWordUsed(std::string_view word) const;
    void clearUsedWords() { usedWords.clear(); }

    // The first goal of the type whose letter is that one, or any; none when there is no such goal.
    LevelGoalModel* getGoalByType(std::string_view type, char letter = 0);
    LevelGoalModel* getGoalByIndex(size_t index) { return index < vGoals.size() ? &vGoals[index] : nullptr; }
    bool hasGoal(std::string_view type) const;
    LevelGoalModel* addProgressToGoalByType(std::string_view type, int amount, char letter = 0);
    void resetGoalsProgres();
    bool hasHatGoal() const;
    bool hasHatGoalCompletedWithThereshold(int more);
    std::string getGoalProgressString() const;

    // What lies on a cell: live moss over a tile, else live moss on the ground, else none.
    LevelObstacleModel* getFirstStationaryObstacleByGrid(Cell grid);
    std::vector<LevelObstacleModel*> getStationaryObstaclesByGrid(Cell grid);
    std::vector<LevelObstacleModel>& getStationaryObstacles() { return vObstacleModel; }
    // Makes everything live again, at full strength, for a new play.
    void eraseObstacles();

    bool hasBombs() const;  // alone on their cells

    // A notice that friends have passed this level.
    bool showFriendLevelPass = false;
    std::string friendFacebookIDToLevelPass;
    int friendAmountToLevelPass = 0;

    // Friends can help to unlock a level.
    bool hasFriendsRequirement = false, friendsRequirementUnlocked = false;
    virtual void setFriendsRequirementUnlocked(bool unlocked) { friendsRequirementUnlocked = unlocked; }
    std::vector<LevelFriendModel> vLevelFriendModel;
    bool hasFriendsUnlockRequirementMet() const { return hasFriendsRequirement && hasMetLevelUnlockFriendRequirement(); }
    bool hasMetLevelUnlockFriendRequirement() const { return friendsRequirementUnlocked || vLevelFriendModel.size() >= 3; }
    std::vector<LevelFriendModel> getFriendsHelpedSinceLastLogin() const;
    bool levelUnlockedByFriendsThisSection() const { return !getFriendsHelpedSinceLastLogin().empty(); }

private:
    // The obstacles of one cell lie side by side.
    std::span<LevelObstacleModel> obstaclesAt(Cell grid);
};
