#pragma once
#include "game/booster/BoostersModel.h"
#include "runtime/core/Owner.h"

class BoosterItemView;
class Clip;
class DisplayObject;
class GpuObject;

// What the player takes along into a level: three boosters on the window before it, and on that after a loss.
class BoosterController : public Owner {
public:
    static BoosterController& getInstance() { return single<BoosterController>(); }

    BoostersModel model;

    void init() { model.setData(); }

    // Puts the level's three on the window's clip, before that is drawn; and makes them answer once it is.
    void createView(Clip& panel, const LevelModel& level, bool isLost = false);
    void addEvents(const Ref<GpuObject>& drawn);
    void refreshAmounts();  // when the account's inventory has come
    void destroyView();

    // The row above everything on the screen, such as a lesson's darkness; and back.
    void highlight();
    void lowlight();

    // What was chosen costs more gold than there is: the row points at it, and the store opens.
    void showWarning(int cost);
    static std::string getWarningLabel();  // "booster"

private:
    void addArrow();
    void removeArrow();

    std::vector<Ref<BoosterItemView>> vItem;
    Ref<GpuObject> window;
    Ref<DisplayObject> arrow;
};
