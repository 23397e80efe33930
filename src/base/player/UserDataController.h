#pragma once
#include "base/player/UserDataModel.h"
#include "runtime/core/Callback.h"

// What gold comes or goes for, and who is told.
struct CoinsChange {
    bool updateInterface = true;  // the top bar shows it
    bool sync = true;             // the account gets it, where the device has one
    std::string reason = "";      // "daily_reward", "hearts", the id of a power …
    int level = 0;                // that it belongs to; 0: none
};

// Owns the player's profile. All gold and lives that come or go pass through here: they are kept on the device, shown in the top bar,
// queued for the account and counted.
class UserDataController : public Owner {
public:
    static constexpr int MAX_HEARTS = 5;

    static UserDataController& getInstance() { return single<UserDataController>(); }

    UserDataModel model;
    bool isLoaded = false;  // false until the start-up has found out who plays

    // A new profile, in place of the one before.
    void setData(const Value& record);
    // Only its gold, lives and daily ladder, from a newer record of the same player.
    void setHoldings(const Value& record);

    // Whether there is enough gold; with `spend`, it is spent at once.
    bool canBuy(int cost, bool spend, const CoinsChange& change = {});
    // `callback` hears the server's reply; nobody calls it for a guest, nor when the change waits for the network.
    void changeCoinsAmount(int difference, const CoinsChange& change = {}, const CallbackWith<const Value&>& callback = {});
    void changeHeartsAmount(int difference, bool sync = true, bool updateInterface = false);
    // The lives that have come back by now are the player's. Returns how many there are more.
    int recharge();

    // The level from which the map shows the player walking on.
    void setPrevLevel(int level) { model.prevLevel = level; }
    bool hasApp(std::string_view game) const { return model.hasApp(game); }

    void saveContinueUse();                                          // the free one is gone
    void saveLastAction(int level, const UserLastActionData& step);  // on the map's road; side modes leave none
    void syncPurchase(std::string_view productId, double price, std::string_view currency, std::string_view reason);

private:
    void storeHearts();
};
