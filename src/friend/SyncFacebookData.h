#pragma once
#include "runtime/value/Value.h"

namespace SyncFacebookData {

// What was reached on this device, for the player's record on the server: {max_level, stages: [{stage, points, stars}]}.
Value getMobileToFacebook();

}
