#pragma once
#include <string>

// The key-value store holds the things of one player at a time: all that is in it is theirs, but for the keys that the table in the .cpp
// gives to the device. When another account comes, they go into a drawer, and wait there for their owner. A guest has none: his things
// pass to the first account.
namespace Drawer {

constexpr auto KEY = "runemeadow_progress_";  // of a drawer in the store: {key: value}; goes on with the id of its account

// Puts away what there is of `before`, and brings back what `after` has left on this device. False when that account has never been here.
bool change(const std::string& before, const std::string& after);

}
