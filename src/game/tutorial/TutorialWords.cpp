#include "game/tutorial/TutorialWords.h"

#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "game/tutorial/TutorialBubble.h"
#include "game/tutorial/TutorialHand.h"
#include "language/LanguageData.h"
#include "net/GameRequestController.h"

void TutorialWords::create() {
    const auto& levels = LevelController::getInstance();
    if (bubble || !levels.view || levels.isLevelEnded) return;
    if (words[size_t(current)].empty()) {
        showBoard();
    } else {
        showWord();
    }
    GpuGlobal::FRONT->onTouch.add({this, &TutorialWords::onTouch});
}

void TutorialWords::showBoard() {
    const auto& board = *LevelController::getInstance().view->grid->sprite;
    darken({board.bounds()});
    say(LanguageData::DATA->getTutorial(2, 2));
    bubble->container->y = board.y - bubble->container->height();
    isBoardFree = true;
}

void TutorialWords::showWord() {
    std::vector<Rect> lit;
    Rect all;
    for (const auto& cell : words[size_t(current)]) {
        lit.push_back(getArea(cell));
        const auto& [x, y, width, height] = lit.back();
        way.push_back({x + width / 2, y + height / 2});
        all = all.with(lit.back());
    }
    darken(lit);
    if (text == 1 && current == 0) GameRequestController::getInstance().syncMetricsTutorialLevel1Step1(true);
    say(LanguageData::DATA->getTutorial(text, current));
    bubble->container->y = isBelow ? all.y + all.height : all.y - bubble->container->height() - LevelMaker::SCALE / 2;
    hand = make<TutorialHand>(way);
}

void TutorialWords::onTouch(const Touch& touch) {
    if (const auto& view = LevelController::getInstance().view) view->grid->play(touch, words[size_t(current)]);
}

void TutorialWords::clear() {
    GpuGlobal::FRONT->onTouch.remove({this, &TutorialWords::onTouch});
    if (hand) std::exchange(hand, nullptr)->destroy();
    MobileTutorialLevel::clear();
}
