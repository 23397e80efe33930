#pragma once
#include "runtime/display/Container.h"

class ClassicButton;
class Clip;

// A button that floats over the map and leads to a side mode. It ends with whatever holds it.
class EventMapButton : public Container {
public:
    void destroy() override;

protected:
    // Shows the clip at the scale of windows: its first frame, and under the mouse its second.
    void show(std::string_view clipName, const Callback& onClick);
    // Below the offer of a pack, and below those that stand there already.
    void addToLeftEdge(Container& map);

    Ref<Clip> content;

private:
    void onHover(const Touch& touch);

    Ref<ClassicButton> button;
};
