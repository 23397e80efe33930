#pragma once
#include "meta/mode/live/EventEntryModel.h"
#include "runtime/display/Container.h"

class Clip;

// A chest on the map, with the time that its event has left. It ends with the map, or when that time is up.
class ChestEventMapItemView : public Container {
public:
    // Chests are numbered from 1. `place` is the middle of its upper edge.
    ChestEventMapItemView(Ref<EventEntryModel> entry, Container& map, int number, Point place)
        : entry(std::move(entry)), map(map), number(number), place(place) {}
    void build();

    bool isOpened = false;

    void onClick();
    void refreshIndex();  // to the front
    void hide();          // it has been opened, and fades

private:
    void onTouched(const Touch& touch);
    void tick();

    const Ref<EventEntryModel> entry;
    Container& map;
    const int number;
    const Point place;
    Ref<Clip> content;
};
