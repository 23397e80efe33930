/*
 * Lets a robot play one level from its start to its result, without the map. play and playDayWords
 * prepare the current level in the shared LevelController, each in its own way, and both end in
 * playCurrent. That builds the stage, hands the board to the robot, waits for the tiles and the
 * bonus, and copies the outcome from the level's model. init has to come before, as the words of
 * the language are needed.
 */
#include "harness/Attempt.h"

#include "base/config/LevelGlobal.h"
#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/screen/ScreenManager.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/GameController.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultController.h"
#include "game/word/LanguageUtil.h"
#include "game/word/MobileWordsController.h"
#include "game/word/WordsController.h"
#include "harness/Robot.h"
#include "harness/Screen.h"
#include "meta/mode/word/VirividChallengeUtil.h"
#include "meta/mode/word/WordDayController.h"

namespace {

// Gives the banner 1.1 seconds to appear, taps the corner of the screen and waits until it has
// gone.
void closeBanner() {
    Steps::advance(1.1);
    tap({1, 1});
    Steps::advance(0.5);
}

}

void Attempt::init(const std::string& language) {
    // Set first, because LanguageUtil::init and loadList are not told the language by an argument.
    LanguageData::LANGUAGE = language;
    LanguageUtil::init();
    MobileWordsController::getInstance().init(language);
    WordsController::getInstance().loadList();
}

void Attempt::begin() {
    LevelResultController::getInstance().destroyResult();
    GameController::getInstance().initGame();
    closeBanner();
}

Attempt Attempt::play(Robot& robot, int number, const Value& file, int spareMoves, std::string id) {
    auto& controller = LevelController::getInstance();
    auto& player = UserDataController::getInstance().model;
    player.maxLevel = player.prevLevel = number;
    if (player.maxLevel >= 2) MobileWordsController::getInstance().createGridWords();
    if (id.empty()) id = std::to_string(number);
    // Without a file the level is loaded by its id. With one, the details are put into the model
    // under that id, and the current level has to be named by hand.
    if (file.isNull()) {
        controller.loadLevel(id);
    } else {
        controller.currentLevelID = id;
        controller.model.addDetails(id, file);
    }
    const auto level = controller.model.getLevelModelByID(id);
    if (!level) throw std::runtime_error("there is no level " + id);
    level->number = number;
    // The model may have been played before, so the traces of a loss are wiped to make this a
    // first try.
    level->wasLost = false;
    level->losts = 0;
    return playCurrent(robot, spareMoves);
}

Attempt Attempt::playDayWords(Robot& robot, const Value& file, const Value& words) {
    constexpr int FIRST_LEVEL = 23;  // of those who are challenged
    auto& controller = LevelController::getInstance();
    UserDataController::getInstance().model.maxLevel = FIRST_LEVEL;
    LevelMode::enter(LevelMode::words);
    WordDayController::getInstance().setData(Value::Object{{"words", words}});
    VirividChallengeUtil::resetProgress();
    controller.currentLevelID = file["id"].toText();
    if (!controller.setDetailsToLevel(controller.currentLevelID, file)) throw std::runtime_error("the level can't be played");
    // The plays of the daily challenge are passed as spare moves, so up to that many left over pay
    // no bonus.
    return playCurrent(robot, LevelGlobal::DAILY_CHALLENGE_PLAYS);
}

Attempt Attempt::playCurrent(Robot& robot, int spareMoves) {
    auto& controller = LevelController::getInstance();
    const auto level = controller.model.getCurrentLevelModel();
    screenOf(1080, 1920);
    ScreenManager::getInstance().init(*Stage::get().classic);
    controller.createLevel();
    closeBanner();

    // When the game offers to go on after a loss, the robot declines at once.
    LevelResultController::getInstance().onOfferToRobot = [&] { controller.continueGame(false); };
    Attempt attempt;
    attempt.isStuck = !robot.playLevel();
    attempt.words = int(level->usedWords.size());
    for (const auto& word : level->usedWords) attempt.letters += int(word.size());
    attempt.movesLeft = level->challengeCurrentValue;
    // movesLeft keeps the true number, while the level keeps only what earns a bonus: with 5 spare
    // moves, 12 left become 7, and 3 left become 0.
    level->challengeCurrentValue = std::max(attempt.movesLeft - spareMoves, 0);
    // The last tiles fall, and may yet win the level.
    Steps::advance(4.8);
    if (level->goalsAchieved()) {
        // The bonus runs first and calls destroy when it is done. The loop steps the game until
        // that has taken the view away. A lost level has no bonus and is destroyed directly.
        controller.view->checkExtra({&controller, &LevelController::destroy});
        while (controller.view) Steps::advance(0.5);
    } else {
        controller.destroy();
    }
    attempt.isWon = level->goalsAchieved();
    // A win outweighs a bomb, so a level that was still won by the falling tiles doesn't count as
    // burst.
    attempt.hasBurst = level->bombExploded && !attempt.isWon;
    attempt.points = level->currentPoints;
    attempt.stars = attempt.isWon ? level->stars : 0;
    Steps::advance(3);  // the board slides out
    return attempt;
}
