#include "meta/mode/endless/VirividChallengeController.h"

#include "base/config/LevelGoalType.h"
#include "game/level/rules/LevelModel.h"
#include "runtime/time/Calls.h"

void VirividChallengeController::setData(const Value& data) {
    model.deserialize(data);
    model.currentType = LevelGoalType::CHARS;
    model.currentChallenge = model.getChallengeByGoalType(model.currentType);
    getRun();
}

VirividChallengeModel& VirividChallengeController::getRun() {
    if (!model.currentChallenge) model.addGoalType(std::string(LevelGoalType::CHARS));
    return *model.currentChallenge;
}

// When the last word has scored and left its coloured tile.
void VirividChallengeController::onLevelWon(const LevelModel& level) {
    const auto record = [this, won = refTo(&level)] { getRun().winLevel(won->currentPoints, won->challengeCurrentValue); };
    delayedCall(2, {this, record});
}
