#pragma once
#include "runtime/vector/Clip.h"

// Where a label lies, seen from the mouse.
namespace UserInterfaceDescriptionAlign {
constexpr std::string_view UP = "up", DOWN = "down", LEFT = "left", RIGHT = "right";
}

// A label that follows the mouse while that is over a live clip. A finger never brings it up.
class UserInterfaceDescription : public Owner {
public:
    UserInterfaceDescription(Ref<DisplayObject> object, Ref<Clip> description,
                             std::string_view align = UserInterfaceDescriptionAlign::DOWN);
    void build();
    void destroy();

    const Ref<Clip> description;

    void refreshName(std::string_view name);
    void refreshText(std::string_view text) { refreshName(text); }
    ClipText& getTextField() const { return description->text("$text"); }
    DisplayObject& getBG() const { return description->child("$bg"); }
    ClipText* getHelp() const { return description->hasChild("$help") ? &description->text("$help") : nullptr; }

    void addEvents();
    void removeEvents();

private:
    void onTouch(const Touch& touch);
    void refreshPosition(Point pointer);

    const Ref<DisplayObject> object;
    const std::string align;
};
