#pragma once
#include "base/player/UserDataController.h"
#include "engine/storage/SharedObjectPersist.h"
#include "harness/Folder.h"
#include "meta/account/LocalData.h"
#include "runtime/time/Steps.h"

constexpr double MINUTE = 60'000, HOUR = 60 * MINUTE, DAY = 24 * HOUR;
constexpr double NOON = 1493899200000;  // 4 May 2017, 12:00 UTC

// The game starts at a moment, as far as the player's data goes.
inline UserDataController& start(double moment = NOON) {
    Steps::setDate({moment});
    SharedObjectPersist::getInstance().init("runemeadow_000");
    LocalData::init();
    return UserDataController::getInstance();
}
