#pragma once

// The seasons that the game celebrates, by the device's own calendar. The engine has date helpers of its own: engine::DateUtil.
namespace DateUtil {

bool isHalloween();
bool isBlackFriday();
bool isCyberMonday();
bool isChristmasPeriod();
bool isValentinesPeriod();

// Seconds until 18 and 28 February, with months of 30 days; negative afterwards. The year doesn't matter.
int getRemainingTimeToValentines();
int getRemainingTimeToValentinesEvent();

inline int getDayBySeconds(int seconds) { return seconds / 86400; }

}
