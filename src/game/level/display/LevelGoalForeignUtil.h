#pragma once

class ClipText;
class LevelModel;

namespace LevelGoalForeignUtil {

// In Russian ("ru") and Japanese ("jp") the text becomes the sentence of the level's first goal. Other languages keep theirs.
void checkForeign(ClipText& text, const LevelModel& level);

}
