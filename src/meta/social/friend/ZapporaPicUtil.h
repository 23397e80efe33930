#pragma once
#include "engine/device/Settings.h"
#include "runtime/core/Text.h"

namespace ZapporaPicUtil {

// The address of a player's picture in the edition for that portal.
inline std::string getPicURL(std::string_view id) {
    return Text::join("http://", Settings::webHost, "/zappora/zappora/avatar?type=avatar_big&user_id=", id);
}

}
