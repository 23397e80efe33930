#pragma once
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/GpuRoot.h"
#include "runtime/display/Stage.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"

// The layers of the game on a stage of this size, without a window, and the art that ships.
inline void screenOf(int width, int height) {
    Files::package = "build/package";
    auto& stage = Stage::get();
    stage.area = {0, 0, double(width), double(height)};
    StageUtil::init(stage);
    if (!GpuGlobal::GAME) stage.gpu->addChild(make<GpuRoot>());
}

inline void drag(Point from, Point to) {
    Stage::get().touch(Touch::began, 0, from);
    Steps::advance(0.05);
    Stage::get().touch(Touch::moved, 0, to);
    Stage::get().touch(Touch::ended, 0, to);
    Steps::advance(0.05);
}
inline void tap(Point point) { drag(point, point); }
