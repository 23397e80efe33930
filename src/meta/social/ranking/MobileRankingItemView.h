#pragma once
#include "engine/window/GpuObject.h"
#include "meta/social/ranking/RankingItemModel.h"
#include "runtime/vector/Clip.h"

struct FriendModel;

// A card in the ranking: picture, place, first name and points; and on a friend's, the heart that sends a life.
class MobileRankingItemView : public Owner {
public:
    MobileRankingItemView(const RankingItemModel& row, double scale);
    void build();
    void destroy();

    Ref<GpuObject> gpuObject;  // its owner places it, and tells of taps on "$heart"

    void sendHeart();

private:
    void onPicture();
    bool canSendHeart() const;

    const Ref<Clip> content, heart;
    const std::string pic;
    const double scale;
    Ref<FriendModel> model;  // none on the player's own
};
