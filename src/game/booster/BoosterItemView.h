#pragma once
#include "game/booster/BoosterModel.h"
#include "runtime/core/Owner.h"
#include "runtime/display/Geometry.h"

class Clip;
class DisplayObject;
class GpuObject;

// One booster on a window: its icon, and how many there are or what one costs.
class BoosterItemView : public Owner {
public:
    // As the `slot`th on the window's clip; with its button's name when the player has it already.
    BoosterItemView(BoosterModel& model, Clip& panel, int slot, double x, double y);

    const Ref<Clip> content;
    BoosterModel& model;

    // A tap: chooses it or not. Who has none buys one.
    void onClick(const Ref<GpuObject>& window);
    // Draws it as it is now.
    void refresh(GpuObject& window) const;
    // Its check mark turns red and back for a while.
    void blink(GpuObject& window) const;
    // Its picture above everything on the screen, and back among the window's.
    void highlight(const GpuObject& window);
    void lowlight();

private:
    void fill(Clip& clip) const;
    void askForGold();

    const Point place;  // on the window, in its units
    Ref<DisplayObject> lifted;
};
