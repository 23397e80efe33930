#pragma once
#include "map/section/SectionModel.h"
#include "runtime/display/Button.h"

// The button of a level: its number, the stars earned there, and the colour of its turn. Levels that are still closed all look the same.
class MobileLevelButtonView : public Owner {
public:
    MobileLevelButtonView(Container& section, const LevelButtonModel& model, bool isOpen);
    void build();

    const LevelButtonModel model;
    Ref<Button> button;

    // What a tap does. The player's picture does it as well, when it has walked on to a new level.
    void onClick();
    void destroy();

private:
    void onTriggered();
    Ref<Texture> draw() const;

    Container& section;
    const bool isOpen;
    double clickedAt = -1000;  // milliseconds
};
