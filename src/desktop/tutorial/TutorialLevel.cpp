/*
 * Runs scripted lessons on top of a live level, one step at a time. For each step create() darkens
 * all but the lit areas, puts a layer with the lines, the mascot and perhaps a hand in front, and
 * sends touches on the darkness to the grid with the step's cells. clear() takes that down again
 * and must come before the next create(), which does nothing while a layer exists. The current
 * step picks the cells, the text and the mascot's frame.
 */
#include "desktop/tutorial/TutorialLevel.h"

#include <algorithm>
#include <utility>

#include "base/config/ABTestController.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/net/GameRequestController.h"
#include "desktop/PageLayout.h"
#include "desktop/tutorial/TutorialAnimationUtil.h"
#include "engine/classic/ClassicButton.h"
#include "engine/log/AnalyticsController.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/WindowScale.h"
#include "game/level/board/BoardLayer.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/MobileLevelLines.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "game/level/display/LevelDisplay.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelQuitView.h"
#include "runtime/core/Text.h"
#include "runtime/display/Container.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {
// Lessons keep a reference into this table, so it has to outlive them. Lesson 1, for example, has
// three words and then an empty step that gives the board free, and the hand shows for the three
// words only. The count of steps with a hand must not reach an empty step, because the hand starts
// at the first cell.
const std::vector<TutorialLevel::Script> SCRIPTS = {
    {1, {{{2, 2}, {3, 2}, {4, 2}}, {{4, 2}, {4, 3}, {4, 4}}, {{5, 4}, {4, 4}, {3, 4}}, {}}, 3},
    {2, {{{2, 2}, {3, 3}, {4, 4}, {5, 3}}, {{5, 5}, {6, 4}, {5, 3}}}, 1},
    {4, {{{3, 2}, {3, 3}, {4, 3}, {5, 4}, {4, 5}}, {{3, 6}, {4, 5}, {3, 4}}}, 2},
    {10, {{{2, 4}, {3, 4}, {4, 4}}}},
    {21, {{{1, 5}, {2, 4}, {3, 5}}}, 1, true},
    {41, {{{4, 2}, {3, 3}, {3, 4}}}, 1, true},
    {201, std::vector<std::vector<Cell>>(1)},
};

// Valid only while the level has a view; create() checks that before its first use.
const LevelView& board() { return *LevelController::getInstance().view; }
}

Ref<TutorialLevel> TutorialLevel::getByNumber(int number) {
    const auto script = std::ranges::find(SCRIPTS, number, &Script::number);
    return script == SCRIPTS.end() ? nullptr : make<TutorialLevel>(*script);
}

TutorialLevel::TutorialLevel(const Script& script)
    : script(script), hasVideo(script.number == 1 && ABTestController::getInstance().getTestGroup(ABKey::FTUX_1) == "G") {}

// Steps count from 0: in lesson 1 step 3 is the free one, in lesson 2 a current of 2 lies past
// both words.
bool TutorialLevel::allowsHint() const { return (script.number == 1 && current >= 3) || (script.number == 2 && current >= 2); }

void TutorialLevel::create() {
    const auto& levels = LevelController::getInstance();
    // Also keeps a step from being laid over one that still shows, or over a level that has ended.
    if (layer || !levels.view || levels.isLevelEnded) return;
    darken(getLit(), 0.8);
    board().levelWord->lift(script.number != 1 || current > 0);
    if (script.number == 41) board().grid->refreshHoleIndex();
    layer = make<Container>();
    GpuGlobal::FRONT->addChild(layer);
    GpuGlobal::FRONT->onTouch.add({this, &TutorialLevel::onTouch});
    const auto lines = make<BoardLayer>(board(), &MobileLevelLines::paintLines);
    // The lines are painted in the grid's own coordinates, so their layer takes the grid's place.
    lines->x = board().grid->sprite->x;
    lines->y = board().grid->sprite->y;
    layer->addChild(lines);
    if (script.number == 1 && current == 0) GameRequestController::getInstance().syncMetricsTutorialLevel1Step1(true);

    isBoardFree = cells().empty();
    for (const auto cell : cells()) way.push_back(board().getCenter(cell));
    createRuzu();
    if (current < script.stepsWithHand) animateHand();
}

// What the darkness leaves out.
std::vector<Rect> TutorialLevel::getLit() const {
    std::vector<Rect> lit;
    // A step without a word lights the whole grid.
    if (cells().empty()) lit.push_back(board().grid->sprite->bounds());
    if (script.number == 10) lit.push_back(LevelController::getInstance().data->sprite->bounds());  // with the owl's bar
    for (const auto cell : cells()) lit.push_back(getArea(cell));
    // Boxes and hats are lit wherever they lie on the board, whether or not the word passes
    // through them.
    for (const auto& piece : board().levelPieces->vPieces()) {
        if ((script.number == 21 && piece->isBox()) || (script.number == 41 && piece->isHat())) lit.push_back(getArea(piece->grid()));
    }
    return lit;
}

void TutorialLevel::createRuzu() {
    const bool isFreePlay = script.number == 1 && cells().empty();
    mascot = PageLayout::add(*layer, hasVideo ? "mcTutorialVideo" : "mcTutorial");
    // The free step of lesson 1 borrows its text from lesson 2.
    mascot->text("$text").setMarkup(isFreePlay ? LanguageData::DATA->getTutorial(2, 2)
                                               : LanguageData::DATA->getTutorial(script.number, current));
    // Frames count from 1, steps from 0.
    mascot->clip("$ruzu").goToAndStop(current + 1);
    mascot->setScale(getWindowScale());
    // With the video the mascot holds the play button, so it must take touches; otherwise they
    // pass through it.
    mascot->touchable = hasVideo;
    const Rect area = board().grid->sprite->bounds();
    mascot->x = area.x + (area.width - mascot->width()) / 2;
    mascot->y = getRuzuY();
    // Comes after x is set, since the slide ends where the clip stands now.
    TutorialAnimationUtil::start(mascot);
    if (!hasVideo) return;
    mascot->child("$play").visible = false;
    // By then the slide of 0.4 seconds is over, which matters because the arrow measures the
    // button just once.
    delayedCall(2, {mascot, [this] { createOkButton(); }});
}

// Puts the mascot near the word without covering it. Rows grow downwards, so the highest cell has
// the smallest y. Lesson 2 starts with rows 2 to 4 and gets him above row 2; lesson 21 asks for
// below, which is one tile and a tenth under the top of its lowest row. A word that touches row 0
// or 1 would also put him below.
double TutorialLevel::getRuzuY() const {
    if (cells().empty()) return StageUtil::STAGE_HEIGHT - 1.2 * mascot->height();
    const auto [highest, lowest] = std::ranges::minmax(cells(), {}, &Cell::y);
    const double tile = MobilePieceView::size(), gap = tile / 10;
    if (script.number == 41) return getArea(lowest).y + 2 * tile;  // below the arrows of the hats' exits
    return script.isBelow || highest.y <= 1 ? getArea(lowest).y + tile + gap : getArea(highest).y - gap - mascot->height();
}

void TutorialLevel::createOkButton() {
    const auto play = refTo(&mascot->clip("$play"));
    play->text("$text").setText(LanguageData::localize(LanguageKey::PLAY));
    play->visible = true;
    play->alpha = 0;
    tween(play, 0.4).to(Prop::alpha, 1);
    okButton = make<ClassicButton>(play, Callback(this, &TutorialLevel::reset));
    arrow.emplace(*play, false);
}

// Draws the word once with the hand, then books itself again. For three cells the hand fades in
// until 0.4 s and presses, moves until 1.6, lifts at 2.0, fades from 2.2 to 2.6, and the next
// round starts at 3.6.
void TutorialLevel::animateHand() {
    constexpr double STEP = 0.4;  // seconds
    constexpr int LIFTED = 1, PRESSED = 2;
    const auto pointOf = [](Cell cell) {
        const Rect tile = getArea(cell);
        return Point{tile.x + 0.1 * tile.width, tile.y + 0.6 * tile.height};
    };
    hand = PageLayout::add(*layer, "mcTutorialHand", pointOf(cells().front()));
    PageLayout::add(*hand, "mcTutorialMouse");
    hand->setScale(getWindowScale());
    hand->touchable = false;
    hand->alpha = 0;
    tween(hand, STEP).to(Prop::alpha, 1).then({hand, [this] { hand->goToAndStop(PRESSED); }});
    double time = 0;
    for (const auto cell : cells()) {
        time += STEP;
        // The first move goes to the cell where the hand already is, so it rests there pressed for
        // one step.
        tween(hand, STEP).delay(time).to(Prop::x, pointOf(cell).x).to(Prop::y, pointOf(cell).y).ease(Ease::linear);
    }
    delayedCall(time + 0.8, {hand, [this] { hand->goToAndStop(LIFTED); }});
    tween(hand, STEP).delay(time + 1).to(Prop::alpha, 0).then({hand, &Clip::destroy});
    // Bound to the layer and not to the hand, which is destroyed a second earlier; the rounds end
    // with the step.
    delayedCall(time + 1 + STEP + 1, {layer, [this] { animateHand(); }});
}

// The open quit dialog keeps its touches from also drawing on the board.
void TutorialLevel::onTouch(const Touch& touch) {
    if (!LevelQuitView::isOpen && isOnDarkness(touch)) board().grid->play(touch, cells());
}

void TutorialLevel::clear() {
    if (!layer) return;
    if (script.number == 2) AnalyticsController::getInstance().trackEvent("tutorial", "level2", Text::join("Etapa : ", current));
    GpuGlobal::FRONT->onTouch.remove({this, &TutorialLevel::onTouch});
    board().levelWord->lift(false);
    // The button still has to unhook from its clip, so it goes before the layer that holds the
    // clip. The arrow lies on the stage's classic layer and needs its own removal.
    if (okButton) okButton->destroy();
    if (arrow) arrow->destroy();
    // The member is emptied before the layer is destroyed, so a clear() called meanwhile returns
    // at once.
    std::exchange(layer, nullptr)->destroy();
    mascot = nullptr;
    hand = nullptr;
    MobileTutorialLevel::clear();
}
