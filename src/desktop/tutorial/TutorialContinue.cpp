/*
 * Darkens the whole stage, fades in a recommendation and can hold one foreign button above the
 * dark. The black quad, the text clip and the lifted container are stacked in that order in one
 * layer. The button is only borrowed: it goes back to its former parent before the layer is
 * destroyed.
 */
#include "desktop/tutorial/TutorialContinue.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "runtime/display/Container.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

TutorialContinue::TutorialContinue()
    : content(ClipLibrary::app().create("mcTutorialMobile")), layer(make<Container>()), lifted(make<Container>()) {}

void TutorialContinue::build() {
    const auto black = make<Quad>(Stage::get().area, 0, 0.4);
    black->alpha = 0;
    tween(black, 1).to(Prop::alpha, 1);

    const double width = StageUtil::STAGE_WIDTH, scale = width / 480;
    auto& text = content->text("$text");
    text.setMarkup(LanguageData::localize(LanguageKey::ADDING_MORE_MOVES_TRY));
    content->setScale(scale);
    content->x = (width - content->width()) / 2;
    // The offset grows with the stage's height: at 480 by 640 it is -21, at 480 by 720 about -7.7.
    content->y = (-21 + 80 * (StageUtil::STAGE_HEIGHT / width - 640 / 480.0)) * scale;
    content->alpha = 0;
    tween(content, 1).delay(1).to(Prop::alpha, 1);

    layer->addChild(black);
    layer->addChild(content);
    layer->addChild(lifted);
    GpuGlobal::FRONT->addChild(layer);
}

void TutorialContinue::hightlight(DisplayObject& button) {
    home = refTo(button.parent());
    // The lifted container copies the parent's place and scale on the stage, so the button keeps
    // its own x and y and doesn't jump.
    const Matrix toStage = home->toStage();
    lifted->x = toStage.tx;
    lifted->y = toStage.ty;
    lifted->setScale(toStage.scaleX());
    lifted->addChild(refTo(&button));
}

// The button has to leave before the layer goes. If its old parent has ended, it stays and goes
// with the layer.
void TutorialContinue::destroy() {
    while (!lifted->children().empty() && !home->hasEnded()) home->addChild(Ref<DisplayObject>(lifted->children().front()));
    layer->destroy();
    end();
}
