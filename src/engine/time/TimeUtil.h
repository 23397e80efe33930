#pragma once
#include <string>

namespace TimeUtil {

// "25:01:01", or with days "1:01:01:01" as soon as there is one.
std::string getTimeBySeconds(int seconds, bool useDay = false);

inline int getDay(int seconds) { return seconds / 86400; }

}
