/*
 * Keeps the stage's size and margins, and works out from them where an object's corner goes to
 * centre it. Until init has run, the size is 0.
 */
#include "engine/util/StageUtil.h"

#include "runtime/display/Stage.h"

void StageUtil::init(Stage& stage) {
    STAGE = &stage;
    STAGE_WIDTH = int(stage.area.width);
    STAGE_HEIGHT = int(stage.area.height);
    addBoundary(0);
}

void StageUtil::addBoundary(int newTop, int newBottom, int newLeft, int newRight) {
    top = newTop;
    bottom = newBottom;
    left = newLeft;
    right = newRight;
}

// What was scaled to 1920 pixels may measure 1919.9999.
static int half(double size) { return int(size + 1e-6) / 2; }

// On a stage 1920 wide, with a left margin of 40, an object 100 wide goes to 960 - 50 + 20 = 930.
int StageUtil::getCenterX(const Tweenable& object) { return STAGE_WIDTH / 2 - half(object.get(Prop::width)) + left / 2 - right / 2; }

int StageUtil::getCenterY(const Tweenable& object) { return STAGE_HEIGHT / 2 - half(object.get(Prop::height)) + top / 2 - bottom / 2; }
