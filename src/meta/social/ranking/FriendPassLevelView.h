#pragma once
#include "meta/social/ranking/FriendPassView.h"

class LevelModel;
struct FriendModel;

// Tells the player, ahead of a level's own window, of having left friends behind on the map. The game marks no level for it.
class FriendPassLevelView : public FriendPassView {
public:
    // Marks the level that follows a win, if friends stand on the one before it.
    static void mark(LevelModel& next);
    // Opens the window if the level is marked, and takes the mark off; `onClosed` is called when it has gone.
    static bool showIfMarked(LevelModel& level, const Callback& onClosed);

    FriendPassLevelView(Ref<FriendModel> other, int friendsAmount, int level, Callback onClosed = {});
    void build();

private:
    void post() override;

    static const Kind KIND;

    const Ref<FriendModel> other;
    const int friendsAmount;
};
