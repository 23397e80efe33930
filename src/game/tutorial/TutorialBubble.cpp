#include "game/tutorial/TutorialBubble.h"

#include "engine/picture/GpuClipUtil.h"
#include "engine/picture/ImageUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "runtime/core/Random.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr size_t GREETING = 1, BLINK = 2;  // of his pictures; he comes in with the first

}

TutorialBubble::TutorialBubble(const std::string& text, int pose) {
    const double scale = StageUtil::STAGE_WIDTH / 480.0 * 1.1;
    const auto art = ClipLibrary::app().create("mcTutorialMobile");
    auto& words = art->text("$text");
    words.setMarkup(text);
    words.setAutoSize(ClipText::center);
    constexpr double MIDDLE = 74;
    words.y = MIDDLE - words.height() / 2;

    auto& mascot = art->clip("$ruzu");
    mascot.goToAndStop(pose);
    ruzu = GpuClipUtil::getGPUMC(mascot.clip("$ruzu"), scale, 30);
    ruzu->x = 2;
    ruzu->y = 3;
    mascot.visible = false;
    container->addChild(ImageUtil::getImageAndAplyScaleToDisplay(*art, scale));
    container->addChild(ruzu);
}

void TutorialBubble::build() {
    GpuGlobal::FRONT->addChild(container);
    const int place = StageUtil::getCenterX(*container);
    container->x = StageUtil::STAGE_WIDTH;
    tween(container, 0.4).to(Prop::x, place).ease(Ease::quintOut);
    delayedCall(1, {this, [this] { ruzu->showFrame(GREETING); }});
    delayedCall(5.4, {this, &TutorialBubble::blink});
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
