#pragma once
#include "runtime/vector/Clip.h"

// A clip of two frames: ticked and not ticked.
class CheckBox : public Owner {
public:
    // With `useParent` the row around the clip answers as well.
    explicit CheckBox(const Ref<Clip>& clip, Callback clickCallback = {}, bool useParent = false);
    void build();

    bool enabled = true;

    void onClick();
    void destroy();

private:
    void onTouch(const Touch& touch);

    Ref<Clip> clip;
    Callback clickCallback;
    const bool useParent;
    Ref<DisplayObject> listening;
};
