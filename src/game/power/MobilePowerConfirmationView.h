#pragma once
#include "engine/window/ButtonObject.h"

// OK and Cancel at the bottom of the screen, for a power that the player aims.
class MobilePowerConfirmationView : public Owner {
public:
    explicit MobilePowerConfirmationView(std::string_view power);
    void build();
    void hide();
    // Hides the powers and the settings' button where they would look out from behind it.
    void refreshOthers();

private:
    bool coversOthers = false;
    const Ref<Container> sprite = make<Container>();
    Ref<ButtonObject> ok, cancel;
};
