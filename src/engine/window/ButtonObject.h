#pragma once
#include "runtime/display/Button.h"
#include "runtime/time/Calls.h"

// A button drawn from one child of a window's clip.
class ButtonObject : public Owner {
public:
    // The child is drawn at `scale`; the button stands in `parent` at the child's place times `positionScale`, by default the same.
    ButtonObject(const Ref<DisplayObject>& child, double scale, Container& parent, double positionScale);
    ButtonObject(const Ref<DisplayObject>& child, double scale, Container& parent) : ButtonObject(child, scale, parent, scale) {}

    const Ref<Button> button;
    Callback clickCallback;

    // With `useBack` the back key presses it too, a moment later: the press that opened a window doesn't close it.
    void addEvent(Callback callback, bool useBack = false);
    void removeEvent();
    void destroy();

private:
    void onTriggered();
    void onBack();

    const Ref<DisplayObject> child;  // kept for when its look changes
    TimedCall backKey;
};
