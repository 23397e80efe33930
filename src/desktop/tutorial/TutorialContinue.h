#pragma once
#include "runtime/core/Owner.h"

class Clip;
class Container;
class DisplayObject;

// Lies over the offer to go on after a loss: Ruzu recommends it.
class TutorialContinue : public Owner {
public:
    TutorialContinue();
    void build();
    void destroy();

    // Lifts the offer's button above the darkness, until that goes.
    void hightlight(DisplayObject& button);

    const Ref<Clip> content;

private:
    const Ref<Container> layer, lifted;
    Ref<Container> home;  // of the button
};
