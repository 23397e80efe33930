#include "game/level/flow/GameController.h"

#include "data/SoundController.h"
#include "engine/event/EventBroadcaster.h"
#include "game/level/flow/GameEvent.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultController.h"
#include "runtime/time/Calls.h"

void GameController::init(Container&, AbstractScreen&) { initGame(); }

void GameController::initGame() {
    auto& levels = LevelController::getInstance();
    levels.createLevel();
    EventBroadcaster::addEventListener(GameEvent::GAME_OVER, this, &GameController::onGameOver);
    auto& sound = SoundController::getInstance();
    delayedCall(1, {&sound, [&sound, level = Value(levels.currentLevelID).toInt()] { sound.playGame(level); }});
}

void GameController::onGameOver() {
    EventBroadcaster::removeEventListener(GameEvent::GAME_OVER, this, &GameController::onGameOver);
    delayedCall(1, {&SoundController::getInstance(), &SoundController::stopMusic});
    LevelResultController::getInstance().init(LevelController::getInstance().currLevelModel);
}
