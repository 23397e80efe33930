#pragma once

class Container;

class ChildrenUtil {
public:
    // Moves all children together so that the first one stands at 0.
    static void setToZero(Container& container, bool refreshX, bool refreshY);
};
