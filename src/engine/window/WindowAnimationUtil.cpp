/*
 * Slides content in and out horizontally with elastic tweens, and starts the matching sound by a
 * delayed call of its own. Both functions do nothing for null content.
 */
#include "engine/window/WindowAnimationUtil.h"

#include "engine/sound/SoundController.h"
#include "runtime/display/Worker.h"
#include "runtime/time/Calls.h"

namespace {

void playLater(const Ref<DisplayObject>& content, double seconds, const char* sound) {
    delayedCall(seconds, {content, [sound] { SoundController::getInstance().playSoundFX(sound); }});
}

}

void WindowAnimationUtil::show(const Ref<DisplayObject>& content, double delay, const Callback& onComplete, const Callback& onUpdate,
                               bool hasSound) {
    if (!content) return;
    // Read before x is overwritten, since it is the target of the slide: content 300 wide that
    // stands at 90 jumps to -300 and comes back to 90.
    const double place = content->x;
    content->x = -content->width();
    tween(content, 0.5).delay(delay).when(Worker::catchUp()).to(Prop::x, place).ease(Ease::elasticOut).each(onUpdate).then(onComplete);
    if (hasSound) playLater(content, delay, "sWindowShow");
}

void WindowAnimationUtil::hide(const Ref<DisplayObject>& content, const Callback& onComplete, bool hasSound) {
    if (!content) return;
    tween(content, 0.4).to(Prop::x, -content->width()).ease(Ease::elasticIn).then(onComplete);
    // Half of the 0.4 seconds that the slide takes.
    if (hasSound) playLater(content, 0.2, "sWindowHide");
}
