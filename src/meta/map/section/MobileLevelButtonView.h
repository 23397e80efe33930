#pragma once
#include "meta/map/section/SectionModel.h"
#include "runtime/display/Button.h"
#include "runtime/time/Calls.h"

class Clip;
class MobileLevelFriendPicView;

// The button of a level: its number, the stars earned there, and the colour of its turn. Levels that are still closed all look the same.
class MobileLevelButtonView : public Owner {
public:
    static constexpr Point SIZE{62, 75};  // in units of the map

    // For the mouse's buttons too: the drawing of a level, and the way to its window.
    static Ref<Clip> createContent(const LevelButtonModel& model, bool open);
    static void open(const LevelButtonModel& model, bool byPointer);

    MobileLevelButtonView(Container& section, const LevelButtonModel& model, bool isOpen);
    void build();

    const LevelButtonModel model;
    Ref<Button> button;                     // its place is that of its middle
    Ref<Image> arrow;                       // bobs above the level that is to be played next
    Ref<MobileLevelFriendPicView> friends;  // who have got to this level

    void refresh();  // after the list of friends has changed
    void markArrowAsVisible();
    void refreshArrowIndex();  // above all that stands on the map

    // The player comes back from a first win: that level rejoices, and the next one bursts its lock. It can be tapped all the while.
    void cheer();
    void unlock(double seconds);

    // What a tap does. The player's picture does it as well, when it has walked on to a new level.
    void onClick();
    void destroy();

private:
    void onTriggered();
    void openWithoutFiles();
    void pop(int stars);
    Ref<Texture> draw(bool open) const;

    Container& section;
    const bool isOpen;
    double soundedAt = -1000;  // milliseconds
    TimedCall patience;        // for the section's files
};
