/*
 * Splits seconds in two steps: the whole minutes come first, and are then passed in to find the
 * rest.
 */
#pragma once
#include <string>

// Minutes and seconds: "01:05", "100:00".
namespace TimerUtil {

std::string getTextBySeconds(int seconds);
int getSecondsByText(const std::string& text);

inline int getMinutesBySeconds(int seconds) { return seconds / 60; }
inline int getSecondsBySeconds(int seconds, int minutes) { return seconds - minutes * 60; }

}
