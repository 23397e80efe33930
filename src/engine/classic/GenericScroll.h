#pragma once
#include "runtime/display/Container.h"

// A scroll bar on the classic layer: its thumb, dragged along the track, moves the content up. What the track's height can't show of the
// content is what there is to scroll.
class GenericScroll : public Owner {
public:
    GenericScroll(const Ref<DisplayObject>& track, const Ref<DisplayObject>& thumb, const Ref<DisplayObject>& content);
    void build();

    // Both are optional; each press moves the thumb one step.
    void setButtons(const Ref<DisplayObject>& up, const Ref<DisplayObject>& down);
    void destroy();

private:
    void onThumb(const Touch& touch);
    void onUp(const Touch& touch);
    void onDown(const Touch& touch);
    double way() const { return track->height() - thumb->height(); }  // of the thumb
    void moveThumb(double y);

    Ref<DisplayObject> track, thumb, content, up, down;
    const double contentTop;
    double grip = 0;  // where the finger holds the thumb
};
