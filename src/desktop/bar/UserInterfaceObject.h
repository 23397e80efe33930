#pragma once
#include "runtime/core/Callback.h"
#include "runtime/time/Tween.h"

class ClassicButton;
class Clip;

// A clip of the bar that answers a click.
class UserInterfaceObject : public Tweenable {
public:
    UserInterfaceObject(Clip& clip, Callback onClick);
    void build() { createButton(); }
    virtual void destroy();

    void createButton();  // in place of the one that it has
    void removeButton();

    const Ref<Clip> content;

protected:
    Callback onClick;

private:
    // Only a counter has something to move.
    double get(Prop) const override { return 0; }
    void set(Prop, double) override {}

    Ref<ClassicButton> button;
};
