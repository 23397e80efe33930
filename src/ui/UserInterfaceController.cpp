/*
 * Slides the bar down to y = 0 or up by its own height, after which it leaves its layer; without a
 * view nothing happens.
 */
#include "ui/UserInterfaceController.h"

#include "engine/window/GpuGlobal.h"

UserInterfaceController& UserInterfaceController::getInstance() {
    static auto* const one = new UserInterfaceController;
    return *one;
}

void UserInterfaceController::show() {
    if (!view) return;
    // A hide still under way would go on to remove the view.
    stopTweens(*view);
    GpuGlobal::FRONT->addChild(view);
    tween(view, 0.6).to(Prop::y, 0).ease(Ease::quintOut);
}

void UserInterfaceController::hide() {
    if (!view) return;
    tween(view, 0.6).to(Prop::y, -view->height()).ease(Ease::quintOut).then({view, &DisplayObject::removeFromParent});
}
