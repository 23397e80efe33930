#pragma once
#include "meta/map/section/BasicLevelPic.h"
#include "meta/social/friend/FriendsModel.h"
#include "runtime/display/Button.h"

class HeartObject;

// The friends who have got to a level: the first one's picture, on a stack when there are more. A tap sends that one a life.
class MobileLevelFriendPicView : public BasicLevelPic {
public:
    MobileLevelFriendPicView(Container& section, FriendsModel::Friends friends, Point location);
    void build();

    Ref<Button> button;

    void destroy() override;

private:
    void redraw() override;
    void onHeartChange();

    Container& section;
    const FriendsModel::Friends friends;  // at least one
    const Point location;
    Ref<HeartObject> heart;
};
