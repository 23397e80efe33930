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

int StageUtil::getCenterX(const Tweenable& object) { return STAGE_WIDTH / 2 - int(object.get(Prop::width)) / 2 + left / 2 - right / 2; }

int StageUtil::getCenterY(const Tweenable& object) { return STAGE_HEIGHT / 2 - int(object.get(Prop::height)) / 2 + top / 2 - bottom / 2; }
