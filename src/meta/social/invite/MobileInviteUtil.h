#pragma once
#include "meta/ui/DragList.h"

// The list in the invitation window: cells in two columns.
class MobileInviteUtil : public DragList {
public:
    explicit MobileInviteUtil(double scale) : DragList({55, 80, 370, 386}, scale) {}  // a seventh row looks in: there is more

    static constexpr size_t CELLS_IN_SIGHT = 12;
    static constexpr double ROW_STEP = 60;

    static Point getCellPlace(size_t index) { return {193.0 * double(index % 2), 4 + ROW_STEP * double(index / 2)}; }  // in units
};
