#pragma once
#include "runtime/display/Container.h"

class MovieClip;

// Ruzu in a speech bubble. It slides in from the right; he waves, and blinks now and then.
class TutorialBubble : public Owner {
public:
    TutorialBubble(const std::string& text, int pose);
    void build();
    void destroy();

    // Between the level's counters and the bottom of the screen, above the area that it speaks of or below it: where there is room,
    // at best on the side that is asked for, and half a tile away.
    void standBeside(const Rect& area, bool isBelow);
    void standAbove(const Rect& board);  // and below the counters

    const Ref<Container> container = make<Container>();
    double speechMiddle = 0;  // across the container; Ruzu stands to its left

private:
    void blink();
    void fit(double room);

    Ref<MovieClip> ruzu;
};
