#pragma once
#include <vector>

#include "runtime/core/Owner.h"
#include "runtime/display/Geometry.h"

class ClassicButton;
class Clip;
class Container;
struct Touch;

// The language picker for the mouse: a button with the name of the language, and below it, after a click, all five.
class LanguageComboBox : public Owner {
public:
    LanguageComboBox(Container& parent, Point place);
    void build();
    void destroy();

    void close();

    const Ref<Clip> content;
    std::vector<Ref<Clip>> items;  // while the list is open; each is named by its language's code

private:
    void refreshText();
    void onClick();
    void onItemTouch(Clip& item, const Touch& touch);

    Ref<ClassicButton> button;
};
