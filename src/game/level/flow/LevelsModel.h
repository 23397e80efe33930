#pragma once
#include <functional>
#include <map>

#include "game/level/rules/LevelModel.h"

// All levels by id, each made when it is first heard of and kept for the whole run.
class LevelsModel {
public:
    using Maker = std::function<Ref<LevelModel>()>;
    static Ref<LevelModel> makePlain() { return std::make_shared<LevelModel>(); }

    // The levels of a map section, as its file lists them.
    void deserialize(const Value& entries, const Maker& maker = makePlain);
    // What the level's file says. A missing file, or one that can't be played, changes nothing and answers false.
    bool addDetails(const std::string& id, const Value& file);

    Ref<LevelModel> getLevelModelByID(std::string_view id) const;  // none when it is not known
    // Makes a level under this id, also when there is one already.
    Ref<LevelModel> alocateLevelModelByID(const std::string& id, const Maker& maker = makePlain);
    // Adds a level and returns the one in use: in a side mode the new one, on the map an older one, if any.
    Ref<LevelModel> addLevelManualy(const std::string& id, const Ref<LevelModel>& level);

    // Being played, or about to be.
    Ref<LevelModel> getCurrentLevelModel() const;
    std::string getIDByNumber(int number) const;
    bool canReachLevel(int number) const { return getLevelModelByID(std::to_string(number)) != nullptr; }

    // Makes a new random board of the endless challenge, which is then the current level; its id ends in "_" and how far the player has
    // come.
    Ref<LevelModel> getEndlessLevelModelByID(const std::string& id);
    Ref<LevelModel> endlessModel;

    // Forgets what the side modes have brought.
    void dropSideLevels();

private:
    std::map<std::string, Ref<LevelModel>, std::less<>> levels;
    decltype(levels) sideLevels;  // used before those of the map while a side mode is on
};
