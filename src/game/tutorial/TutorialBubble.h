#pragma once
#include "runtime/display/Container.h"

class MovieClip;

// Ruzu in a speech bubble. It slides in from the right; he waves, and blinks now and then.
class TutorialBubble : public Owner {
public:
    TutorialBubble(const std::string& text, int pose);
    void build();
    void destroy();

    const Ref<Container> container = make<Container>();  // its owner sets the height

private:
    void blink();

    Ref<MovieClip> ruzu;
};
