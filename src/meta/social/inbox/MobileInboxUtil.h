#pragma once
#include <cmath>

#include "meta/ui/DragList.h"

// The list in the inbox: one row below the other.
class MobileInboxUtil : public DragList {
public:
    explicit MobileInboxUtil(double scale) : DragList({55, 112, 370, 354}, scale) {}

    double getRowY(size_t row) const { return std::round(96 * double(row) * scale); }  // in pixels
};
