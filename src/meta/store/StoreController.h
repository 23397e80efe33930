#pragma once
#include "runtime/time/Calls.h"
#include "runtime/value/Value.h"

class GenericStorePackView;
class StoreDealView;
class StorePowerView;
class StorePromotionView;
class StoreStarterPackView;
class StoreView;

// The one door to the windows of the store. The flags of StoreData choose which of them opens; without any it is the gold store.
class StoreController : public Owner {
public:
    static StoreController& getInstance() { return single<StoreController>(); }

    // One at most, while it is open.
    Ref<StoreView> view;
    Ref<StoreStarterPackView> starterPack;
    Ref<GenericStorePackView> pack;
    Ref<StoreDealView> deal;
    Ref<StorePowerView> power;
    Ref<StorePromotionView> promotion;

    bool isGoldOpen = false;     // a window is open, or about to
    bool isStoreLoaded = false;  // StoreData::parameters is of the language in use
    Value friendsOrderData;      // {friends: [{name, facebook_id}]}, who have bought; asked for once

    void loadAndShow();
    // Also when nothing is open.
    void hide();

private:
    void forgetFriendsOrder();
    void onFriendsOrder(const Value& reply);
    void onScreenLock();
    void show();
    void showWindow();
    void showPack();
    void showPower();
    void showPromotion();
    void showGold();

    TimedCall friendsLimit;  // waiting while the gold store is held back for the names
};
