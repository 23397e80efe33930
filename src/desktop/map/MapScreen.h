#pragma once
#include <map>

#include "engine/screen/AbstractScreen.h"
#include "runtime/display/Geometry.h"

class Container;
class LevelButtonView;
class LevelUserPicView;
class MapCamera;
class MapUserPic;
class SectionView;
class UserInterfaceView;
struct LevelDetailEvent;
struct Touch;

// The map for the mouse: as wide as the page, dragged up and down, and with the ways into the offers and side modes that a phone lacks.
class MapScreen : public AbstractScreen {
public:
    explicit MapScreen(Ref<UserInterfaceView> bar);

    void show(Container& parent) override;
    void hide() override { transitionOutComplete(); }
    void destroy() override;

    // Adds the sections on the way to a level, and looks at it.
    void moveToSection(int level);
    LevelButtonView* getButton(int level) const;  // none while its section isn't there

    Ref<Container> content;    // the page, and the buttons that stand still above it
    Ref<Container> container;  // the sections; at y = 0 the lowest one ends with the page
    std::map<int, Ref<SectionView>> dSection;
    Ref<MapUserPic> userPic;  // at the edge

private:
    void addSection(int id);
    void loadSectionBelow();
    void loadSectionAbove();
    double getLimit() const;
    Point getPosition(int level) const;
    void placePlayer();
    void onTouch(const Touch& touch);
    void onDetail(const LevelDetailEvent& event);
    void checkPerformance();

    void offerPack();
    void offerStore();
    void offerWordChallenge();

    const Ref<UserInterfaceView> bar;
    Ref<MapCamera> camera;
    Ref<LevelUserPicView> player;
    bool hasDetail = false;        // a level's window is open
    double pressY = 0, lastY = 0;  // of the mouse, on the page
};
