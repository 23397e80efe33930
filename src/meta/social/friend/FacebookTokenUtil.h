#pragma once
#include "engine/device/Settings.h"

namespace FacebookTokenUtil {

// Signs a developer in where there is no social network to ask. The phone never needs it.
inline const std::string& getToken() { return Settings::socialAccessToken; }

}
