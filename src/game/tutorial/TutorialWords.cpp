/*
 * Leads the player through words to draw, one step at a time. create() shows the current step,
 * either the free board or a lit word with lines, bubble and hand, and then listens for touches,
 * which go to the grid together with the step's cells. clear() takes down what create() put up, so
 * that the next step starts afresh.
 */
#include "game/tutorial/TutorialWords.h"

#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/BoardLayer.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/MobileLevelLines.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelQuitView.h"
#include "game/tutorial/TutorialBubble.h"
#include "game/tutorial/TutorialController.h"
#include "game/tutorial/TutorialHand.h"
#include "game/word/WordsController.h"

void TutorialWords::create() {
    const auto& levels = LevelController::getInstance();
    if (bubble || !levels.view || levels.isLevelEnded) return;
    if (LevelQuitView::isOpen) {
        // Asks again every tenth of a second until the quit view closes. The checks above run each
        // time, so a level that ends meanwhile stops the waiting.
        delayedCall(0.1, {this, &TutorialWords::create});
        return;
    }
    if (cells().empty()) {
        showBoard();
    } else if (hasWord()) {
        showWord();
    } else {
        // Leaves at once, so that no touch listener is added for a lesson that has ended.
        return TutorialController::getInstance().destroy();
    }
    GpuGlobal::FRONT->onTouch.add({this, &TutorialWords::onTouch});
}

// A booster's blast may have taken its tiles, and a step without a word would never end.
bool TutorialWords::hasWord() const {
    if (current == 0) return true;
    std::string word;
    for (const auto cell : cells()) {
        // A missing piece adds no letter, so the word comes out shorter than its cells: three
        // cells with one gone give two letters, and the comparison of sizes below fails, even if
        // those two make a word.
        if (const auto* const piece = LevelController::getInstance().view->levelPieces->at(cell)) word += piece->letter;
    }
    return word.size() == cells().size() && WordsController::getInstance().model.isValidWord(word);
}

void TutorialWords::showBoard() {
    const auto& view = *LevelController::getInstance().view;
    // From the first tile to the last: a board of 7 columns and 8 rows is lit from {0, 0} to {6,
    // 7}.
    darken({getArea({0, 0}).with(getArea({view.model->col - 1, view.model->row - 1}))});
    // A fixed text, whichever lesson frees the board. The lesson with text 2 has only steps 0 and
    // 1, so it doesn't use this one itself.
    say(LanguageData::DATA->getTutorial(2, 2));
    bubble->standAbove(view.grid->sprite->bounds());
    isBoardFree = true;
}

void TutorialWords::showWord() {
    std::vector<Rect> lit;
    Rect all;
    for (const auto& cell : cells()) {
        lit.push_back(getArea(cell));
        const auto& [x, y, width, height] = lit.back();
        way.push_back({x + width / 2, y + height / 2});
        all = all.with(lit.back());
    }
    darken(lit);
    const auto& view = *LevelController::getInstance().view;
    lines = make<BoardLayer>(view, &MobileLevelLines::paintLines);
    // The layer hangs in FRONT and not in the grid, so it has to take over the grid's position for
    // the lines to meet the tiles.
    lines->x = view.grid->sprite->x;
    lines->y = view.grid->sprite->y;
    GpuGlobal::FRONT->addChild(lines);
    if (text == 1 && current == 0) GameRequestController::getInstance().syncMetricsTutorialLevel1Step1(true);
    say(LanguageData::DATA->getTutorial(text, current));
    for (const auto& piece : view.levelPieces->vPieces()) {
        // Its whole way to the exit stays in sight.
        if (piece->isHat()) all = all.with(getArea(piece->grid())).with(getArea({piece->grid().x, view.model->row - 1}));
    }
    bubble->standBeside(all, isBelow);
    hand = make<TutorialHand>(way);
}

void TutorialWords::onTouch(const Touch& touch) {
    if (LevelQuitView::isOpen) return;
    const auto& view = LevelController::getInstance().view;
    if (view && isOnDarkness(touch)) view->grid->play(touch, cells());
}

void TutorialWords::clear() {
    GpuGlobal::FRONT->onTouch.remove({this, &TutorialWords::onTouch});
    // A step with the free board has neither lines nor hand.
    if (lines) std::exchange(lines, nullptr)->destroy();
    if (hand) std::exchange(hand, nullptr)->destroy();
    MobileTutorialLevel::clear();
}
