#pragma once
#include <string>
#include <string_view>

// The names of days.
namespace DailyRewardData {

// English for a language that the game doesn't speak.
void setLanguage(std::string_view language);

// The weekday from 0, Sunday, to 6. `language` is then the one that is set.
std::string_view getDayByID(int id, std::string_view language);
// The day that lies so many days from today, less than a week: "Yesterday", "Today", "Tomorrow", or its weekday.
std::string_view getDayText(int daysAhead);

// Of the daily reward's movie. The ladder itself is drawn from the game's own clips.
std::string getURL();

}
