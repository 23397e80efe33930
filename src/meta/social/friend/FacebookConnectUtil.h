#pragma once
#include "runtime/core/Callback.h"

namespace FacebookConnectUtil {

// Whether there is anything to sign in to: a social network on this device, and a server.
bool isAvailable();
bool isConnecting();

// Signs the player in from a window, behind the loading screen, and ends on the map with the account's progress. When it comes to
// nothing, all stays as it was and `onFailed` is called. `window` only names the design event.
void connect(bool resultView = false, const Callback& onFailed = {}, bool window = true);
// Removes the "Loading..." that connect() shows.
void destroy();

// Asks a player who is signed in to let the game see their friends. The callback gets false on refusal, true when the friends are known.
void requestFriendsPermission(const CallbackWith<bool>& callback);

}
