#pragma once
#include "engine/screen/AbstractScreen.h"
#include "meta/map/MobileMapCamera.h"

// The map: land that the player moves with a finger, and buttons around it.
class MobileMapScreen : public AbstractScreen {
public:
    MobileMapScreen();

    static inline bool isEnable = true;
    static inline bool isMoving = false;  // by a finger, which doesn't want to press anything

    // While a window lies over the map or the level, nothing below takes touches. The last call counts.
    static void disable();
    static void enable();

    Ref<Container> sprite;  // the layer with the sections; none while it isn't shown

    void show(Container& parent) override;
    void hide() override { transitionOutComplete(); }
    void destroy() override;

private:
    void createCrossPromotion();

    Ref<Container> content;
    Ref<MobileMapCamera> camera;
};
