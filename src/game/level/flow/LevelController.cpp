#include "game/level/flow/LevelController.h"

#include "engine/event/EventBroadcaster.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/level/rules/LevelGoalType.h"
#include "game/level/rules/PieceCharUtil.h"
#include "game/level/rules/PieceEvent.h"
#include "game/level/rules/PieceView.h"

void LevelController::count(std::string_view goal, int amount, char letter) {
    if (currLevelModel) currLevelModel->addProgressToGoalByType(goal, amount, letter);
}

void LevelController::addPoints(int amount) {
    if (!currLevelModel) return;
    currLevelModel->currentPoints += amount;
    count(LevelGoalType::POINTS, amount);
}

void LevelController::notifyPieceMatch(const PieceView& piece) {
    count(LevelGoalType::CHARS, 1, piece.letter);
    count(PieceCharUtil::isVogal(piece.letter) ? LevelGoalType::VOGAL : LevelGoalType::CONSONANT);
}

void LevelController::notifyWordMatch(int length) {
    if (isLevelEnded || !currLevelModel) return;
    if (length >= currLevelModel->wordSize) count(LevelGoalType::WORDS);
    if (currLevelModel->challengeType != LevelChallengeType::TIME) {
        currLevelModel->setChallengeCurrentValue(currLevelModel->challengeCurrentValue - 1);
    }
}

void LevelController::notifyBoxBroken(const PieceView&) { count(LevelGoalType::BOXES); }
void LevelController::notifyBlueSpecialExplode(const PieceView&) { count(LevelGoalType::BLUE_SPECIAL); }
void LevelController::notifyGreenSpecialExplode(const PieceView&) { count(LevelGoalType::GREEN_SPECIAL); }
void LevelController::notifyMutatorExplode(const PieceView&) { count(LevelGoalType::MUTATOR); }
void LevelController::notifyObjectFit(const PieceView&) { count(LevelGoalType::HOLES); }

void LevelController::destroyRemove(Cell grid) {
    auto* const moss = currLevelModel ? currLevelModel->getFirstStationaryObstacleByGrid(grid) : nullptr;
    if (!moss || moss->type != LevelGoalType::MOSS) return;
    count(LevelGoalType::MOSS);
    moss->destroyed = true;
    EventBroadcaster::broadcastEvent(PieceEvent(PieceEvent::ON_PIECE_OBSTACLE_DESTROYED, grid));
}

void LevelController::destroyOverMoss(PieceView& piece) {
    if (!piece.isUnderMoss()) return;
    piece.removeMossOver();
    auto* const moss = currLevelModel ? currLevelModel->getFirstStationaryObstacleByGrid(piece.grid()) : nullptr;
    if (!moss || moss->type != LevelGoalType::MOSS_OVER || --moss->level > 1) return;
    count(LevelGoalType::MOSS_OVER);
    moss->destroyed = true;
    EventBroadcaster::broadcastEvent(PieceEvent(PieceEvent::ON_PIECE_OBSTACLE_DESTROYED, piece.grid()));
}

void LevelController::checkLevelEnded() {
    if (currLevelModel && currLevelModel->isGameOver()) isLevelEnded = true;
}
