#pragma once
#include "base/net/SyncController.h"

// Takes the server's record of an account into the game, so that it undoes nothing that was played here. Gold, lives, items and the daily
// ladder stay the device's for as long as the record may lack some of its changes; it is asked for again when the server has them all.
class AccountRecord : public Owner {
public:
    static AccountRecord& getInstance() { return single<AccountRecord>(); }

    // Taken when the record is asked for, and handed in with it.
    using Stamp = SyncController::Stamp;
    static Stamp getStamp();

    // Whether take() must know the account's items, too: it is new on this device, or has never been connected.
    static bool needsInventory(const Value& reply);
    // Whether it is of another player than the one on this device.
    static bool isForAnotherPlayer(const Value& reply);

    // {user: [record], level, inventory, friend}: the account takes the place of whoever played before, all in this step. False, and
    // nothing changes, when the reply knows no player, or while another one is in a level: its result will be theirs.
    bool take(const Value& reply, Stamp stamp);
    // {inventory}, of the account that was taken.
    void takeInventory(const Value& reply, Stamp stamp);

    // An account has come in the middle of the game. Whoever keeps something of the player in memory begins anew, unless the account
    // `isOwner` and has played here all the time.
    CallList<bool> onArrival;

private:
    void connectFirst(const Value& brought, int gold);
    void onAnswer(const SyncController::Answer& answer);
    void refresh();
    void onRefreshed(const Value& reply, Stamp stamp);

    bool isStale = false;  // the device's figures are shown, and nobody is asking for the account's
};
