/*
 * Plays the entrance of a lesson's clip: the slide, then the greeting, then a chain of blinks in
 * which each blink books the next.
 */
#include "desktop/tutorial/TutorialAnimationUtil.h"

#include <utility>

#include "engine/util/StageUtil.h"
#include "runtime/core/Random.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"

namespace {
constexpr int GREETING = 2, BLINK = 3;  // Ruzu's frames

void pose(const Ref<Clip>& clip, int frame, double delay) {
    delayedCall(delay, {clip, [clip, frame] { clip->clip("$ruzu.$ruzu").goToAndStop(frame); }});
}

void blink(const Ref<Clip>& clip, double delay) {
    pose(clip, BLINK, delay);
    pose(clip, GREETING, delay + 0.1);
    delayedCall(delay, {clip, [clip] { blink(clip, 1 + 5 * Random::looks().number()); }});
}
}

void TutorialAnimationUtil::start(const Ref<Clip>& clip) {
    constexpr double SLIDE = 0.4;
    // The exchange puts the clip at the right edge and yields its old x as the target, so the
    // caller must place it beforehand.
    tween(clip, SLIDE).to(Prop::x, std::exchange(clip->x, StageUtil::STAGE_WIDTH)).ease(Ease::quintOut);
    pose(clip, GREETING, SLIDE + 0.6);
    blink(clip, SLIDE + 5);
}
