/*
 * Drives the board from a touch to its refill: a chosen word goes off in explodePieces, passes of
 * continueFall and createNewPieces fill the cells it empties, and initWalker then lets the
 * conveyors move. vPiecesSelected carries the word from the first touch to the release. Delayed
 * calls join these steps, so a second word can come while the first one's tiles still fall;
 * fallsToCome, lastUpdateCall and walkerTime keep the passes in step. createLevel has to run
 * first, since it makes model, levelPieces, grid and levelWord. After a won level, explodeSpecials
 * and checkExtra turn the moves left into coloured tiles.
 */
#include "game/level/board/LevelView.h"

#include <numeric>

#include "base/config/ABTestController.h"
#include "base/config/GameState.h"
#include "base/config/LevelGlobal.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/log/AnalyticsController.h"
#include "engine/sound/SoundController.h"
#include "engine/util/StageUtil.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelSpecial.h"
#include "game/level/board/LevelWordLength.h"
#include "game/level/board/PlayerUtil.h"
#include "game/level/board/effect/LevelFinishExplosionUtil.h"
#include "game/level/board/effect/MobileLevelCompliment.h"
#include "game/level/board/effect/MobilePieceScore.h"
#include "game/level/board/obstacle/LevelMachineUtil.h"
#include "game/level/board/obstacle/LevelRainUtil.h"
#include "game/level/board/obstacle/LevelWalkUtil.h"
#include "game/level/board/obstacle/PieceFrogController.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/display/LevelDisplay.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelTracking.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/level/rules/LevelPieceUtil.h"
#include "game/level/rules/PieceEvent.h"
#include "game/level/rules/PieceScoreUtil.h"
#include "game/level/rules/PieceTrajectoryHelper.h"
#include "game/level/rules/PieceUtil.h"
#include "game/level/rules/PiecesSpecial.h"
#include "game/level/rules/ScoreColor.h"
#include "game/power/HelpPower.h"
#include "game/power/PieceHelperUtil.h"
#include "game/power/PowersController.h"
#include "game/tutorial/TutorialController.h"
#include "game/word/WordsController.h"
#include "game/word/WordsMetricController.h"
#include "meta/mode/SideModes.h"
#include "meta/quest/QuestController.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "meta/social/share/LongestWordController.h"
#include "runtime/core/Log.h"
#include "runtime/core/Random.h"
#include "runtime/core/Text.h"

namespace {

// TIME_STEP is in milliseconds and delayedCall takes seconds, hence the division: 2 * 33.3 / 1000
// is about 0.067. leaveSpecial subtracts this value, so both must keep the same unit.
constexpr double FIRST_FALL = 2 * LevelView::TIME_STEP / 1000;  // seconds from a word to the first tile that falls
constexpr double NEXT_LETTER = 0.05;                            // seconds from one tile of a word going off to the next

void play(const std::string& sound) { SoundController::getInstance().playSoundFX(sound); }
void unlock() { EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::UNLOCK)); }
void mutatePieces() { EventBroadcaster::broadcastEvent(PieceEvent(PieceEvent::ON_MUTATE_PIECES)); }
int maxLevel() { return UserDataController::getInstance().model.maxLevel; }

}

// The order matters: LevelMaker works on levelPieces before the grid exists, and the tiles'
// sprites can join the grid only once both are there.
void LevelView::createLevel(const Ref<LevelModel>& level) {
    model = level;
    AnalyticsController::getInstance().trackPageview("map/stage/gameplay");
    PlayerUtil::resetData();
    machinesFired.resize(level->levelMachine.size());
    levelWord = make<MobileLevelWordView>();
    levelPieces = std::make_unique<LevelInstancePieces>(level);
    LevelMaker::createLevel(*levelPieces);
    grid = make<MobileLevelGridView>(*this);
    for (const auto& piece : levelPieces->vPieces()) grid->sprite->addChild(MobilePieceView::of(*piece).sprite);
    MobileLevelCompliment::prepare(refTo(this));
    if (level->frogs > 0) delayedCall(2, {this, [this] { frog = make<PieceFrogController>(*this); }});

    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::LOCK));
    if (maxLevel() > 1 || GameState::isLocalTest()) {  // else the first lesson lifts it
        delayedCall(1, {this, unlock});
        delayedCall(0.1, {this, mutatePieces});
    } else {
        PieceHelperUtil::canStart = true;  // the first level has no banner
    }

    const bool countsLosses = LanguageData::LANGUAGE != "fr" && LanguageData::LANGUAGE != "de";
    // A win, or one of the two languages left out, sets the count back to 0. Help then comes at
    // every second loss in a row: at 2, 4 and 6, as long as the level has no star yet.
    level->losts = level->wasLost && countsLosses ? level->losts + 1 : 0;
    const bool needsHelp = level->losts > 0 && level->losts % 2 == 0 && level->maxStars <= 0;
    if (needsHelp && level->challengeType == LevelChallengeType::PLAYS) TutorialController::getInstance().initPower();
}

void LevelView::hide() {
    LongestWordController::getInstance().destroy();
    levelWord->hide();
    grid->hide({this, &LevelView::destroy});
}

void LevelView::destroy() {
    // Makes a second call harmless, for instance when the board is destroyed directly while hide
    // still has its own call to come.
    if (hasEnded()) return;
    if (!grid->sprite->touchable) unlock();  // nobody else will: the conveyors have stopped for good
    // The list is copied, so the loop holds even if a tile that is destroyed changes the board's
    // own list.
    const auto pieces = levelPieces->vPieces();
    for (const auto& piece : pieces) piece->destroy();
    if (frog) frog->destroy();
    grid->destroy();
    levelWord->destroy();
    MobileLevelCompliment::forget();
    LevelMaker::destroy();
    end();
}

// Choosing a word.

void LevelView::doPieceSelected(PieceView& piece) {
    // Comes before the checks on the new tile, so a press on something that is no letter still
    // drops a word left over from before.
    if (!vPiecesSelected.empty()) cancelSelection();
    if (!piece.isLetter() || piece.isMovingObstacle()) return;
    PieceHelperUtil::clear();
    LevelTracking::trackTouch(*model);
    piece.select();
    vPiecesSelected = {refTo(&piece)};
    play("sLetter1");
    refreshWord();
}

void LevelView::doOver(PieceView& piece) {
    if (piece.isMovingObstacle()) return piece.removeEvents();
    if (!piece.isLetter() || vPiecesSelected.empty()) return;
    const auto known = std::find(vPiecesSelected.begin(), vPiecesSelected.end(), refTo(&piece));
    if (known == vPiecesSelected.end()) {
        const Cell from = vPiecesSelected.back()->grid(), to = piece.grid();
        // Diagonal neighbours count: from (2, 3) the word may go on to (3, 4), but not to (4, 3).
        // A finger that skips a cell adds nothing until it touches a neighbour of the last tile.
        if (std::abs(from.x - to.x) > 1 || std::abs(from.y - to.y) > 1) return;
        piece.select();
        vPiecesSelected.push_back(refTo(&piece));
    } else {
        // The finger is still on the last tile, so there is nothing to drop and no sound to
        // repeat.
        if (known + 1 == vPiecesSelected.end()) return;
        // Going back to a tile keeps it and drops what came after: with A, B, C, D chosen, a
        // return to B leaves A, B. The dropped tiles lose their gold here, because refreshWord
        // takes gold away only when the shorter word is not valid.
        std::for_each(known + 1, vPiecesSelected.end(), [](auto& dropped) {
            dropped->ungold();
            dropped->unselect();
        });
        vPiecesSelected.erase(known + 1, vPiecesSelected.end());
    }
    // The sound follows the word's length after the change and stays at sLetter8 from the eighth
    // tile on.
    play(Text::join("sLetter", std::min<size_t>(vPiecesSelected.size(), 8)));
    refreshWord();
}

std::string LevelView::getWord() const {
    std::string word;
    for (const auto& piece : vPiecesSelected) word += piece->letter;
    return word;
}

bool LevelView::isValidWord(const std::string& word) const {
    // The cheap checks come first, so the dictionary is asked only about words that are long
    // enough and new in this level.
    return LevelWordLength::hasMininumLength(word.size()) && !model->isWordUsed(word) &&
           WordsController::getInstance().model.isValidWord(word);
}

void LevelView::refreshWord() {
    const auto word = getWord();
    const bool isValid = isValidWord(word);
    if (isValid) {
        for (const auto& piece : vPiecesSelected) piece->gold();
    } else {
        // Takes the gold from the whole board and not just from the word, so no tile keeps it from
        // an earlier, valid state.
        for (const auto& piece : levelPieces->vPieces()) piece->ungold();
    }
    levelWord->refreshWord(word, isValid, isValid ? PieceScoreUtil::getPoints(vPiecesSelected, *levelPieces) : 0,
                           LevelWordLength::hasMininumLength(word.size()) && model->isWordUsed(word));
}

void LevelView::onPieceReleased() {
    if (HelpPower::isOnBoard()) return HelpPower::unhelpAll();  // a hint's word is only shown
    // Set before the checks below, so even a release without a valid word allows the next batch of
    // new tiles to bring a hat.
    canCreateHat = true;
    if (vPiecesSelected.empty() || !WordsController::getInstance().isInitialized) return;
    const auto word = getWord();
    // Under VALID_WORDS_TEST the length alone decides, so a repeated or unknown word is played as
    // well.
    if (isValidWord(word) || (LevelWordLength::hasMininumLength(word.size()) && GameState::hasState(GameState::VALID_WORDS_TEST))) {
        // The selection must stay filled until playWord returns, since it reads vPiecesSelected.
        // Clearing it afterwards does no harm: the fall that is still to come holds its own copy
        // of the list.
        playWord(word);
        levelWord->dismissWord(true);
        return vPiecesSelected.clear();
    }
    // A word that is too short is refused but not counted as wrong; one that was used before does
    // count.
    if (LevelWordLength::hasMininumLength(word.size())) model->wrongWordsAmount++;
    play("sWordError");
    for (const auto& piece : vPiecesSelected) MobilePieceView::of(*piece).refuse();
    levelWord->dismissWord(false);
    cancelSelection();
}

void LevelView::cancelSelection() {
    if (HelpPower::isOnBoard()) return HelpPower::unhelpAll();  // the word is a hint's
    for (const auto& piece : levelPieces->vPieces()) {
        piece->ungold();
        piece->unselect();
    }
    levelWord->refreshWord("", false);
    vPiecesSelected.clear();
}

// What a word does.

void LevelView::playWord(const std::string& word) {
    auto& controller = LevelController::getInstance();
    controller.checkLevelEndedIn(0.1);
    if (frog) delayedCall(0.5, {frog, [this] { frog->refreshFrogs(); }});
    if (!model->vWalker.empty()) {
        // Each word starts the wait anew. Without the cancel, two quick words would leave two
        // chains of initWalker running, and the conveyors could move twice.
        walkerWait.cancel();
        walkerWait = delayedCall(0.2, {this, &LevelView::initWalker});
    }
    model->addUsedWord(word);
    if (controller.data) controller.data->addWord(word);
    trace("[LEVEL] word ", word);
    TutorialController::getInstance().pieceReleased();
    PieceHelperUtil::countWord(vPiecesSelected);
    refreshPieces(vPiecesSelected, true);
    SideModes::onWordPlayed(word);
    WordsMetricController::getInstance().addWord(word);
    model->biggestWord = std::max(model->biggestWord, int(word.size()));
    model->correctWordsAmount++;
    if (word.size() == 4) FacebookRequestController::getInstance().sendFound4LetterWordAchievement();
    if (!controller.isLevelEnded) play("sWordCorrect");
    // Counted before the test below, so with a rainTurn of 3 the rain is checked after words 3, 6
    // and 9.
    turn++;
    if (model->rainTurn > 0 && turn % model->rainTurn == 0) delayedCall(0.8, {this, [this] { LevelRainUtil::checkRain(*this); }});
}

// Sends the tile down the same path as a word of one. At that length no special tile is left
// behind, and the word match and the compliment are skipped.
void LevelView::explodePiece(PieceView& piece, bool shouldFallPieces) {
    piece.checkSpecialExplosion(true, PieceModel::Color::none, true);  // so that its points are told
    refreshPieces({refTo(&piece)}, shouldFallPieces);
}

void LevelView::refreshPieces(const std::vector<Ref<PieceView>>& pieces, bool shouldFallPieces) {
    delayedCall(0.5, {this, mutatePieces});
    explodePieces(pieces);
    delayedCall(1, {&QuestController::getInstance(), &QuestController::commitActiveQuests});
    if (!shouldFallPieces) return;
    // Counts the falls that are announced but not begun; continueFall and createNewPieces stand
    // back while it is above 0. If a second word goes off within FIRST_FALL, the first one's pass
    // ends at once and the second one's pass fills both gaps.
    fallsToCome++;
    delayedCall(FIRST_FALL, {this, [this, pieces] {
                                 // These three steps need this order. The count must drop first,
                                 // or continueFall would return at once; the special tile must
                                 // stand in its cell before the fall, or a tile from above could
                                 // take the place.
                                 fallsToCome--;
                                 leaveSpecial(pieces);
                                 forceFallPieces();
                             }});
}

void LevelView::explodePieces(const std::vector<Ref<PieceView>>& pieces) {
    auto& controller = LevelController::getInstance();
    auto& last = MobilePieceView::of(*pieces.back());
    // Points are worked out while the word's tiles are still on the board; the loop below takes
    // them out of levelPieces.
    MobilePieceScore::show(last.getMiddle(), PieceScoreUtil::getPoints(pieces, *levelPieces), ScoreColor::NORMAL_SCORE, 1.5);
    PiecesSpecial::checkSpecial(pieces, *levelPieces);
    for (const auto& piece : levelPieces->vPieces()) piece->markToExplode(false);
    if (!controller.isLevelEnded) play("sPieceMatch");

    // A last tile that stays takes the word's colour itself. PiecesSpecial::getFrame has other rules: there every colour must have been
    // opened on the map, here only pink.
    const auto stay = [&](PieceView& piece) {
        const size_t length = pieces.size();
        // Only the last tile of a word of four or more can take a colour. When it isn't pink, five
        // letters or more give green and four give blue. The length check also makes sure that
        // pieces[length - 2] exists.
        if (length < 4 || &piece != pieces.back().get()) return;
        const bool isPink = PiecesSpecial::getFrame(int(length)) == PieceModel::Color::pink;
        if (isPink) piece.aSpecialDirection = PiecesSpecial::getDirections(int(length), piece.grid(), pieces[length - 2]->grid());
        piece.turnToSpecial(isPink ? PieceModel::Color::pink : length >= 5 ? PieceModel::Color::green : PieceModel::Color::blue);
    };
    for (size_t i = 0; i < pieces.size(); i++) {
        auto& piece = *pieces[i];
        if (!piece.board) continue;  // something else took it while the word was chosen
        if (piece.isUnderMoss()) {
            piece.ungold();
            stay(piece);
            controller.destroyOverMoss(piece);
        } else if (piece.illusion > 1) {
            piece.backToIlusion();
            stay(piece);
        } else {
            // The tile leaves the board's list now, while its explosion waits for its turn: tile 0
            // goes at once, tile 3 after 0.15 seconds. The delay follows the place in the word, so
            // tiles that stay or are skipped leave a pause and the rhythm holds.
            levelPieces->splice(piece);
            controller.notifyPieceMatch(piece);
            delayedCall(double(i) * NEXT_LETTER, {pieces[i], &PieceView::explode});
        }
    }
    PiecesSpecial::checkBoxes(pieces, *levelPieces);
    if (!LevelWordLength::hasMininumLength(pieces.size())) return;
    controller.notifyWordMatch(int(pieces.size()));
    if (pieces.size() > 4 && model->challengeType == LevelChallengeType::PLAYS)
        MobileLevelCompliment::show({double(StageUtil::STAGE_WIDTH >> 1), double(StageUtil::STAGE_HEIGHT >> 1)}, int(pieces.size()));
}

// How the board fills up again.

Ref<PieceView> LevelView::addPiece(PieceModel made, Cell cell, Point position) {
    const auto piece = make<MobilePieceView>(std::move(made));
    // Position and cell are set before the tile joins levelPieces, so the list doesn't receive one
    // without a place.
    piece->place(position);
    piece->setGrid(cell);
    grid->sprite->addChild(piece->sprite);
    levelPieces->add(piece);
    return piece;
}

void LevelView::leaveSpecial(const std::vector<Ref<PieceView>>& word) {
    if (word.size() < 4) return;
    const int length = int(word.size());
    const Cell last = word.back()->grid(), before = word[word.size() - 2]->grid();
    // The cell is still taken when the last tile stayed, as one under moss does. explodePieces has
    // coloured that one itself, and a second tile must not land on it.
    if (levelPieces->at(last)) return;
    PieceModel special;
    special.letter = word.back()->letter;
    special.color = PiecesSpecial::getFrame(length);
    if (special.color == PieceModel::Color::pink) special.aSpecialDirection = PiecesSpecial::getDirections(length, last, before);
    auto& piece = MobilePieceView::of(*addPiece(special, last, MobilePieceView::getPosition(last)));
    // With four letters the last tile goes off at 0.05 * 3 = 0.15 seconds. This runs about 0.067
    // seconds after the word, so 0.083 are left to wait.
    const double wait = NEXT_LETTER * (length - 1) - FIRST_FALL;  // until the word's last tile has gone
    piece.appear(wait);
}

void LevelView::forceFallPieces() {
    // New gaps start a new round: tiles may use each portal once more, and the count of tries
    // begins again at -1.
    portalsPassed.clear();
    continueFall(-1);
}

void LevelView::continueFall(int counter) {
    // A word that has just gone off may still leave a tile on its last cell. The pass that comes with it does this one's work.
    if (fallsToCome > 0) return;
    // What is on the board falls first, so that the free places counted next are those that only
    // new tiles can fill.
    const bool hasMoved = calculatePiecesRoutes();
    std::vector<int> free;
    for (int x = 0; x < model->col; x++) free.push_back(PieceUtil::getFreeToDropPiecesInCol(*levelPieces, x));
    timeout(100, {this, [this, free, hasMoved, counter] { createNewPieces(free, hasMoved, counter); }});
}

// Lets everything fall that can. Whether there was anything.
bool LevelView::calculatePiecesRoutes() {
    bool found = false;
    for (int x = 0; x < model->col; x++) {
        int moving = 0;
        // From the bottom row up, so a lower tile has moved on before the one above it looks for
        // its way.
        for (int y = model->row - 1; y >= 0; y--) {
            auto* const piece = levelPieces->at({x, y});
            // Boxes, rocks and tiles under moss hold their place. A tile that already has a
            // trajectory is on its way and must not be given another.
            if (!piece || piece->isBox() || piece->isRock() || piece->isUnderMoss() || !piece->currentTrajectory.empty()) continue;
            if (!PieceTrajectoryHelper::getPieceTrajectory(*piece).empty()) {
                // Tiles of a column set off one after another: the lowest that moves at once, the
                // next after 0.05 seconds, the third after 0.1.
                MobilePieceView::of(*piece).refreshPosition(0.05 * moving++);
                found = true;
            }
            manageHolePiece(*piece);
        }
    }
    return found;
}

void LevelView::createNewPieces(const std::vector<int>& free, bool hasMoved, int counter) {
    // A word can go off in the 0.1 seconds between the count of free places and this call, so the
    // check from continueFall is made again.
    if (fallsToCome > 0) return;
    // Letters are drawn for all free places at once. The loop makes at most free[x] tiles in each
    // column, so next stays within the list, though some letters may be left over.
    const auto letters = LevelPieceUtil::getPieceValues(levelPieces.get(), std::accumulate(free.begin(), free.end(), 0));
    size_t next = 0;
    bool hasMadePiece = false, waitsForPortal = false;
    const auto isFull = [&](int x) { return PieceUtil::getPiecesInCol(*levelPieces, x) >= PieceUtil::getValidPieces(*model, x); };
    for (int x = 0; x < model->col; x++) {
        const char portal = PieceUtil::hasTeleportOnCol(*model, x);
        const Cell entry{x, PieceUtil::getInitialRow(*model, x)};
        // free is 0.1 seconds old, so the column and its entry cell are looked at again for each
        // tile. A new tile that can't move off the entry ends the loop, which keeps two tiles from
        // sharing that cell.
        for (int k = 0; k < free[size_t(x)] && !isFull(x) && !levelPieces->at(entry); k++) {
            if (portal) {
                auto* const piece = PieceUtil::findPieceOverTeleportExit(*levelPieces, portal);
                auto* const shown = piece ? &MobilePieceView::of(*piece) : nullptr;
                // The order of the tests matters: the pair is noted only for a tile that stands
                // still and really goes through. One that is missing, still moving or has passed
                // here before makes the board wait instead.
                if (shown && !shown->isMoving() && portalsPassed.emplace(shown, portal).second) {
                    shown->tweenExitBellow(entry);
                } else {
                    waitsForPortal = true;
                }
                continue;
            }
            PieceModel made;
            made.letter = letters[next++];
            // Starts above the board's top edge, in line with its column, and comes into view at
            // the entry cell.
            const auto piece = addPiece(made, entry, {MobilePieceView::getPosition(entry).x, -LevelMaker::SCALE * 50.0 / 47});
            MobilePieceView::of(*piece).comeOutAt(entry);
            LevelMachineUtil::checkPiece(*this, *piece);
            if (canCreateHat && wantsHat(x)) {
                piece->setAsHoleMatch();
                canCreateHat = false;
            }
            // Called for its effect on the tile and not for its result: refreshPosition below
            // needs the trajectory it sets.
            PieceTrajectoryHelper::getPieceTrajectory(*piece);
            // New tiles leave 0.1 seconds apart, after what was on the board has had a start. The
            // third of a column, k = 2, waits 0.7 seconds and sets walkerTime to 1.2.
            const double wait = 0.1 * (5 + k);
            MobilePieceView::of(*piece).refreshPosition(wait, true);
            manageHolePiece(*piece);
            walkerTime = wait + 0.5;
            hasMadePiece = true;
        }
    }
    // Only the first batch after a release may bring a hat; the passes that follow it find this
    // false.
    canCreateHat = false;
    // Looks once more, since cells may have come free during the 0.1 seconds or with the new
    // tiles. The |= always makes the call, even when hasMoved is already true.
    hasMoved |= calculatePiecesRoutes();

    if (hasMoved || hasMadePiece) {
        // Something moved, so the next pass follows at once with the same counter. Only a pass
        // without movement uses up a try.
        lastUpdateCall = true;
        return continueFall(counter);
    }
    // What can't be filled now is tried again; a new try takes the place of the last, so that they never grow in number.
    const auto tryAgain = [&](double seconds, int next) {
        nextFall.cancel();
        nextFall = delayedCall(seconds, {this, [this, next] { continueFall(next); }});
    };
    bool hasGap = false;
    for (int x = 0; x < model->col; x++) hasGap |= !isFull(x);
    // From -1 the counter goes up to 5, so a gap that stays gets six more tries, 0.2 seconds
    // apart, before the board accepts it.
    if (hasGap && counter < 5) {
        lastUpdateCall = true;
        return tryAgain(0.2, counter + 1);
    }
    // Waiting for a portal has no limit: the counter goes back to -1 with each try.
    if (waitsForPortal) return tryAgain(0.1, -1);
    // The flag is taken and cleared in one step, so a board at rest gets three later looks and
    // those don't start three more each. If one of them finds movement, the flag is set again and
    // the looks are repeated.
    if (!std::exchange(lastUpdateCall, false)) return;
    for (const double seconds : {0.2, 0.5, 0.8}) delayedCall(seconds, {this, [this, counter] { continueFall(counter); }});
}

// One hat at a time comes down a column that has an exit, as long as the level asks for more.
bool LevelView::wantsHat(int column) const {
    return model->hasHatGoal() && PieceUtil::hasHatSlotOnCol(*model, column) && PieceUtil::hasHatPieces(*levelPieces) == 0 &&
           PieceUtil::hasLessHoleMatchPiecesThanGoal(*levelPieces) &&
           !model->hasHatGoalCompletedWithThereshold(PieceUtil::getHatsFalling(*levelPieces));
}

void LevelView::manageHolePiece(PieceView& piece) {
    // Worked out anew at each call, so the flag is also cleared when a hat no longer stands over
    // an exit. The exit lies in the cell below: a hat at (3, 6) asks about (3, 7).
    piece.goDownHole = piece.isHat() && PieceUtil::isAtHolePosition(*model, {piece.grid().x, piece.grid().y + 1});
    auto& shown = MobilePieceView::of(piece);
    // A hat that is still moving only gets its flag here; a later call, once it stands still,
    // starts the way out. isAnimatingHat counts it from the flag on.
    if (piece.goDownHole && !shown.isMoving()) shown.manageGoingToHole();
}

void LevelView::manageHolePieces() {
    // The list is copied because a hat that leaves is taken out of levelPieces by
    // manageHolePieceCallback.
    const auto pieces = levelPieces->vPieces();
    for (const auto& piece : pieces) {
        if (piece->isHat()) manageHolePiece(*piece);
    }
}

void LevelView::manageHolePieceCallback(PieceView& hat) {
    levelPieces->splice(hat);
    forceFallPieces();
    // The refill runs 0.1 seconds later and reads this flag then, so the gap that a leaving hat
    // makes brings no new hat.
    canCreateHat = false;
}

bool LevelView::isAnimatingHat() const {
    const auto& pieces = levelPieces->vPieces();
    // A hat on a conveyor may still be carried to an exit, so it counts while the belts move or
    // are about to.
    const bool areConveyorsDue = !grid->sprite->touchable || (walkerWait.isWaiting() && walkerTime > 0);
    return std::any_of(pieces.begin(), pieces.end(), [&](auto& piece) {
        return piece->goDownHole || (areConveyorsDue && piece->isHat() && model->getCell(piece->grid()).walker);
    });
}

Point LevelView::getCenter(Cell cell) const {
    const auto [x, y] = MobilePieceView::getPosition(cell);
    const double half = MobilePieceView::size() / 2;
    // A tile's position is its top left corner, so half its size leads to the middle.
    return grid->sprite->toGlobal({x + half, y + half});
}

bool LevelView::hasPiecesMoving() const {
    const auto& pieces = levelPieces->vPieces();
    return std::any_of(pieces.begin(), pieces.end(), [](auto& piece) { return MobilePieceView::of(*piece).isMoving(); });
}

// The board's turn.

void LevelView::initWalker() {
    // They take the board from the finger, so they let it end the word that it is drawing, or use the power that it aims.
    const bool isInUse = !vPiecesSelected.empty() || PowersController::getInstance().isAiming() || blows > 0;
    // walkerTime == 0 means that no new tile has come since the belts last moved, so the board
    // can't be full again yet. Tiles in motion, a word being drawn, an aimed power or a blow under
    // way hold the belts back too.
    if (walkerTime == 0 || walkerTime > Settings::TIME_STEP || hasPiecesMoving() || isInUse) {
        // The countdown stops at one step and never reaches 0, which would mean that no tile has
        // come. At exactly one step the check above lets the belts go.
        if (walkerTime > 0) walkerTime = std::max(walkerTime - Settings::TIME_STEP, Settings::TIME_STEP);
        walkerWait = delayedCall(Settings::TIME_STEP, {this, &LevelView::initWalker});
        return;
    }
    walkerTime = 0;
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::LOCK));
    // movePieces gives the board back after a second. Until then destroy reads this flag to know
    // that it has to lift the lock itself.
    grid->sprite->touchable = false;
    LevelWalkUtil::movePieces(*this);
}

void LevelView::resetBombs() {
    for (const auto& piece : levelPieces->vPieces()) piece->resetBomb();
}

void LevelView::positePieces() {
    constexpr int MARGIN = 4;  // in the art
    for (const auto& piece : levelPieces->vPieces()) {
        const auto [x, y] = piece->grid();
        const double margin = MARGIN * LevelGlobal::PIECE_SCALE_PCT, tile = LevelGlobal::PIECE_SCALE_NUMBER;
        MobilePieceView::of(*piece).place({x * tile + margin, y * tile + margin});
    }
}

void LevelView::positePiecesZero() {
    for (const auto& piece : levelPieces->vPieces()) MobilePieceView::of(*piece).place({});
}

// The end of a won level.

void LevelView::checkExtra(Callback whenDone) {
    const bool hasEndlessMoves = maxLevel() <= 5 && ABTestController::getInstance().getTestGroup(ABKey::FTUX_2_TO_10) == "B";
    if (model->challengeType == LevelChallengeType::TIME || hasEndlessMoves) {
        delayedCall(1.2, std::move(whenDone));
        return;
    }
    // Read once, because each star lowers challengeCurrentValue while the calls are still running.
    const int left = model->challengeCurrentValue;
    for (int i = 0; i < left; i++) delayedCall(0.1 + 0.15 * i, {this, &LevelView::turnToSpecial});
    // With 3 moves left the stars start at 0.1, 0.25 and 0.4 seconds. The last lands at 0.9 and
    // the tiles go off at 1.05. With none left, this still runs after 0.6 seconds and leads on to
    // whenDone.
    delayedCall(0.6 + 0.15 * left, {this, [this, whenDone] { LevelFinishExplosionUtil::explodeSpecials(*this, whenDone); }});
}

void LevelView::explodeSpecials(Callback whenDone) {
    // A second call returns here and its whenDone is not called.
    if (std::exchange(checkedSpecial, true)) return;
    LevelFinishExplosionUtil::explodeSpecials(*this, {this, [this, whenDone] { checkExtra(whenDone); }});
}

void LevelView::turnToSpecial() {
    const auto& pieces = levelPieces->vPieces();
    auto& random = Random::rules();
    // Draws at random until a tile fits. After 100 misses, or on an empty board, it gives up for
    // now and the call at the end tries again 0.2 seconds later.
    for (int tries = 0; tries < 100 && !pieces.empty(); tries++) {
        const auto piece = pieces[size_t(random.below(int(pieces.size())))];
        auto& isUsed = MobilePieceView::of(*piece).isGonnaBeUsed;
        if (isUsed || !piece->canBecomeSpecial()) continue;
        // Marked at once, since the colour comes only 0.1 seconds later and another star could
        // pick the same tile before that.
        isUsed = true;
        // Beyond level 3 one tile in five turns green. Up to there no number is drawn, so the
        // order of these tests also decides how far Random::rules moves on.
        const auto color = maxLevel() > 3 && random.below(5) == 0 ? PieceModel::Color::green : PieceModel::Color::blue;
        // The value is read when the call runs, so stars that overlap each take off one move.
        delayedCall(0.01, {this, [this] { LevelController::getInstance().setChallengeLeft(model->challengeCurrentValue - 1); }});
        LevelSpecial::show(LevelController::getInstance().data->getChallengeMiddle(), getCenter(piece->grid()), color);
        MobilePieceView::of(*piece).moments.changesKind = Moment::now(LevelSpecial::SECONDS);
        delayedCall(0.1, {piece, [piece = piece.get(), color] { piece->turnToSpecial(color, true); }});
        return;
    }
    delayedCall(0.2, {this, &LevelView::turnToSpecial});
}
