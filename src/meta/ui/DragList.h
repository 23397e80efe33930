#pragma once
#include "runtime/display/Container.h"
#include "runtime/time/Calls.h"

// A list in a window, which a finger drags up and down behind a rectangle.
class DragList : public Owner {
public:
    // `area` is in the units of a window that is drawn at `scale`.
    DragList(const Rect& area, double scale);
    void build();
    void destroy();

    const Ref<Container> mask = make<Container>();       // goes into the window
    const Ref<Container> container = make<Container>();  // holds the rows; at rest its y is 0
    const double scale;

    // Cuts the list off at its area, and lets fingers move it.
    void addEvents();
    void removeEvents();

    // How long the list is, in pixels, whether its rows are drawn yet or not. One that has shrunk slides back into sight.
    void setLength(double pixels);

    // Calls `drawRow` with 0 to count - 1, so many in each step that no frame is late.
    void drawRows(size_t count, size_t perStep, const CallbackWith<size_t>& drawRow);

    // The finger that lies on the list, or has just left it, has moved it: that was no tap on a row's button.
    bool isDragged = false;

private:
    void onTouch(const Touch& touch);
    void drawFrom(size_t first, size_t count, size_t perStep, const CallbackWith<size_t>& drawRow);
    double getLowestY() const;

    const Rect area;
    double length = 0;
    int finger = 0;     // the last to come down leads
    double grip = 0;    // where it holds the list
    double startY = 0;  // where it came down on the stage
    TimedCall nextRows;
};
