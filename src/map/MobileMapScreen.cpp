#include "map/MobileMapScreen.h"

#include "engine/window/GpuGlobal.h"
#include "engine/window/GpuRoot.h"

void MobileMapScreen::disable() {
    isEnable = false;
    GpuGlobal::CONTAINER->touchable = false;
}

void MobileMapScreen::enable() {
    isEnable = true;
    GpuGlobal::GAME->touchable = GpuGlobal::CONTAINER->touchable = GpuGlobal::FRONT->touchable = true;
}
