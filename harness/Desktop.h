#pragma once
#include "runtime/core/Owner.h"

class Container;
class DisplayObject;
class LevelDataContainerView;
class LevelDataView;
class MapScreen;
class PowersView;
class TutorialLevel;
class UserInterfaceView;

// The mouse interface in the place of the phone's, in a game that shows its map: for tools/look and the tests.
namespace Desktop {

struct Map {
    Ref<UserInterfaceView> bar;
    Ref<MapScreen> screen;
};

struct Level {
    Ref<Container> page;
    Ref<UserInterfaceView> bar;
    Ref<LevelDataView> data;  // it follows the play
    Ref<PowersView> powers;
};

Map openMap();
// Starts a level of the map as the phone shows it, and waits until it can be played. With `seconds` it is against the clock.
void startLevel(int number, int seconds = 0);
// Around the level that is being played, whose board makes room.
Level dressLevel(bool hasPanel = true);
// Starts a level with that lesson in place of its own.
Ref<TutorialLevel> startLesson(int script);

// The mouse comes to rest on it.
void hover(const DisplayObject& object);

}
