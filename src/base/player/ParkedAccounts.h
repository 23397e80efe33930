#pragma once
#include <string>

// The key-value store holds the current player's data, and the device's keys, which the table in the .cpp lists. When another account signs
// in, the player's keys are parked here until that player returns. A guest's pass to the first account instead.
namespace ParkedAccounts {

constexpr auto KEY = "runemeadow_progress_";  // followed by the account's id: the key of its parked data, {key: value}

// Parks the data of the account `before`, and restores that of `after`. False when `after` has never played on this device.
bool swap(const std::string& before, const std::string& after);

}
