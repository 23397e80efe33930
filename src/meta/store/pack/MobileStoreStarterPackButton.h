#pragma once
#include "meta/store/pack/StoreStarterPackButton.h"

class Button;
class Container;
class PackCountdown;

// The pack button of the phone: at the left edge under the top bar, one picture and its countdown.
class MobileStoreStarterPackButton : public StoreStarterPackButton {
public:
    void build();

    void show() override;
    void hide() override;
    void destroy() override;

private:
    void createButton();
    void onTriggered();

    double scale = 1;
    Ref<Container> container;
    Ref<Button> button;
    Ref<PackCountdown> countdown;  // of the super and the champions pack
};
