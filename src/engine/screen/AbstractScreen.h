#pragma once
#include <string>

#include "runtime/display/Container.h"

// What a main screen shows. It is constructed once, without make(); each time it comes it is built and shown, and destroy() takes it
// down when it has left.
class AbstractScreen : public Owner {
public:
    explicit AbstractScreen(std::string_view id) : id(id) {}

    const std::string id;

    virtual void build() {}
    // Both report when they are done: transitionInComplete() and transitionOutComplete().
    virtual void show(Container& parent) = 0;
    virtual void hide() = 0;
    virtual void destroy() {}

protected:
    void transitionInComplete();
    void transitionOutComplete();
};
