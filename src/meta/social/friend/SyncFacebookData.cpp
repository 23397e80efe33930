/*
 * Builds reports of the player's progress from the values saved on this device. Both public
 * functions start from the same list of levels and differ in what stands for a level without saved
 * points: 0 in the short report, null in the full one. The full report then adds to that list.
 */
#include "meta/social/friend/SyncFacebookData.h"

#include "base/config/LevelData.h"
#include "base/config/LevelNumber.h"
#include "engine/storage/States.h"
#include "game/level/flow/LevelController.h"
#include "runtime/core/Text.h"

namespace {

Value progress(const Value& withoutPoints) {
    // The highest level itself gets no stage: a saved value of 5 gives the stages 1 to 4, and 0 or
    // 1 gives none. The cap keeps the loop from going past MAX_LEVEL.
    const int maxLevel = std::min(States::getData(States::USER_DATA_MAX_LEVEL).toInt(), LevelData::MAX_LEVEL + 1);
    Value::List stages;
    for (int level = 1; level < maxLevel; level++) {
        const auto points = States::getData(Text::join(States::LEVEL_MAX_POINTS, level));
        stages.push_back(Value::Object{{"stage", std::to_string(level)},
                                       {"points", points.isNull() ? withoutPoints : points},
                                       {"stars", States::getData(Text::join(States::LEVEL_STARS, level))}});
    }
    return Value::Object{{"max_level", maxLevel}, {"stages", stages}};
}

}

Value SyncFacebookData::getMobileToFacebook() { return progress(0); }

Value SyncFacebookData::getFullProgress() {
    auto all = progress({});
    const int maxLevel = all["max_level"].toInt();
    all.set("current_section", std::to_string(LevelNumber::getSectionID(maxLevel)));
    all.set("coins", States::getData(States::USER_DATA_COINS));
    all.set("daily", States::getData(States::USER_DATA_DAILY));
    // Visits 21, 41, 61 and so on below the highest level; with 50 these are 21 and 41. Stages
    // begin at level 1, so level 21 is at index 20, which exists because `locked` is below
    // `maxLevel`.
    for (int locked = 21; locked < maxLevel; locked += 20) {
        const auto level = LevelController::getInstance().model.getLevelModelByID(std::to_string(locked));
        auto stage = all["stages"].at(size_t(locked - 1));
        // Exactly three friends count as opened; a level that isn't found counts as not opened.
        stage.set("unlocked", Text::of(level && level->vLevelFriendModel.size() == 3));
    }
    return all;
}
