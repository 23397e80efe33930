#pragma once
#include <map>

#include "runtime/display/Container.h"

class ClipText;

// A drawing made in an SVG editor, alive: its named children can be hidden, moved, and given other words at any time, and it may have
// frames of which one shows. On the classic layer it is shown as it is; windows are drawn from it into pictures.
//
// A clip's children are what lies directly in it and, in their place, what lies in the frame that shows.
class Clip : public Container {
public:
    // The clip or text inside, also further down: child("$play.$text"). One that is missing is an empty part, outside the tree, and a
    // line in the log, so that a window with a fault in its art still opens.
    Clip& clip(std::string_view path);
    ClipText& text(std::string_view path);
    bool hasChild(std::string_view path) const;

    // Frames count from 1 and may have names; a clip without frames has one.
    int totalFrames() const;
    int currentFrame() const;
    void goToAndStop(int frame);
    void goToAndStop(std::string_view label);
    // Lets the frames run in a circle while it is on the stage.
    void play(double framesPerSecond = 24);
    void stop();
};
