#pragma once
#include <string>

class Clip;
class LevelGoalModel;
class LevelModel;

// A level's goals in words and pictures.
namespace LevelGoalUtil {

// "Find 12 words and break the boxes". That of a single goal may have a "<br>".
std::string getTextByGoalType(const LevelModel& level);

// The word between two goals.
std::string_view getAndText();

// Turns a clip with the icons of all goals to this one.
void showIcon(Clip& icon, const LevelGoalModel& goal, int wordSize);

}
