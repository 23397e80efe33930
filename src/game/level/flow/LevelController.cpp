/*
 * Runs one attempt at a level, from the window that announces it to the final win or loss.
 * loadLevel() fills the model and createLevel() sets the moves and makes the strip; createBoard()
 * and openBoard() follow through timeouts, so both check first that the player is still there.
 * What happens on the board arrives through the notify methods, which feed count(), and that
 * schedules checkLevelEnded(). A win goes to winLevel(), while loseLevel() tests again until the
 * board is still and then offers to continue. `isLevelEnded`, `currLevelModel`, `view` and `data`
 * carry the state between these steps.
 */
#include "game/level/flow/LevelController.h"

#include "base/analytics/MixpanelController.h"
#include "base/analytics/MixpanelUtil.h"
#include "base/config/DailyChallengeUtil.h"
#include "base/config/GameState.h"
#include "base/config/GameUtil.h"
#include "base/config/GlobalLevel.h"
#include "base/config/LevelData.h"
#include "base/config/LevelGlobal.h"
#include "base/config/LevelGoalType.h"
#include "base/config/LevelMode.h"
#include "base/config/LevelNumber.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageEvent.h"
#include "base/net/GlobalDebugData.h"
#include "base/player/Ledger.h"
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/PreloaderEvent.h"
#include "engine/event/ScreenEvent.h"
#include "engine/picture/TextureData.h"
#include "engine/resource/JSONManager.h"
#include "engine/sound/SoundController.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/time/TimerObject.h"
#include "engine/util/NumberUtil.h"
#include "game/booster/BoosterController.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/PlayerUtil.h"
#include "game/level/detail/MobileLevelDetailView.h"
#include "game/level/display/LevelGoal.h"
#include "game/level/display/LevelGoalController.h"
#include "game/level/display/MobileLevelDataView.h"
#include "game/level/display/MobileLevelGoalText.h"
#include "game/level/flow/GameEvent.h"
#include "game/level/flow/LevelAlmostWinUtil.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "game/level/flow/LevelTracking.h"
#include "game/level/flow/LevelUtil.h"
#include "game/level/result/Coins.h"
#include "game/level/result/LevelResultContinueData.h"
#include "game/level/result/LevelResultController.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/level/rules/PieceCharUtil.h"
#include "game/level/rules/PieceEvent.h"
#include "game/level/rules/PieceView.h"
#include "game/power/PieceHelperUtil.h"
#include "game/power/PowersController.h"
#include "game/power/RainbowPower.h"
#include "game/tutorial/TutorialController.h"
#include "game/word/WordsMetricController.h"
#include "meta/map/AssetController.h"
#include "meta/map/DueWindows.h"
#include "meta/map/MapController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/mode/SideModes.h"
#include "meta/mode/chest/ChestEventController.h"
#include "meta/quest/QuestController.h"
#include "meta/quest/QuestType.h"
#include "meta/social/ranking/FriendPassLevelView.h"
#include "meta/social/share/LongestWordController.h"
#include "meta/store/transaction/TransactionRequest.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/Popup.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/value/Json.h"

namespace {

// How many losses of a level ended far from its first goal.
std::string lossesKey(const std::string& level) { return "ffufactor80_level" + level; }

}

// The start.

Value LevelController::readFile(const std::string& id) {
    try {
        return JSONManager::load(LevelUtil::getLevelFile(id), "level_" + NumberUtil::getTextByNumber(Value(id).toInt(), 100));
    } catch (const Json::ReadError&) {
        // A file that can't be read becomes a null value, so callers have to expect one instead of
        // an exception.
        return {};
    }
}

Ref<LevelModel> LevelController::loadLevel(const std::string& id) {
    // addDetailsToCurrentLevel() works on `currentLevelID`, so it is set first.
    currentLevelID = id;
    LevelMode::enter(LevelMode::map);
    model.dropSideLevels();
    const auto level = addDetailsToCurrentLevel();
    // A level without goals counts as not loaded. declineContinue() relies on there being a first
    // goal.
    if (!level || level->vGoals.empty()) return nullptr;
    PlayerUtil::level = id;
    // The record before this attempt. winLevel() notes it again just before earnStars() sets new
    // stars.
    level->initialStars = level->maxStars;
    return level;
}

Ref<LevelModel> LevelController::addDetailsToCurrentLevel() {
    // The details are about to be read in the present language, so the flag starts afresh.
    // createLevel() reads them again if it has been set by then.
    hasNewLanguage = false;
    EventBroadcaster::addEventListener(LanguageEvent::CHANGE_LANGUAGE, this, &LevelController::onLanguageChange);
    model.addDetails(currentLevelID, readFile(currentLevelID));
    return model.getLevelModelByID(currentLevelID);
}

void LevelController::showDetail(const std::string& id) {
    if (detail) return;
    // A chest that the player has reached opens first.
    if (!Popup::isAnyOpen() && !DueWindows::isWaiting())
        ChestEventController::getInstance().saveChestReward(UserDataController::getInstance().model.maxLevel);
    // The state is looked at a second time, because the chest above may just have opened a window.
    if (Popup::isAnyOpen() || DueWindows::isWaiting() || GameUtil::dailyOpen || GameUtil::notificationRequestOpen) {
        // Cancelling first keeps a single retry waiting, however often this is called. It comes
        // back every 0.1 s until nothing is in the way, and then shows the level that was asked
        // for last.
        nextDetail.cancel();
        nextDetail = delayedCall(0.1, {this, [=, this] { showDetail(id); }});
        return;
    }
    const auto level = loadLevel(id);
    // If the friend's window is shown instead, it gets a callback that starts this method over.
    if (!level || FriendPassLevelView::showIfMarked(*level, {this, [=, this] { showDetail(id); }})) return;
    UserDataController::getInstance().saveLastAction(level->number, UserLastAction::MAP);
    currLevelModel = level;
    MixpanelUtil::level = level->number;
    detail = make<MobileLevelDetailView>(level);
    EventBroadcaster::addEventListener(LevelDetailEvent::CLOSE, this, &LevelController::onCloseLevelDetail);
    // On a restart the window is taken away as soon as it is made. The exchange clears the flag,
    // so the next level opened from the map keeps its window.
    if (std::exchange(GlobalLevel::isRestart, false)) destroyDetail();
}

void LevelController::onCloseLevelDetail() {
    if (detail) detail->hide();
}

void LevelController::destroyDetail() {
    // A retry that still waits would open the window after all.
    nextDetail.cancel();
    // The temporary Ref keeps the window alive during its own destroy(), even if `detail` lets go
    // of it meanwhile.
    if (detail) Ref<MobileLevelDetailView>(detail)->destroy();
}

Ref<LevelModel> LevelController::setDetailsToLevel(const std::string& id, const Value& file) {
    // A null file is reported but still goes to deserializeDetails(), whose answer decides whether
    // the level enters the model.
    if (file.isNull()) GlobalDebugData::logForTestUsers("Data error: no details of level " + id);
    const auto level = std::make_shared<LevelModel>();
    level->id = id;
    if (!level->deserializeDetails(id, file)) return nullptr;
    model.addLevelManualy(id, level);
    return level;
}

void LevelController::setUserInitData(const Value& results) {
    if (results.isNull()) GlobalDebugData::logForTestUsers("Data error: no levels of the player");
    for (const auto& result : results.list()) {
        const auto id = result["level_id"].toText();
        auto level = model.getLevelModelByID(id);
        // The player's results may name levels whose details have not been read; these get an
        // entry to hold the result.
        if (!level) level = model.alocateLevelModelByID(id);
        level->deserializeUserInitData(result);
    }
}

void LevelController::createLevel() {
    if (hasNewLanguage && LevelMode::countsOnMap()) addDetailsToCurrentLevel();
    const bool isGenerated = LevelMode::is(LevelMode::endless);
    const auto level = isGenerated ? model.getEndlessLevelModelByID(currentLevelID) : model.getLevelModelByID(currentLevelID);
    if (!level) return;
    currLevelModel = level;
    MixpanelUtil::level = level->number;
    // The budget changes `challengeValue`, which begin() takes as the starting value, so it has to
    // come first.
    setMoveBudget(*level);
    level->begin(LevelMode::hasFixedMoves() ? LevelGlobal::DAILY_CHALLENGE_PLAYS : level->challengeValue);
    WordsMetricController::getInstance().startTrack(level->number);
    LevelTracking::trackLevelCreated(*level);
    isLevelEnded = false;
    // Continues are counted for each attempt, so both counters return to 0 here.
    MixpanelUtil::continues = 0;
    LevelResultContinueData::cont = 0;
    // destroy() only slides the old strip out of sight; it is released here, before its successor
    // is made.
    if (data) data->destroy();
    data = make<MobileLevelDataView>(level);
    TutorialController::getInstance().initGame(level->number);
    timeout(0, {this, &LevelController::createBoard});
}

// Two moves fewer for a player without a clear loss of this level, two more after several: see lossesKey().
void LevelController::setMoveBudget(LevelModel& level) const {
    int sum = 0;
    for (const auto& goal : level.vGoals) sum += goal.amount;
    // The budget stays as designed for levels up to 21, for levels against time, for goals of
    // words, for goals that add up to less than 4 and for fewer than 6 moves.
    const bool isFixed = level.challengeType != LevelChallengeType::PLAYS || Value(currentLevelID).toInt() <= 21 ||
                         level.hasGoal(LevelGoalType::WORDS) || sum < 4 || level.challengeValue < 6;
    if (isFixed || GameState::isLocalTest()) return;
    // -1 means that no original is noted yet. Later attempts start from it and not from the
    // changed value: a level of 20 gives 18 each time, not 18 and then 16.
    if (level.challengeValueOriginal == -1) level.challengeValueOriginal = level.challengeValue;

    const auto& player = UserDataController::getInstance().model;
    const int losses = SharedObjectPersist::getInstance().getData(lossesKey(currentLevelID)).toInt();
    // With 20 moves, no loss gives 18, one gives 20 and two or more give 22, unless the mode sets
    // its own number.
    int more = LevelMode::getSpareMoves().value_or(losses == 0 ? -2 : losses == 1 ? 0 : 2);
    // This comes last and so overrides the mode's number as well: a player without wins who has
    // been away for a week gets 23 of 20.
    if (player.daysAway >= 7 && player.wins == 0) more = 3;
    level.challengeValue = level.challengeValueOriginal + more;
}

void LevelController::createBoard() {
    if (!data) return;  // the player has left already
    const auto& level = currLevelModel;
    PowersController::getInstance().setPowers();
    // An attempt may begin while the board of the last one is still there.
    if (view) view->destroy();
    view = make<LevelView>();
    view->createLevel(level);
    // The board has been added after the strip, so the strip is brought to the front again.
    data->setIndex();
    // Measures the untouched board; the verdict at the end is a comparison with this.
    LevelAlmostWinUtil::start(*view->levelPieces);
    auto& player = UserDataController::getInstance();
    if (player.model.maxLevel > player.model.prevLevel) player.setPrevLevel(player.model.maxLevel);
    // The life is taken at the start, and `holdsLife` remembers that it was. winLevel() gives it
    // back; a loss or leaving clears the flag, and the life stays gone.
    level->holdsLife = !player.model.hasInfiniteLives && LevelMode::costsLife() && !GameState::isReplay();
    if (level->holdsLife) player.changeHeartsAmount(-1);
    if (const auto& bar = UserInterfaceController::getInstance().view) bar->refreshData();  // the life begins to come back
    LevelTracking::trackLevelStart(*level);
    // The result is thrown away; this reads the next level's file early, while the board is in
    // play. The call belongs to the view and goes with it.
    if (LevelMode::countsOnMap()) delayedCall(5, {view, [next = level->number + 1] { readFile(std::to_string(next)); }});
    timeout(100, {this, &LevelController::openBoard});
}

void LevelController::openBoard() {
    if (!view) return;  // the player has left already
    // Nothing begins on a board that can't be seen yet, and the loading screen stays.
    if (AssetController::getInstance().arePiecesBeingRead()) {
        timeout(1000 * Settings::TIME_STEP, {this, &LevelController::openBoard});
        return;
    }
    // The call belongs to the view, so the plain pointer it captures is not used after the view
    // has gone.
    delayedCall(4, {view, [board = view.get()] { BoosterController::getInstance().model.executeBoosters(*board); }});
    if (currLevelModel->challengeType == LevelChallengeType::TIME) createTimer(currLevelModel->challengeValue, 4);
    // A player who is still on the first level gets no banner with the goals. The board is enabled
    // at once and the tutorial takes over.
    if (UserDataController::getInstance().model.maxLevel > 1 || GameState::isLocalTest()) {
        PowersController::getInstance().init();
        make<LevelGoal>(*currLevelModel);  // the play begins when it has gone
    } else {
        MobileMapScreen::enable();
        TutorialController::getInstance().create();
    }
    EventBroadcaster::broadcastEvent(PreloaderEvent(PreloaderEvent::DESTROY));
}

void LevelController::destroy() {
    // Without a board no attempt is running, and there is nothing to take down. That also makes a
    // second call harmless.
    if (!view) return;
    // Who leaves in the middle of a level does not get the life back.
    currLevelModel->holdsLife = false;
    TutorialController::getInstance().destroy();
    PowersController::getInstance().destroy();
    // `view` is empty before hide() runs, so code that is called from there already finds no
    // board.
    std::exchange(view, nullptr)->hide();
    if (data) data->hide();
    TextureData::cleanup();
    destroyTimer();
    isLevelEnded = true;
}

// Levels against time.

void LevelController::createTimer(int seconds, double delay) {
    // The listeners stand before the timer exists, so its first tick is not missed. `timerStart`
    // is kept so that destroyTimer() can stop a timer that has not begun.
    EventBroadcaster::addEventListener(TimerObjectEvent::TICK, this, &LevelController::onTimerTick);
    EventBroadcaster::addEventListener(TimerObjectEvent::COMPLETE, this, &LevelController::onTimerComplete);
    timerStart = delayedCall(delay, {this, [this, seconds] {
                                         if (timerObject) timerObject->destroy();
                                         timerObject = make<TimerObject>("challenge", 0, seconds, seconds);
                                     }});
}

void LevelController::onTimerTick(const TimerObjectEvent& event) {
    // Ticks arrive from other timers too, and the name picks out the one of the level.
    if (event.object->name != "challenge" || !data) return;
    data->refreshChallenge(event.object->current);
    LevelTracking::trackPlays(*currLevelModel);
}

void LevelController::onTimerComplete(const TimerObjectEvent& event) {
    // The object itself is compared and not its name, so a timer that has been replaced can't end
    // the level.
    if (event.object != timerObject || !currLevelModel) return;
    currLevelModel->timerEnded = true;
    checkLevelEnded();
}

void LevelController::destroyTimer() {
    // Before the timer has begun, this and the removal of the listeners are all there is to do.
    // The model's value is left as it was.
    timerStart.cancel();
    if (timerObject) {
        currLevelModel->setChallengeCurrentValue(timerObject->current + 1);  // the timer is one ahead of what it has shown
        std::exchange(timerObject, nullptr)->destroy();
    }
    EventBroadcaster::removeEventListener(TimerObjectEvent::TICK, this, &LevelController::onTimerTick);
    EventBroadcaster::removeEventListener(TimerObjectEvent::COMPLETE, this, &LevelController::onTimerComplete);
}

// What counts.

LevelGoalModel* LevelController::count(std::string_view type, int amount, char letter) {
    // Tiles may still report after the level has gone.
    if (!currLevelModel) return nullptr;
    auto* const goal = currLevelModel->addProgressToGoalByType(type, amount, letter);
    if (goal && data) data->refreshGoal(*goal);
    // The check runs even if no goal matched, because the level can also end for other reasons,
    // such as having no moves left.
    checkLevelEndedIn(0.1);
    return goal;
}

void LevelController::count(std::string_view type, Cell grid, char letter) {
    const auto* const goal = count(type, 1, letter);
    // Only goals that don't ask for one certain letter get a marker on the board.
    if (goal && !goal->letter && view) LevelGoalController::getInstance().addVisualRegister(goal->type, view->getCenter(grid));
}

void LevelController::addPoints(int amount) {
    if (!currLevelModel) return;
    // The total is raised before count(), so that a check of the end sees the new points.
    currLevelModel->currentPoints += amount;
    count(LevelGoalType::POINTS, amount);
    if (data) data->refreshPoints(currLevelModel->currentPoints);
    // Points still come in after the win, and they may lift the player over the next star. Before
    // the win no star is kept.
    if (currLevelModel->isWon && getStarsAmount() > currLevelModel->stars) earnStars();
}

static void stageQuest(std::string_view type) { QuestController::getInstance().stageActiveQuest(type, 1); }

void LevelController::notifyPieceMatch(const PieceView& piece) {
    stageQuest(QuestType::CHARS);
    stageQuest(QuestType::ofLetter(piece.letter));
    stageQuest(PieceCharUtil::isVogal(piece.letter) ? QuestType::VOGAL : QuestType::CONSONANT);
    // One letter can serve two goals: the one for letters, perhaps for this very letter, and the
    // one for vowels or consonants.
    count(LevelGoalType::CHARS, piece.grid(), piece.letter);
    count(PieceCharUtil::isVogal(piece.letter) ? LevelGoalType::VOGAL : LevelGoalType::CONSONANT, piece.grid());
}

void LevelController::notifyWordMatch(int length) {
    // While the rainbow is active, a word costs no move and counts for no goal.
    if (isLevelEnded || !currLevelModel || RainbowPower::isActive) return;
    PowersController::getInstance().refreshItems();
    // count() runs only for words that are long enough. A shorter word brings the goal nothing but
    // still costs its move below.
    const bool counts = length >= currLevelModel->wordSize && count(LevelGoalType::WORDS);
    if (counts && LevelMode::showsGoalMarkers() && view && !view->vPiecesSelected.empty()) {
        const auto grid = view->vPiecesSelected.back()->grid();
        make<MobileLevelGoalText>(view->getCenter(grid), LanguageData::localize(LanguageKey::ONE_WORD_RMW));
    }
    if (currLevelModel->challengeType != LevelChallengeType::TIME) {
        // With 10 moves left, `movesLeft` keeps 10 while `challengeCurrentValue` goes to 9.
        currLevelModel->movesLeft = currLevelModel->challengeCurrentValue;
        setChallengeLeft(currLevelModel->movesLeft - 1);
    }
    checkLevelEndedIn(1);
}

void LevelController::setChallengeLeft(int left) {
    currLevelModel->setChallengeCurrentValue(left);
    // The strip gets the value read back from the model rather than `left`, so both show the same
    // whatever the model makes of it.
    if (data) data->refreshChallenge(currLevelModel->challengeCurrentValue);
    if (!isLevelEnded) LevelTracking::trackPlays(*currLevelModel);
}

void LevelController::notifyBoxBroken(const PieceView& piece) {
    count(LevelGoalType::BOXES, piece.grid());
    stageQuest(QuestType::BOX);
}

void LevelController::notifyBlueSpecialExplode(const PieceView& piece) {
    count(LevelGoalType::BLUE_SPECIAL, piece.grid());
    stageQuest(QuestType::BLUE);
}

void LevelController::notifyGreenSpecialExplode(const PieceView& piece) {
    count(LevelGoalType::GREEN_SPECIAL, piece.grid());
    stageQuest(QuestType::GREEN);
}

void LevelController::notifyMutatorExplode(const PieceView& piece) {
    count(LevelGoalType::MUTATOR, piece.grid());
    stageQuest(QuestType::ILLUSIONS);
}

void LevelController::notifyObjectFit(const PieceView& piece) {
    SoundController::getInstance().playSoundFX("sHat");
    count(LevelGoalType::HOLES, piece.grid());
}

void LevelController::destroyRemove(Cell grid) {
    auto* const moss = currLevelModel ? currLevelModel->getFirstStationaryObstacleByGrid(grid) : nullptr;
    // Another kind of obstacle may lie on the cell, and it is not touched here.
    if (!moss || moss->type != LevelGoalType::MOSS) return;
    SoundController::getInstance().playSoundFX("sLimo");
    count(LevelGoalType::MOSS, grid);
    stageQuest(QuestType::MOSS);
    // Marked before the event goes out, so that listeners find the obstacle already destroyed.
    moss->destroyed = true;
    EventBroadcaster::broadcastEvent(PieceEvent(PieceEvent::ON_PIECE_OBSTACLE_DESTROYED, grid));
}

void LevelController::destroyOverMoss(PieceView& piece) {
    if (!piece.isUnderMoss()) return;
    piece.removeMossOver();
    auto* const moss = currLevelModel ? currLevelModel->getFirstStationaryObstacleByGrid(piece.grid()) : nullptr;
    // The level drops by one with each hit, and the obstacle goes when it reaches 1: level 3 takes
    // two hits, level 2 takes one. For other obstacles the test stops before the decrement.
    if (!moss || moss->type != LevelGoalType::MOSS_OVER || --moss->level > 1) return;
    SoundController::getInstance().playSoundFX("sLimo");
    count(LevelGoalType::MOSS_OVER, piece.grid());
    moss->destroyed = true;
    EventBroadcaster::broadcastEvent(PieceEvent(PieceEvent::ON_PIECE_OBSTACLE_DESTROYED, piece.grid()));
}

// The stars that the points have earned. Where points are the goal, they depend on its amount.
int LevelController::getStarsAmount() const {
    const auto& level = *currLevelModel;
    const auto* const goal = currLevelModel->getGoalByType(LevelGoalType::POINTS);
    int stars = 0;
    for (size_t i = 0; i < level.vStarPoints.size(); i++) {
        // With a goal of 1000 points the stars stand at 500, 700 and 900, and vStarPoints only
        // tells how many there are.
        const double needed = goal ? goal->amount * (0.5 + 0.2 * double(i)) : level.vStarPoints[i];
        if (level.currentPoints >= needed) stars = int(i) + 1;
    }
    return stars;
}

// The end.

void LevelController::checkLevelEndedIn(double seconds) {
    // A check that is already due within 0.1 s will see this change as well.
    if (seconds <= 0.1 && nextCheck.isWaiting()) return;
    const auto call = delayedCall(seconds, {this, [this] { checkLevelEnded(); }});
    // Only the short checks are remembered. If the one from notifyWordMatch(), a second away, were
    // kept here, it would hold back the quick checks that come after it.
    if (seconds <= 0.1) nextCheck = call;
}

void LevelController::checkLevelEnded(bool force) {
    // `force` lets the retests of loseLevel() through, since the first pass has already set
    // `isLevelEnded`. The other conditions hold for them too.
    if ((isLevelEnded && !force) || !currLevelModel || !currLevelModel->isGameOver()) return;
    // The timer is stopped in the first pass only; the retests find the flag already set.
    if (!std::exchange(isLevelEnded, true)) destroyTimer();
    if (view) {
        view->cancelSelection();  // of the next word, which comes too late
        LevelAlmostWinUtil::end(*view->levelPieces);
        MobileMapScreen::disable();
    }
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::LOCK));
    LongestWordController::getInstance().refreshIndex();
    // Asked again at every retest, so tiles that fall late can still turn a loss into a win.
    if (currLevelModel->goalsAchieved()) {
        winLevel();
    } else {
        loseLevel(force);
    }
    // Written after loseLevel() has compared it with the present points. The next retest sees from
    // it whether points still came in.
    currLevelModel->pointsOnFinalCheck = currLevelModel->currentPoints;
}

// Each star is kept as soon as it is certain, together with its gold, so that neither can be lost without the other. The server
// hears of both once, with the result; after a kill, at the next start.
void LevelController::earnStars() {
    auto& level = *currLevelModel;
    // Read before setStars(), because the bonus is for the step from the old record to the new
    // stars.
    const int before = level.maxStars;
    level.setStars(getStarsAmount());
    level.refreshMaxPoints(level.currentPoints);
    if (!LevelMode::countsOnMap()) return;
    // This may run several times in one level, once for each rise. What is already owed is added
    // to the new bonus, so that the earlier gold stays in the sum handed to owe().
    const int gold = Ledger::getOwed(Coins::OWED).value_or(Prize()).gold + Coins::getStarBonus(before, level.stars);
    Ledger::owe(Coins::OWED, {.gold = gold, .reason = "level result", .level = level.number});
}

void LevelController::winLevel() {
    // From here on addPoints() calls earnStars() for stars that come after the win.
    currLevelModel->isWon = true;
    currLevelModel->wasLost = false;
    if (data) {
        data->bossLost();
        data->destroyPowerButton(true);
    }
    auto& player = UserDataController::getInstance();
    const int number = currLevelModel->number;
    if (LevelMode::countsOnMap()) MapController::getInstance().model.wonLevel = number;
    // Only a win on the player's highest level moves the map on; replaying an older level does
    // not.
    if (LevelMode::countsOnMap() && player.model.maxLevel <= number) {
        // After a win on level 12, prevLevel is 12 and maxLevel becomes 13. The next createBoard()
        // brings prevLevel up to 13.
        player.setPrevLevel(number);
        // Tested before maxLevel is raised, so a chapter ends with the win on level 20 or 40 and
        // not one level later.
        if (player.model.maxLevel % 20 == 0) MixpanelController::getInstance().finishChapter(player.model.maxLevel);
        player.model.setMaxLevel(number + 1);
        if (!GameState::isLocalTest())
            MapController::getInstance().model.currentSectionID = std::to_string(LevelNumber::getSectionID(player.model.maxLevel));
    }
    currLevelModel->initialStars = currLevelModel->maxStars;  // an account's record may have come meanwhile
    earnStars();
    if (LevelMode::countsOnMap() || LevelMode::is(LevelMode::season)) PieceHelperUtil::saveHit(true);
    // The life comes back once at most, because the exchange clears the flag along with reading
    // it.
    if (std::exchange(currLevelModel->holdsLife, false)) player.changeHeartsAmount(1, !GameState::isLocalTest());
    LevelTracking::logEnd("Ganhou ", *currLevelModel);
    SideModes::onLevelWon(*currLevelModel);
    // Comes last, because its listener passes the finished model to the result at once.
    EventBroadcaster::broadcastEvent(GameEvent(GameEvent::GAME_OVER));
}

void LevelController::loseLevel(bool force) {
    if (!LevelMode::offersContinue()) return LevelResultController::getInstance().init(currLevelModel, false);
    auto& level = *currLevelModel;
    // The first pass never opens the offer; it only starts the retests, which follow every 0.1 s.
    const bool isFirst = !std::exchange(level.waitingForFinalRetest, true);
    // 0 means that no earlier check has left its points, so there is nothing to compare.
    const bool isScoring = level.pointsOnFinalCheck != 0 && level.pointsOnFinalCheck != level.currentPoints;
    // Tiles, hats and blows still on their way could yet reach the goal.
    const bool isMoving = view && (view->isAnimatingHat() || view->hasPiecesMoving() || view->blows > 0);
    if (isFirst || isScoring || isMoving) {
        delayedCall(0.1, {this, [this] { checkLevelEnded(true); }});
        return;
    }
    if (!force) return;
    // Reset, so that a second loss after a continue goes through the whole wait again.
    level.waitingForFinalRetest = false;
    if (data) data->destroyPowerButton();
    PieceHelperUtil::canStart = false;
    SideModes::onLevelLost();
    LevelResultController::getInstance().createContinue({this, &LevelController::continueGame}, LevelResultContinueData::getCostValue());
}

void LevelController::continueGame(bool goesOn) {
    auto& level = *currLevelModel;
    if (!goesOn) return declineContinue();
    // The store answers through this same method: true tries to buy again, false declines.
    if (!buyContinue()) return askForContinueGold();
    DailyChallengeUtil::shouldCreateContinue = false;
    level.usedContinue = true;
    // This and the lines below undo what ended the level: the flag, the stopped helper, the
    // disabled screen and the lock.
    isLevelEnded = false;
    PieceHelperUtil::canStart = true;
    PieceHelperUtil::start();
    MobileMapScreen::enable();
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK));
    // The daily challenge's second offer is one of moves: its window has cleared bombExploded.
    const bool isForBombs = std::exchange(level.bombExploded, false);
    const int left = level.challengeCurrentValue;
    // Bombs are set back if they ended the level, or if moves are left to go on with.
    if (view && (isForBombs || left > 0)) view->resetBombs();
    const bool hasMoves = level.challengeType != LevelChallengeType::TIME;
    // A bomb with 5 moves left gives no more moves, since clearing the bombs is the gain. With 0
    // left, or without a bomb, the gain is added to what is left.
    if (!isForBombs || left == 0) {  // who has paid gets something to play with
        level.movesLeft = left + LevelResultContinueData::getGain(level);
        setChallengeLeft(level.movesLeft);
    }
    level.timerEnded = false;
    // setChallengeLeft() has already stored the new seconds, so the timer starts from the
    // increased value. It waits 1 s here, against 4 s at the start of a level.
    if (!hasMoves) createTimer(level.challengeCurrentValue, 1);
}

// The offer's window gets the gold before it answers; this is for callers that don't. Closing the store declines.
void LevelController::askForContinueGold() {
    const int missing = LevelUtil::CONTINUE_COST - UserDataController::getInstance().model.coins;
    make<TransactionRequest>(Transaction::COINS, missing, "_level_" + currentLevelID,
                             CallbackWith<bool>(this, &LevelController::continueGame));
}

void LevelController::declineContinue() {
    // A side mode may make another offer, and then the loss is not final yet.
    if (SideModes::askAgain()) return;
    const auto& goal = currLevelModel->vGoals.front();
    // Counts a loss with less than four fifths of the first goal reached. Of 10, 7 count (35 < 40)
    // and 8 do not. setMoveBudget() reads this number at the next attempt.
    if (LevelMode::countsOnMap() && goal.current * 5 < goal.amount * 4) {
        auto& store = SharedObjectPersist::getInstance();
        store.setData(lossesKey(currentLevelID), store.getData(lossesKey(currentLevelID)).toInt() + 1);
    }
    LevelTracking::trackLevelLost(*currLevelModel);
    finishLoss();
}

bool LevelController::buyContinue() {
    auto& level = *currLevelModel;
    const int price = LevelUtil::CONTINUE_COST;
    // A free continue asks for no gold and leaves `continueUse` as it is.
    if (price == 0) {
        if (level.bombExploded) LevelTracking::trackContinue(level, "BombsContinue", price);
        return true;
    }
    const bool isForMoves = !level.bombExploded && level.challengeType != LevelChallengeType::TIME;
    const char* const reason = isForMoves ? "continue" : level.bombExploded ? "BombsContinue" : "TimeContinue";
    // On false nothing has been counted or tracked, and continueGame() turns to the store.
    if (!UserDataController::getInstance().canBuy(price, true, {.reason = reason, .level = level.number})) return false;
    // Adds 1 only when moves were bought; a continue after a bomb or on a level against time
    // leaves the count alone.
    level.continueUse += isForMoves;
    MixpanelUtil::continues = level.continueUse;
    LevelTracking::trackContinue(level, reason, price);
    return true;
}

void LevelController::quitLevel() {
    // The exchange closes the level at once, so a check that is already waiting finds it ended. A
    // level that has ended can't be left a second time.
    if (!view || std::exchange(isLevelEnded, true)) return;
    // finishLoss() passes this on as "discount_heart".
    currLevelModel->quitLevel = true;
    destroyTimer();
    LevelAlmostWinUtil::end(*view->levelPieces);
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::LOCK));
    LevelTracking::trackLevelQuit(*currLevelModel);
    finishLoss();
}

// The loss is final, even if tiles that still fall reach the goal.
void LevelController::finishLoss() {
    isLevelEnded = currLevelModel->wasLost = true;
    // The life taken in createBoard() stays gone.
    currLevelModel->holdsLife = false;
    LevelTracking::logEnd("Perdeu na Fase ", *currLevelModel);
    LevelAlmostWinUtil::saveIsClose(*currLevelModel);
    PieceHelperUtil::saveHit(false);
    // A side mode that takes the player out itself needs no GAME_OVER, and the usual result is not
    // opened.
    if (SideModes::leaveLostLevel()) return;
    EventBroadcaster::broadcastEvent(GameEvent(GameEvent::GAME_OVER, Value::Object{{"discount_heart", currLevelModel->quitLevel}}));
}
