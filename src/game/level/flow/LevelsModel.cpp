/*
 * Keeps level models by id in two maps, one for the map and one for the side modes, with a single
 * endless board outside both. List entries and file details both look an id up before they make a
 * level, so they fill the same object. While endlessModel is set it is the current level, whatever
 * id the controller holds, until dropSideLevels lets go of it.
 */
#include "game/level/flow/LevelsModel.h"

#include <cmath>

#include "base/config/LevelGoalType.h"
#include "base/config/LevelMode.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelChallengeType.h"
#include "meta/mode/endless/VirividChallengeController.h"
#include "meta/mode/endless/VirividChallengeModelUtil.h"
#include "runtime/core/Random.h"
#include "runtime/core/Text.h"

void LevelsModel::deserialize(const Value& entries, const Maker& maker) {
    for (const auto& entry : entries.list()) {
        const auto id = entry["id"].toText();
        auto level = getLevelModelByID(id);
        if (!level) level = alocateLevelModelByID(id, maker);
        level->deserialize(entry);
    }
}

bool LevelsModel::addDetails(const std::string& id, const Value& file) {
    // Comes before the lookup, so that a missing file does not leave an empty level behind that
    // canReachLevel would count.
    if (file.isNull()) return false;
    auto level = getLevelModelByID(id);
    if (!level) level = alocateLevelModelByID(id);
    return level->deserializeDetails(id, file);
}

Ref<LevelModel> LevelsModel::getLevelModelByID(std::string_view id) const {
    // In a side mode its own levels hide those of the map with the same id, and the map still
    // answers for the rest. Otherwise both turns search the map.
    for (const auto* const known : {LevelMode::hasOwnRecords() ? &sideLevels : &levels, &levels}) {
        const auto found = known->find(id);
        if (found != known->end()) return found->second;
    }
    return nullptr;
}

Ref<LevelModel> LevelsModel::alocateLevelModelByID(const std::string& id, const Maker& maker) {
    const auto level = maker();
    level->id = id;
    return levels[id] = level;
}

void LevelsModel::dropSideLevels() {
    sideLevels.clear();
    endlessModel = nullptr;
}

Ref<LevelModel> LevelsModel::addLevelManualy(const std::string& id, const Ref<LevelModel>& level) {
    if (level->id.empty()) level->id = id;
    if (LevelMode::hasOwnRecords()) return sideLevels[id] = level;
    // An older level stays in place, so pointers to it that are held elsewhere remain current. The
    // caller has to go on with the returned level, not with the one it passed.
    return levels.try_emplace(id, level).first->second;
}

Ref<LevelModel> LevelsModel::getCurrentLevelModel() const {
    return endlessModel ? endlessModel : getLevelModelByID(LevelController::getInstance().currentLevelID);
}

std::string LevelsModel::getIDByNumber(int number) const {
    for (const auto& [id, level] : levels) {
        if (level->number == number) return id;
    }
    return "";
}

Ref<LevelModel> LevelsModel::getEndlessLevelModelByID(const std::string& id) {
    // An id ending in "_12" gives step 12, and with it a board 7 wide and 6 high. Width grows
    // after steps 10 and 30, height after 20 and 40.
    const int step = Value(id.substr(id.find('_') + 1)).toInt();
    const auto level = std::make_shared<LevelModel>();
    level->col = step > 30 ? 8 : step > 10 ? 7 : 6;
    level->row = step > 40 ? 8 : step > 20 ? 7 : 6;
    level->vvLayout.assign(size_t(level->row), std::vector(size_t(level->col), *LevelCell::read("0")));

    // These point into the layout, which must not change its size while they are in use. A cell
    // leaves the list once it is filled, so no cell gets two pieces.
    std::vector<LevelCell*> free;
    for (auto& line : level->vvLayout) {
        for (auto& cell : line) free.push_back(&cell);
    }
    Random::rules().shuffle(free);
    const auto& challenge = VirividChallengeController::getInstance().getRun();
    const auto place = [&](int count, const char* code) {
        // A full board ends this early; the second kind of piece gets only the cells that the
        // first has left.
        for (; count > 0 && !free.empty(); count--) {
            *free.back() = *LevelCell::read(code);
            free.pop_back();
        }
    };
    place(challenge.bluePieces, "s1");
    place(challenge.greenPieces, "s2");

    // Step 1 has 5 moves; step 3 comes to 5.5, which is rounded up to 6. The goal is worked out
    // from the unrounded budget.
    const double budget = 5 + (step - 1) * 0.25;
    level->challengeType = LevelChallengeType::PLAYS;
    level->challengeValue = int(std::floor(budget + 0.5));
    level->vGoals = {VirividChallengeModelUtil::getGoalByLevel(step, LevelGoalType::CHARS, budget)};
    level->description = Text::join("Combine ", level->vGoals.front().amount, " letras");
    level->number = -step;
    return endlessModel = level;
}
