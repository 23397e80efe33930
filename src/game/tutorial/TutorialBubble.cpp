/*
 * Draws a speech bubble with its mascot and moves it in front of the stage. The constructor writes
 * and measures the text, so the container has its size before it is placed. build() then governs
 * only x, the slide from the right, while standBeside() and standAbove() set the scale and y. The
 * blinking keeps itself going: each blink plans the next.
 */
#include "game/tutorial/TutorialBubble.h"

#include "engine/picture/GpuClipUtil.h"
#include "engine/picture/ImageUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelView.h"
#include "game/level/display/LevelDisplay.h"
#include "game/level/flow/LevelController.h"
#include "runtime/core/Random.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr size_t GREETING = 1, BLINK = 2;  // of his pictures; he comes in with the first
constexpr double SMALLEST = 0.75;          // of its size, for the text to be read at ease

double getCountersEnd() {
    const Rect strip = LevelController::getInstance().data->sprite->bounds();
    return strip.y + strip.height;
}

}

TutorialBubble::TutorialBubble(const std::string& text, int pose) {
    const double scale = StageUtil::STAGE_WIDTH / 480.0 * 1.1;
    const auto art = ClipLibrary::app().create("mcTutorialMobile");
    auto& words = art->text("$text");
    words.setMarkup(text);
    words.setAutoSize(ClipText::center);
    // Short lines are written larger.
    constexpr double SIZE = 15.5, LEAST = 14.5, LARGEST = 18.5, LINE = 230, MIDDLE = 74;
    // A text 230 wide gets size 15.5, one of 200 gets about 17.8, and one of 100 stops at 18.5.
    // The floor of 1 keeps an empty text from dividing by zero.
    words.setSize(std::clamp(SIZE * LINE / std::max(words.textWidth(), 1.0), LEAST, LARGEST));
    // The height is read after the size is set, since it depends on it.
    words.y = MIDDLE - words.height() / 2;
    speechMiddle = (words.x + words.width() / 2) * scale;

    auto& mascot = art->clip("$ruzu");
    mascot.goToAndStop(pose);
    ruzu = GpuClipUtil::getGPUMC(mascot.clip("$ruzu"), scale, 30);
    ruzu->x = 2;
    ruzu->y = 3;
    // Hidden only after his moving clip has been taken from it, and before the art becomes a still
    // image; otherwise he would be seen twice.
    mascot.visible = false;
    container->addChild(ImageUtil::getImageAndAplyScaleToDisplay(*art, scale));
    container->addChild(ruzu);
    // With the pivot in the middle, x means the centre of the bubble, and scaling in fit() keeps
    // it centred.
    container->pivotX = int(container->width()) / 2;
}

void TutorialBubble::build() {
    GpuGlobal::FRONT->addChild(container);
    container->x = StageUtil::STAGE_WIDTH + container->pivotX;
    tween(container, 0.4).to(Prop::x, StageUtil::STAGE_WIDTH / 2).ease(Ease::quintOut);
    delayedCall(1, {this, [this] { ruzu->showFrame(GREETING); }});
    delayedCall(5.4, {this, &TutorialBubble::blink});
}

// It shrinks and never enlarges. A bubble 400 tall gets 0.75 in a room of 300, and still 0.75 in
// one of 200, where it overlaps rather than become unreadable.
void TutorialBubble::fit(double room) { container->setScale(std::clamp(room / container->height(), SMALLEST, 1.0)); }

void TutorialBubble::standBeside(const Rect& area, bool isBelow) {
    const double end = area.y + area.height, above = area.y - getCountersEnd(), below = StageUtil::STAGE_HEIGHT - end;
    // The wish yields only when its side has less than nine tenths of the height, and then the
    // larger side wins. A bubble 200 tall that should stand above with 170 free goes below if
    // there is more than 170 there.
    if ((isBelow ? below : above) < 0.9 * container->height()) isBelow = below > above;
    const double room = isBelow ? below : above;
    fit(room);
    // The gap is whatever room is left, at most half a tile, and zero when the bubble fills the
    // room.
    const double gap = std::clamp(room - container->height(), 0.0, LevelMaker::SCALE / 2.0);
    container->y = std::round(isBelow ? end + gap : area.y - gap - container->height());
}

void TutorialBubble::standAbove(const Rect& board) {
    fit(board.y - getCountersEnd());
    container->y = std::round(board.y - container->height());
}

void TutorialBubble::blink() {
    ruzu->showFrame(BLINK);
    delayedCall(0.1, {this, [this] { ruzu->showFrame(GREETING); }});
    delayedCall(1 + 5 * Random::looks().number(), {this, &TutorialBubble::blink});
}

void TutorialBubble::destroy() {
    container->destroy();
    end();
}
