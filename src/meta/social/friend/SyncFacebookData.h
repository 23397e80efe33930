#pragma once
#include "runtime/value/Value.h"

namespace SyncFacebookData {

// What was reached on this device, for the player's record on the server: {max_level, stages: [{stage, points, stars}]}.
Value getMobileToFacebook();
// The same with gold, section and daily reward, and which locked levels friends have opened: for an account that is new here.
Value getFullProgress();

}
