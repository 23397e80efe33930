#pragma once
#include "runtime/core/Callback.h"

// Somebody with an account plays as a guest while the server can't be had, with the gold and the items that the device remembers. What
// comes and goes meanwhile belongs to the account: its record would wipe it out, unless the server hears of it first.
namespace OfflineLedger {

// Notes what the player has now, unless that has been done. Nothing on a device that never had an account.
void open();

// Tells the server, which knows who plays by now, what has changed since, and whatever else waits for it. The callback comes when nothing
// is on its way any more: from then on the server's record is worth asking for.
void settle(const Callback& callback);

}
