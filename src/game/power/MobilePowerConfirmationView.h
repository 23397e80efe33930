#pragma once
#include "engine/window/ButtonObject.h"

// OK and Cancel at the bottom of the screen, for a power that the player aims.
class MobilePowerConfirmationView : public Owner {
public:
    explicit MobilePowerConfirmationView(std::string_view power);
    void build();
    void hide();

private:
    static void showOthers(bool isVisible);

    const Ref<Container> sprite = make<Container>();
    Ref<ButtonObject> ok, cancel;
};
