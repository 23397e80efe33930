#pragma once
#include "engine/window/GpuObject.h"
#include "meta/social/ranking/RankingItemModel.h"
#include "runtime/vector/Clip.h"

class HeartObject;

// A card in the ranking: picture, place, first name and points; and on a friend's, the heart that sends a life.
class MobileRankingItemView : public Owner {
public:
    MobileRankingItemView(const RankingItemModel& row, double scale);
    void build();
    void destroy();

    Ref<GpuObject> gpuObject;  // its owner places it, and tells of taps on "$heart"

    Ref<HeartObject> heart;  // none on the player's own card

    bool canSendHeart() const;
    void sendHeart();

private:
    void redraw();
    void onHeartChange();

    const Ref<Clip> content;
    const RankingItemModel row;
    const double scale;
};
