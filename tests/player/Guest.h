#pragma once
#include "data/LocalData.h"
#include "data/SharedObjectPersist.h"
#include "data/UserDataController.h"
#include "runtime/time/Steps.h"
#include "tests/support/Folder.h"

constexpr double MINUTE = 60'000, HOUR = 60 * MINUTE, DAY = 24 * HOUR;
constexpr double NOON = 1493899200000;  // 4 May 2017, 12:00 UTC

// The game starts at a moment, as far as the player's data goes.
inline UserDataController& start(double moment = NOON) {
    Steps::setDate({moment});
    SharedObjectPersist::getInstance().init("runemeadow_000");
    LocalData::init();
    return UserDataController::getInstance();
}
