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

    // Only the first ranking is shown: cards don't change under the player's finger. Its rows get the places that the cards show.
    void createItems(RankingModel& ranking);

    const Ref<RankingPanel> parent;
    const Ref<Container> gpuContainer = make<Container>();  // the cards

    // Also for a player whose login at the start has failed, or still waits: no other button would get them in.
    static bool shouldCreateFacebookConnectButton();
    // The button that signs in, or with `permissionRequest` the one that asks to see friends.
    void createFacebookConnect(bool permissionRequest);
    void destroyFacebookConnect();

    // One button for the hearts of all cards, which invites once they are sent. No window of the game has it.
    void createHelpAll();
    void onClickSendHeart();
    void checkInviteButton();

private:
    void onClickHelpAll();
    bool canSendToAnybody() const;
    void addPrize();
    void showLoading();
    void connect();
    void requestPermission();

    void addCardsInSight();
    void addCard();
    void onTouch(const Touch& touch);

    const Callback onFriends;
    const double scale;
    Ref<ButtonObject> facebookConnectButton, helpAll;
    Ref<Image> prize;

    std::vector<RankingItemModel> rows;
    std::vector<Ref<MobileRankingItemView>> vItem;  // of the first rows
    TimedCall nextCard;
    Ref<Container> gpuMask;
    int finger = 0;           // the last to come down leads
    double lastPosition = 0;  // where it holds the cards
    Point touchStart;         // on the stage
    bool isDragged = false;   // so that a finger that moves the cards sends no life
};
