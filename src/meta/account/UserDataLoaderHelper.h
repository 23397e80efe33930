#pragma once
#include "runtime/value/Value.h"

// Hands what the server knows of the player to whoever keeps it.
namespace UserDataLoaderHelper {

// {user: [record], level, inventory, friend}: all of it, in place of what was there. False, and nothing changes, when it knows no player.
bool loadUserData(const Value& data);
// After that, in the middle of the game: the top bar shows the new gold and lives.
void showProfile();
// The game has more levels now than the `known` ones that the profile was loaded with.
void loadMoreLevels(int known);

void loadUserDataInventory(const Value& data);
void loadUserDataFriend(const Value& data);
// The gifts that the ResourceManager has from the server, as soon as there is a profile.
void loadUserDataGifts();

}
