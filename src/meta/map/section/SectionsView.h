#pragma once
#include <map>

#include "meta/map/section/MobileLevelUserPicView.h"
#include "meta/map/section/MobileSectionView.h"

// The road through the sections near the screen, upwards, and the player's picture on it. Coordinates are those of the map's layer, where
// the section that the map opens at begins at 0 and never moves; the others lie around it.
class SectionsView : public Owner {
public:
    explicit SectionsView(const Ref<Container>& layer);

    std::map<int, Ref<MobileSectionView>> dSection;  // those that are built, by number
    Ref<MobileLevelUserPicView> userPic;

    // The highest level that can be played: the first one without stars that the player has got to.
    static int openLevel();

    // Where the map ends; infinite until the player has been near its ends.
    double top() const;
    double bottom() const;

    // Builds the sections between these lines, and soon those beyond them, and removes those far away. Called each frame: what can't be
    // seen yet is built bit by bit.
    void cover(double from, double to);

    // Measures the land between these lines without building it.
    void measure(double from, double to);

    // Where the player's picture stands beside a level, whether its section is there or not.
    Point getPosition(int level);
    Point getMiddle(int level);  // of its button, likewise

    MobileLevelButtonView* getButton(int level) const;  // none while its section isn't there
    void refreshAllLevelButtonFriends();
    void refreshIndexOfButtonWithArrow();  // keeps the arrow above what was added to the map since

    void createUserPic();
    // At the start the camera looks at the level where the player was, and the picture goes on to the new one, whose window opens then.
    void centerMapByUserPic();
    void refreshUserPicPosition(int level, bool walks);
    // The player has asked for a level: none is offered any more.
    void onLevelChosen() { offersLevel = false; }
    // The player has moved the map: the camera no longer follows the picture.
    void onMapMoved() { isMovedByPlayer = true; }

    void destroy();

private:
    double topOf(int section);
    int sectionAt(double y);
    void add(int section);
    void walkToHighestLevel(double delay);
    void openNextLevel(int next);
    void onArrival(int level);

    const Ref<Container> layer;
    std::map<int, double> tops;  // upper edges, of sections side by side
    int userLevel;               // where the picture stands
    bool offersLevel = true, isMovedByPlayer = false;
};
