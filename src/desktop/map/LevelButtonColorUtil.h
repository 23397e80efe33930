#pragma once
#include <string_view>

// The colours of levels on the map, and their names in what players share. A colour is an index from 1 to 6.
namespace LevelButtonColorUtil {

uint32_t getColorByID(int color, int number = -1, bool hasThreeStars = false);
uint32_t getTextColorByNumber(int number);
std::string_view getShareColorNameByNumber(int color, int number);
std::string_view getAutoShareImage(int color, int number);
int getFrameByColor(int color);

}
