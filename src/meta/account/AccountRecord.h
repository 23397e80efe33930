#pragma once
#include "base/net/SyncController.h"

// Takes the server's record of an account into the game, so that it undoes nothing that was played here. Gold, lives, items and the daily
// ladder stay the device's for as long as the record may lack some of its changes; it is asked for again when the server has them all.
class AccountRecord : public Owner {
public:
    static AccountRecord& getInstance() { return single<AccountRecord>(); }

    // A stamp is taken when the record is asked for, and passed on with the reply.
    using Stamp = SyncController::Stamp;
    static Stamp getStamp();

    // Whether take() needs the account's items, too: it isn't the current player's account, or has never been connected.
    static bool needsInventory(const Value& reply);
    // Whether the record belongs to another player than the one on this device.
    static bool isForAnotherPlayer(const Value& reply);

    // Makes the account of {user: [record], level, inventory, friend} the current player, all in this step. Returns false and changes
    // nothing when the reply has no player, or has another player while the current one is in a level.
    bool take(const Value& reply, Stamp stamp);
    // Takes the {inventory} of the current account.
    void takeInventory(const Value& reply, Stamp stamp);

    // Called when an account arrives in the middle of the game. A class that keeps data of the player in memory resets it, unless the
    // account `isOwner`: the device belonged to it before. False also at a guest's first sign-in.
    CallList<bool> onArrival;

private:
    void connectFirst(const Value& brought, int gold);
    void onAnswer(const SyncController::Answer& answer);
    void refresh();
    void onRefreshed(const Value& reply, Stamp stamp);

    bool isStale = false;  // the device's figures are shown, and the server's are still to be asked for
};
