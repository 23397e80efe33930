#pragma once
#include "meta/mode/live/EventEntryModel.h"
#include "meta/ui/Popup.h"

// What a chest holds: closed, with the level that opens it and the time that is left, or opened, when the player has just got it.
class ChestEventView : public Owner {
public:
    // Chests are numbered from 1.
    ChestEventView(Ref<EventEntryModel> entry, int number, bool isOpened) : entry(std::move(entry)), number(number), isOpened(isOpened) {}
    void build();

    void hide() { popup->hide(); }

private:
    void fill();
    void dropPicture();
    void showRewards();
    void step(int direction);
    void tick();

    const Ref<EventEntryModel> entry;
    int number;
    const bool isOpened;
    Ref<Clip> content;
    Ref<Popup> popup;
    Ref<Container> rewards;
    double pictureY = 0;  // where the chest comes to rest
};
