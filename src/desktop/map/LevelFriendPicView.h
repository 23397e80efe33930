#pragma once
#include "meta/social/friend/FriendsModel.h"

class Clip;
struct Touch;

// The friends who have got to a level: the first one's picture, on a stack when there are more. One click sends them all a life.
class LevelFriendPicView : public Owner {
public:
    // Beside the level's button. There is at least one friend.
    LevelFriendPicView(const Clip& button, FriendsModel::Friends friends);
    void build();
    void destroy();

    const Ref<Clip> content;

private:
    void refresh();
    void onTouch(const Touch& touch);
    void onClickHeart();

    const FriendsModel::Friends friends;
};
