#pragma once
#include "base/net/SyncController.h"
#include "meta/store/gift/StoreGiftModel.h"

class StoreGiftBasicView;

// Christmas gifts that are bought with money for a friend, and collected on the map. The phone calls neither init() nor showBuy(), so
// none of their windows opens there.
class StoreGiftController : public Owner {
public:
    static StoreGiftController& getInstance() { return single<StoreGiftController>(); }

    // Asks the server for the gifts that the player has been sent.
    void init();
    // At each entry to the map: shows the first of them, as soon as the list is there.
    void checkGifts();

    // Each opens one window, unless one of the first three is open. The gifts movie is fetched for it.
    void showBuy();
    void showSelectFriend();
    void showOptions();
    void showFriendSent();
    void showFriendWin();
    // Closes whichever of the first three is open.
    void hide();
    using Show = void (StoreGiftController::*)();
    void goOnTo(Show next);  // closes it, and opens another a moment later

    void setCurrentFriend(const Ref<FriendModel>& receiver) { selectedFriend = receiver; }
    // Before a package is bought: notes on the device that it is for the chosen friend, for its order may only be delivered in a later run.
    void noteReceiver(int packageNumber);
    static bool knowsReceiver(const std::string& packageId);
    // Sends the package that has been paid for.
    void saveGift(const std::string& packageId);
    void shareSentGift(int packageNumber);

    // Collects `currentGift`: it is credited when the server has agreed.
    void redeemGift();

    Ref<FriendModel> selectedFriend;
    std::string currentPackageId;
    Ref<StoreGiftItemModel> currentGift;

private:
    bool canOpen(Show again);
    void onMovieLoaded() { std::exchange(callback, {})(); }
    void onGifts(const Value& reply);
    void offerReceivedGift();
    void onGiftSaved(const Value& reply);
    void onAnswer(const SyncController::Answer& answer);
    void takeBack(const std::string& packageId, const std::string& key);
    void onRedeemed(const std::string& giftId, const Value& reply);
    void credit(const std::string& giftId);

    StoreGiftModel model;
    bool loaded = false;          // the list has come
    bool isCheckWaiting = false;  // for the list
    Ref<StoreGiftBasicView> view;
    Callback callback;  // waits for the movie
};
