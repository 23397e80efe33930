#pragma once
#include "runtime/vector/Clip.h"

// From the start until the map or the first level is to be seen.
class PreloaderView : public Owner {
public:
    explicit PreloaderView(Container& parent) : parent(parent) {}
    void build();

    // One of four steps further, or part of one.
    void updateBar(double amount = 1);
    void destroy();

private:
    void leave();

    Container& parent;
    Ref<Clip> content;
    double current = 0;
};
