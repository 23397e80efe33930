#pragma once
#include <string>

// The texts and the movie of the window that presents the word of the day.
namespace WordDayData {

std::string getTitle();
std::string getSubTitle();
std::string getURL();

}
