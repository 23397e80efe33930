#pragma once
#include "game/power/PowerModel.h"
#include "runtime/display/Button.h"

// A power's button in the bar: how many the player owns, or what one costs; or from which level on there will be any.
class MobilePowerItemView : public Owner {
public:
    explicit MobilePowerItemView(std::string_view power) : powerName(power) {}
    void build();
    void destroy();

    const std::string powerName;
    const Ref<Container> container = make<Container>();
    Ref<Button> button;  // none while it is locked

    void setPosition(double left, double bottom);
    void createImage();  // after a change

    void enable(bool isEnabled);

private:
    void clear();
    void onClick();
    void addBadge(double width, double height);

    PowerModel& model();
    bool isEnabled = true;
};
