#pragma once
#include <optional>
#include <vector>

#include "base/player/Prize.h"
#include "runtime/core/Callback.h"
#include "runtime/value/Value.h"

// What the player is given, exactly once, no matter when the game is killed.
//
// A step is a transaction: all that it changes in the key-value store (gold, lives, items, stars, the claims and debts here) reaches the
// disk in one write, together with the calls that it has queued for the server. So changes that belong together are made in one step, and
// none waits for the server.
namespace Ledger {

// The id of the account that this device's gold, lives and items belong to, signed in just now or not. Empty for a guest.
std::string getAccount();
// True when a prize or order saved for `account` belongs to the current player. A guest's passes to the next account.
bool isForCurrentPlayer(const Value& account);

// True the first time that this device hears the id: "order:…", "gift:…".
bool claim(std::string_view id);
bool isClaimed(std::string_view id);
void release(std::string_view id);  // it can be claimed again

// With `updateInterface` the top bar counts it.
void credit(const Prize& prize, bool updateInterface = true);

// What becomes of a prize that is still owed when the game ends.
enum Unpaid {
    PAY_AT_START,
    KEEP,  // the code that owes it pays it later
};

// Writes a prize down before its window or animation, in place of one under the same id.
void owe(std::string_view id, const Prize& prize, Unpaid unpaid = PAY_AT_START);
// Credits it. False when nothing is owed under that id, or not any more.
bool pay(std::string_view id, bool updateInterface = true);
void forget(std::string_view id);  // nothing is owed after all
std::optional<Prize> getOwed(std::string_view id);
std::vector<std::string> getOwedIds(std::string_view prefix);
// The start-up calls this once there is a profile.
void payLeftovers();

// Calls back when all that has changed so far is on the disk: the time for what can't be taken back, such as consuming an order.
void whenSaved(const Callback& callback);

}
