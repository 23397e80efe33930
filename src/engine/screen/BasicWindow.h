#pragma once
#include "runtime/display/Quad.h"

class Clip;

// A window with a backdrop that darkens everything, for whoever puts it somewhere; none without a parent.
class BasicWindow : public Owner {
public:
    explicit BasicWindow(Container* parent = nullptr);

    Ref<Quad> black;

    virtual void hide() {}
    virtual void destroy();
};

// One that its close button ends. It listens from build() to hide().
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
