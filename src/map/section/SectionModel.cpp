#include "map/section/SectionModel.h"

#include "game/level/flow/LevelController.h"
#include "map/section/SectionUtil.h"

// The colours come in turn. Bosses stand between them: the one in the middle of twenty levels takes a turn, the one at their end begins
// anew.
int LevelButtonModel::color() const {
    if (isBoss()) return 0;
    const int place = number % 20, turn = place > 10 ? place - 1 : place;
    return (turn - 1) % 6 + 1;
}

void SectionModel::deserialize(int section, const Value& file) {
    id = section;
    backgroundHeight = std::max(file["background_height"].toInt(backgroundHeight), 1);
    vLevelButton.clear();

    const int shift = (section - file["id"].toInt(section)) * SectionUtil::LEVELS_BY_SECTION;
    Value::List levels;
    for (const auto& entry : file["levels"].list()) {
        const int number = entry["id"].toInt(-1);
        if (number == -1) continue;  // a gate that nobody has to open any more
        const Value level = Value::Object{{"id", number + shift}, {"number", number + shift}};
        levels.push_back(level);
        vLevelButton.push_back({number + shift, {entry["posX"].toNumber(), entry["posY"].toNumber()}, nullptr});
    }
    auto& known = LevelController::getInstance().model;
    known.deserialize(levels);
    for (auto& button : vLevelButton) button.levelModel = known.getLevelModelByID(button.levelID());
}

const LevelButtonModel* SectionModel::getButtonByID(std::string_view level) const {
    for (const auto& button : vLevelButton) {
        if (button.levelID() == level) return &button;
    }
    return nullptr;
}
