#pragma once
#include "runtime/display/Container.h"

class Clip;

// The way to the challenge of the day's words, at the left edge of the map. The map itself doesn't make one; it goes with its parent.
class VirividChallengeButton : public Owner {
public:
    explicit VirividChallengeButton(Container& parent);
    void build();
    void destroy();

    const Ref<Clip> content;

private:
    void onTouch(const Touch& touch);
};
