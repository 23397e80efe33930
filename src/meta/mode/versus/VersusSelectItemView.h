#pragma once
#include "meta/social/friend/FriendModel.h"
#include "runtime/core/Callback.h"

class Clip;

// A friend in the list of opponents.
class VersusSelectItemView : public Owner {
public:
    explicit VersusSelectItemView(Ref<FriendModel> friendModel);
    void build();

    const Ref<Clip> content;
    const Ref<FriendModel> friendModel;
};
