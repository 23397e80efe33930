#pragma once
#include <string>
#include <string_view>

// The words of a reminder, in the game's language.
namespace NotificationsText {

std::string getGameName();                         // its title
std::string getTextByType(std::string_view code);  // empty for a code that is none of NotificationsType's

}
