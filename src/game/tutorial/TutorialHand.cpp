/*
 * Moves a picture of a hand along the given points in an endless loop. build() is one round and
 * calls itself again at its end.
 */
#include "game/tutorial/TutorialHand.h"

#include "engine/picture/ImageUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/piece/MobilePieceView.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

TutorialHand::TutorialHand(std::vector<Point> middles)
    : way(std::move(middles)),
      picture(ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcTutorialMouse"), StageUtil::STAGE_WIDTH / 480.0)) {
    // Touches must reach the tiles beneath it.
    picture->touchable = false;
    // Its fingertip lies low on the left, so that the letter can be read.
    for (auto& [x, y] : way) {
        x -= 0.4 * MobilePieceView::size();
        y += 0.1 * MobilePieceView::size();
    }
}

void TutorialHand::build() {
    constexpr double STEP = 0.4;  // seconds
    GpuGlobal::FRONT->addChild(picture);
    // The way needs at least one point.
    picture->x = way.front().x;
    picture->y = way.front().y;
    picture->alpha = 0;
    tween(picture, STEP).to(Prop::alpha, 1);
    double time = 0;
    // Each leg waits for the one before. With three tiles they start at 0.4, 0.8 and 1.2 seconds,
    // the first being a rest on the first tile; fading starts at 2.0 and the next round at 2.8.
    for (const auto& [x, y] : way) tween(picture, STEP).delay(time += STEP).to(Prop::x, x).to(Prop::y, y).ease(Ease::linear);
    tween(picture, STEP).delay(time + 2 * STEP).to(Prop::alpha, 0).then({this, [this] {
                                                                             delayedCall(STEP, {this, &TutorialHand::build});
                                                                         }});
}

void TutorialHand::destroy() {
    picture->destroy();
    end();
}
