#pragma once
#include "runtime/display/Container.h"

// A live clip of the classic layer as a button. All its children are optional: `$down` is its pressed look, `$over` its look under a
// mouse, `$text` its caption.
class ClassicButton : public Owner {
public:
    ClassicButton(const Ref<Container>& content, Callback clickHandler, Callback overHandler = {}, bool useBack = false);
    void build() { addEvents(); }

    Ref<Container> content;
    bool useOver = true;

    void addEvents();
    void removeEvents();
    void destroy();

private:
    void onTouch(const Touch& touch);
    void press();
    void release(Point point);
    void hover(bool isOver);
    void click();
    void showLook(const char* name, bool visible);
    void rest();

    Callback clickHandler, overHandler;
    const bool useBack;
    int finger = 0;  // that presses it; the last to come down leads

    // While nobody presses it.
    Container* parent = nullptr;
    double x = 0, y = 0, scale = 1;
    Rect area;  // in its parent
};
