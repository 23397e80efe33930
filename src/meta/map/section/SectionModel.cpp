#include "meta/map/section/SectionModel.h"

#include "game/level/flow/LevelController.h"
#include "meta/map/section/SectionUtil.h"

namespace {

constexpr int HEIGHT = 600;
constexpr std::array<Point, SectionUtil::LEVELS_BY_SECTION> PLAIN_ROAD = {
    {{400, 480}, {570, 440}, {470, 350}, {300, 360}, {130, 320}, {190, 210}, {360, 220}, {540, 200}, {560, 80}, {390, 55}}};

}

// The colours come in turn. Bosses stand between them: the one in the middle of twenty levels takes a turn, the one at their end begins
// anew.
int LevelButtonModel::color() const {
    if (isBoss()) return 0;
    const int place = number % 20, turn = place > 10 ? place - 1 : place;
    return (turn - 1) % 6 + 1;
}

void SectionModel::deserialize(int section, const Value& file) {
    std::vector<Point> places;
    for (const auto& entry : file["levels"].list()) {
        const bool isGate = entry["id"].toInt(-1) == -1;  // which nobody has to open any more
        if (!isGate) places.push_back({entry["posX"].toNumber(), entry["posY"].toNumber()});
    }
    const int height = file["background_height"].toInt(HEIGHT);
    id = section;
    isMakeshift = places.size() != PLAIN_ROAD.size() || height < HEIGHT / 2;
    backgroundHeight = isMakeshift ? HEIGHT : height;
    if (isMakeshift) places.assign(PLAIN_ROAD.begin(), PLAIN_ROAD.end());

    vLevelButton.clear();
    Value::List levels;
    for (const auto& place : places) {
        const int number = (section - 1) * SectionUtil::LEVELS_BY_SECTION + int(levels.size()) + 1;
        levels.push_back(Value::Object{{"id", number}, {"number", number}});
        vLevelButton.push_back({number, place, nullptr});
    }
    auto& known = LevelController::getInstance().model;
    known.deserialize(levels);
    for (auto& button : vLevelButton) button.levelModel = known.getLevelModelByID(button.levelID());
}
