/*
 * Makes and takes down the backdrop that windows share, and handles the close button of those that
 * have one.
 */
#include "engine/screen/BasicWindow.h"

#include "engine/util/GraphicsUtil.h"
#include "engine/util/StageUtil.h"
#include "runtime/vector/Clip.h"

BasicWindow::BasicWindow(Container* parent) {
    if (parent) black = GraphicsUtil::getRectangle(0x000000, 0.6, StageUtil::STAGE_WIDTH, StageUtil::STAGE_HEIGHT);
}

void BasicWindow::destroy() {
    // The member is emptied before the backdrop is destroyed, so a second destroy() finds none.
    if (const auto backdrop = std::exchange(black, nullptr)) backdrop->destroy();
    end();
}

CloseWindow::CloseWindow(Container* parent, Ref<Clip> button) : BasicWindow(parent), close(std::move(button)) {
    if (close) close->goToAndStop(1);
}

void CloseWindow::hide() {
    BasicWindow::hide();
    removeEvents();
}

void CloseWindow::destroy() {
    // The button is only let go here; its listeners went in hide().
    BasicWindow::destroy();
    close = nullptr;
}
