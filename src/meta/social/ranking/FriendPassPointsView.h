#pragma once
#include "meta/social/ranking/FriendPassView.h"
#include "meta/social/ranking/RankingItemModel.h"

// Tells the player, back on the map, of having moved up among friends in a level's ranking.
class FriendPassPointsView : public FriendPassView {
public:
    static inline bool isOpened = false;

    // Lets the window fall due if the last win on this level has earned one; `onClosed` is called when it has gone. Each win is told once.
    static bool showIfPassed(int level, const Callback& onClosed);

    // `difference` is the number of places gained.
    FriendPassPointsView(RankingItemModel user, RankingItemModel other, int difference, int level, Callback onClosed = {});
    void build();

private:
    void post() override;
    void destroy() override;

    static const Kind KIND;

    const RankingItemModel user, other;
    const int difference;
};
