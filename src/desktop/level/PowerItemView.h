#pragma once
#include <string>
#include <string_view>

#include "runtime/display/Geometry.h"
#include "runtime/time/Calls.h"

class Clip;
class Container;
class PowerModel;
struct Touch;

// A power's button for the mouse: how many the player owns or what one costs, and under the pointer what it does.
class PowerItemView : public Owner {
public:
    PowerItemView(Container& panel, std::string_view power, Point place);
    void build();
    void destroy();

    void refresh();  // its badges
    void hideFromTutorial();
    void enable(bool isEnabled);
    void warning();  // a mark, until it is clicked
    void bounce();   // until the mouse comes
    void stopBounce();

    const std::string powerName;
    const Ref<Clip> content;
    bool hasPlate = true;  // for its price, with a gold bar; otherwise that is a bare number

private:
    PowerModel& model() const;
    void onTouch(const Touch& touch);
    void onClick();
    void selectPower();

    TimedCall nextBounce;
};
