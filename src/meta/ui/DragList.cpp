/*
 * Moves a container of rows behind a fixed mask by finger, and draws the rows in portions over
 * several time steps. The owner states the length itself, since rows still to be drawn can't be
 * measured; the drag limits follow from it.
 */
#include "meta/ui/DragList.h"

#include <algorithm>
#include <cmath>

#include "engine/device/Settings.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"

namespace {
constexpr double LEFT_IN_SIGHT = 336;  // pixels of a list that is dragged to its end
}

DragList::DragList(const Rect& area, double scale) : scale(scale), area(area) {}

void DragList::build() {
    mask->x = std::round(area.x * scale);
    mask->y = std::round(area.y * scale);
    mask->addChild(make<Quad>(Rect{0, 0, area.width * scale, area.height * scale}, 0, 0));  // a finger may come down between rows
    mask->addChild(container);
}

void DragList::addEvents() {
    mask->clipRect = Rect{0, 0, std::round(area.width * scale), std::round(area.height * scale)};
    mask->onTouch.add({this, &DragList::onTouch});
}

void DragList::removeEvents() { mask->onTouch.remove({this, &DragList::onTouch}); }

// An area 400 pixels high with a list of 1000 gives 336 - 1000 = -664. A list of 300 would give
// 36, which is cut to 0, so a short list stays put.
double DragList::getLowestY() const { return std::min(0.0, std::round(std::min(LEFT_IN_SIGHT, area.height * scale) - length)); }

void DragList::setLength(double pixels) {
    length = pixels;
    if (container->y < getLowestY()) tween(container, 0.4).delay(0.2).to(Prop::y, getLowestY()).ease(Ease::quintIn);
}

void DragList::onTouch(const Touch& touch) {
    if (touch.phase == Touch::began) {
        finger = touch.finger;
        // Measured inside the list, so that the finger's place in the mask less the grip is the
        // list's new y. With the list at -100, a finger at 50 grips 150; moved to 30, it takes the
        // list to -120.
        grip = touch.in(*container).y;
        startY = touch.point.y;
        isDragged = false;
    } else if (touch.phase == Touch::moved && touch.finger == finger) {
        isDragged |= std::abs(touch.point.y - startY) > Stage::get().tapSlack();
        // A slide back from setLength would otherwise go on pulling against the finger.
        stopTweens(*container);
        container->y = std::clamp(std::round(touch.in(*mask).y - grip), getLowestY(), 0.0);
    } else if (touch.phase == Touch::ended && touch.finger == finger && isDragged) {
        Stage::get().forgetTaps();
    }
}

void DragList::drawRows(size_t count, size_t perStep, const CallbackWith<size_t>& drawRow) {
    // Rows of an earlier call that are still due are dropped, or they would mix with the new ones.
    nextRows.cancel();
    drawFrom(0, count, perStep, drawRow);
}

// Ten rows at four a step come as 0 to 3, 4 to 7, then 8 and 9. The first portion waits a step as
// well. `perStep` must be above 0, or the calls would never end.
void DragList::drawFrom(size_t first, size_t count, size_t perStep, const CallbackWith<size_t>& drawRow) {
    const auto drawSome = [=, this] {
        for (size_t row = first; row < std::min(first + perStep, count); row++) drawRow(row);
        drawFrom(first + perStep, count, perStep, drawRow);
    };
    if (first < count) nextRows = delayedCall(Settings::TIME_STEP, {this, drawSome});
}

void DragList::destroy() {
    mask->destroy();
    end();
}
