#pragma once
#include "runtime/display/Container.h"

// The base of windows and panels.
class AbstractView : public Owner {
public:
    virtual void show(Container&) {}
    virtual void hide() {}
    virtual void destroy() { end(); }
};
