#pragma once
#include "runtime/vector/Clip.h"

// Between the screens: a tip, until the next one is to be seen. It takes all touches, and lets the back key rest.
class GameLoaderView : public Owner {
public:
    static inline bool isOn = false;  // one that was opened from the map is up: the map needn't move below it

    explicit GameLoaderView(Container& parent) : parent(parent) {}
    void build();
    void destroy();

private:
    void leave();

    Container& parent;
    Ref<Clip> content;
};
