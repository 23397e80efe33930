/*
 * Puts the two layers on the stage tree, front above container, and publishes them and itself as
 * plain pointers in GpuGlobal.
 */
#include "engine/window/GpuRoot.h"

#include "engine/window/GpuGlobal.h"

void GpuRoot::build() {
    alpha = 0.999;
    addChild(container);
    addChild(front);
    GpuGlobal::GAME = this;
    GpuGlobal::CONTAINER = container.get();
    GpuGlobal::FRONT = front.get();
}
