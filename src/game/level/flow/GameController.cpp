/*
 * Prepares the screen of a level, starts each attempt and reacts to its end. init() opens the
 * screen once and calls initGame() unless a lobby is shown first. initGame() creates the level and
 * listens for GAME_OVER, upon which onGameOver() passes the level to the result.
 */
#include "game/level/flow/GameController.h"

#include "base/config/LevelNumber.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/picture/ImageUtil.h"
#include "engine/sound/SoundController.h"
#include "game/level/board/MobileLevelBackGround.h"
#include "game/level/board/piece/MobilePieceTextureUtil.h"
#include "game/level/flow/GameEvent.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultController.h"
#include "meta/map/AssetController.h"
#include "meta/map/section/SectionReader.h"
#include "meta/mode/SideModes.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/device/Memory.h"
#include "runtime/time/Calls.h"

void GameController::loadPictures() {
    // Called from several places, so pictures that are already held are not fetched again.
    if (pictures) return;
    auto& assets = AssetController::getInstance();
    pictures = assets.holdPieces();
    ImageUtil::sendAhead(assets.getTexture(MobilePieceTextureUtil::NORMAL));
}

void GameController::init(Container&, AbstractScreen&) {
    // The pictures come first, so that they are requested before the background and the level are
    // built.
    loadPictures();
    MobileLevelBackGround::create(LevelNumber::getSectionID(Value(LevelController::getInstance().currentLevelID).toInt()));
    delayedCall(0.05, {this, Memory::trim});  // what the map has used, while nothing moves yet
    if (!SideModes::showLobby()) initGame();
}

// Who leaves in the middle of a level leaves nothing behind.
void GameController::hide() {
    SideModes::closeLobby();
    LevelController::getInstance().destroy();
    LevelResultController::getInstance().destroyResult();
    MobileLevelBackGround::destroy();
    letGoOfPictures();
}

void GameController::initGame() {
    // Does nothing if init() has just loaded them, but gets them back if they have been let go of
    // since.
    loadPictures();
    SectionReader::forgetAhead();  // the result has had the map read, but the player tries again
    UserInterfaceController::getInstance().initGame();
    auto& levels = LevelController::getInstance();
    levels.createLevel();
    EventBroadcaster::addEventListener(GameEvent::GAME_OVER, this, &GameController::onGameOver);
    auto& sound = SoundController::getInstance();
    // The level's number is copied now, because `currentLevelID` may have changed by the time the
    // call runs.
    delayedCall(1, {&sound, [&sound, level = Value(levels.currentLevelID).toInt()] { sound.playGame(level); }});
}

void GameController::onGameOver() {
    // Each attempt adds the listener anew in initGame(). Left in place, it would still be there
    // when the next attempt adds its own.
    EventBroadcaster::removeEventListener(GameEvent::GAME_OVER, this, &GameController::onGameOver);
    delayedCall(1, {&SoundController::getInstance(), &SoundController::stopMusic});
    LevelResultController::getInstance().init(LevelController::getInstance().currLevelModel);
}
