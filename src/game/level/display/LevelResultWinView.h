#pragma once
#include "runtime/core/Callback.h"

class Clip;

// The banner over a won level. What follows begins when it has gone.
class LevelResultWinView : public Owner {
public:
    explicit LevelResultWinView(Callback callback);
    void build();

private:
    void celebrate();
    void leave();
    void destroy();

    const Ref<Clip> content;
    const Callback callback;
};
