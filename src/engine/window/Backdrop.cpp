/*
 * Shows a black sheet as large as the stage in the lower layer, fades it in after the delay and
 * fades it out on request.
 */
#include "engine/window/Backdrop.h"

#include "engine/util/GraphicsUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"

Backdrop::Backdrop(double opacity, double delay)
    : delay(delay), image(make<ImageObject>(*GraphicsUtil::getRectangle(0, opacity, StageUtil::STAGE_WIDTH, StageUtil::STAGE_HEIGHT))) {}

void Backdrop::build() {
    image->setTouchable(false);
    image->show(GpuGlobal::CONTAINER);
    image->setAlpha(0);
    tween(image, 0.5).delay(delay).to(Prop::alpha, 1).ease(Ease::quintOut);
}

// The sheet stays in place, unseen, until destroy is called.
void Backdrop::fadeOut() { tween(image, 0.4).to(Prop::alpha, 0).ease(Ease::quintIn); }
