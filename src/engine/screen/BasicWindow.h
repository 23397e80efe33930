#pragma once
#include "runtime/display/Quad.h"

class Clip;

// A window with a dark backdrop, `black`, which its owner puts on the stage. Without a parent there is no backdrop.
class BasicWindow : public Owner {
public:
    explicit BasicWindow(Container* parent = nullptr);

    Ref<Quad> black;

    virtual void hide() {}
    virtual void destroy();
};

// A window with a close button. It has listeners from build() to hide().
class CloseWindow : public BasicWindow {
public:
    CloseWindow(Container* parent, Ref<Clip> close);
    void build() { addEvents(); }

    Ref<Clip> close;

    virtual void addEvents() {}
    virtual void removeEvents() {}
    void hide() override;
    void destroy() override;
};
