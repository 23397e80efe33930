/*
 * Works out the lives from a stored count and the moment since which the next one is on its way,
 * so no timer has to run. getHearts adds a life for each full recharge time that has passed,
 * getSeconds gives the rest, and store writes both back as a new starting point.
 */
#include "base/player/HeartUtil.h"

#include <algorithm>
#include <cmath>

#include "base/config/ABTestController.h"
#include "base/player/UserDataController.h"
#include "engine/storage/States.h"
#include "engine/util/ServerDateUtils.h"
#include "runtime/time/Steps.h"

namespace {

constexpr auto SINCE = States::USER_DATA_HEARTS_SINCE;

// Seconds since then. After the clock was set back they begin anew, so that nobody waits until it has caught up.
double elapsed() {
    const double seconds = (Steps::date().milliseconds - States::getData(SINCE).toNumber(INFINITY)) / 1000;
    if (seconds < 0) States::setData(SINCE, Steps::date());
    return std::max(seconds, 0.0);
}

}

int HeartUtil::getRechargeTime() {
    const auto group = ABTestController::getInstance().getTestGroup("life_recharge_time");
    const int minutes = group == "B" ? 10 : group == "C" ? 20 : group == "D" ? 40 : group == "E" ? 50 : group == "F" ? 60 : 30;
    return minutes * 60;
}

int HeartUtil::getHearts() {
    constexpr int MOST = UserDataController::MAX_HEARTS;
    const auto stored = States::getData(States::USER_DATA_HEARTS);
    if (stored.isNull()) {
        // The seconds are given here because store(hearts) asks getHearts, which would come back
        // to this line without end.
        store(MOST, 0);
        return MOST;
    }
    // With 2 stored, 1800 seconds for one and 3900 elapsed, floor(2.17) adds 2 and gives 4. The
    // limit is applied to the double, before the cast, so a very long absence can't overflow the
    // int.
    return int(std::min(std::max(stored.toInt(), 0) + std::floor(elapsed() / getRechargeTime()), double(MOST)));
}

int HeartUtil::getSeconds() { return int(std::fmod(elapsed(), getRechargeTime())); }

// Both calls read the old count and moment, so they must come before anything is written. With
// full lives no time is carried over, and the next life takes its whole time.
void HeartUtil::store(int hearts) { store(hearts, getHearts() < UserDataController::MAX_HEARTS ? getSeconds() : 0); }

void HeartUtil::store(int hearts, int seconds) {
    const auto now = Steps::date();
    States::setData(SINCE, Date{now.milliseconds - seconds * 1000.0});
    States::setData(States::USER_DATA_HEARTS, std::to_string(hearts));
    States::setData(States::USER_DATA_ENERGY, std::to_string(hearts));
    for (const auto key : {States::USER_DATA_HEARTS_DATE, States::USER_DATA_HEARTS_DATE_LAST}) {
        States::setData(key, ServerDateUtils::dateToSeconds(now));
    }
}
