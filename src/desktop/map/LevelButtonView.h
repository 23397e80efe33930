#pragma once
#include "meta/map/section/SectionModel.h"

class Clip;
class Container;
class LevelFriendPicView;
struct Touch;

// The button of a level for the mouse: it shines under the pointer, and sinks while it is pressed.
class LevelButtonView : public Owner {
public:
    LevelButtonView(Container& section, const LevelButtonModel& model, bool isOpen);
    void build();
    void destroy();

    void refresh();  // after the list of friends has changed
    void markArrowAsVisible();
    void markArrowAsInvisible();
    void onClick(bool byPointer);

    const LevelButtonModel model;
    const Ref<Clip> content;
    Ref<LevelFriendPicView> friends;  // who have got to this level

private:
    void onTouch(const Touch& touch);
    void showPressed(bool isPressed);

    const bool isOpen;
    bool playedSound = false;  // within the last second
};
