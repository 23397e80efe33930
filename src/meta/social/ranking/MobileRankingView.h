#pragma once
#include "engine/window/ButtonObject.h"
#include "meta/social/ranking/RankingModel.h"

class MobileRankingItemView;
class RankingPanel;

// What stands in a ranking panel: a row of cards that a finger can move. Who is not signed in, or hides his friends from the game, gets a
// button to change that.
class MobileRankingView : public Owner {
public:
    // `onFriends` is called when the player has let the game see them.
    MobileRankingView(Ref<RankingPanel> parent, Callback onFriends);
    void build();
    void destroy();

    // Only the first ranking is shown: cards don't change under the player's finger.
    void createItems(const RankingModel& ranking);

    const Ref<Container> gpuContainer = make<Container>();  // the cards

private:
    void createFacebookConnect();
    void destroyFacebookConnect();
    void addPrize();
    void showLoading();
    void connect();
    void requestPermission();

    void addCardsInSight();
    void onTouch(const Touch& touch);

    const Ref<RankingPanel> parent;
    const Callback onFriends;
    const double scale;
    Ref<ButtonObject> facebookConnectButton;
    Ref<Image> prize;

    std::vector<RankingItemModel> rows;
    std::vector<Ref<MobileRankingItemView>> vItem;  // of the first rows
    TimedCall nextCard;
    Ref<Container> gpuMask;
    double lastPosition = 0;  // where the finger holds the cards
    Point touchStart;         // on the stage
    bool isDragged = false;   // so that a finger that moves the cards sends no life
};
