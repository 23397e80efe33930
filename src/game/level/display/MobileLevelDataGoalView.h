#pragma once
#include "game/level/display/LevelDataPie.h"
#include "runtime/display/Container.h"
#include "runtime/display/Image.h"
#include "runtime/display/TextField.h"

class LevelGoalModel;
class LevelModel;

// How far the player has come with one goal: its icon on a disc that fills, and below it "3/10". When it is met, a check takes the place
// of the numbers.
class MobileLevelDataGoalView : public Owner {
public:
    MobileLevelDataGoalView(const LevelModel& level, const LevelGoalModel& goal);
    void destroy();

    void refreshValue(int current);

    const std::string type;  // of LevelGoalType
    const char letter;       // the only one that counts, or 0

    const Ref<Container> sprite = make<Container>();  // it hangs by the middle of its upper edge
    static double size();                             // of the disc, across
    Ref<TextField> textField;

private:
    std::string getText(int current) const;
    void complete();
    void onChecked();

    const int amount;
    const Ref<LevelDataPie> pie = make<LevelDataPie>();
    Ref<Image> icon, plate, check;  // no check before the goal is met
};
