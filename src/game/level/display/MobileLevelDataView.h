#pragma once
#include "game/level/display/MobileLevelDataBossView.h"
#include "game/level/display/MobileLevelDataGenericView.h"
#include "game/level/display/MobileLevelDataGoalView.h"
#include "game/level/display/MobileLevelDataStarsView.h"

class Clip;

// The strip at the top of a level: its goals, the moves or the time left, the stars and the score. On every tenth level the owl's panel
// takes the place of goals and stars. It shows what it is told and decides nothing.
class MobileLevelDataView : public Owner {
public:
    explicit MobileLevelDataView(Ref<LevelModel> level);
    void build();
    void hide();  // slides up
    void destroy();

    void refreshPoints(int points);
    void refreshGoal(const LevelGoalModel& goal);
    void refreshChallenge(int left);  // moves or seconds
    void lightWord(int id);           // of the day, from 0
    // The counter of that goal; none on levels with the owl.
    MobileLevelDataGoalView* getGoal(const LevelGoalModel& goal) const;

    // How much of a bar these points fill, with so many `needed` for each star.
    static double getStarsScale(const std::vector<int>& needed, int points);

    void setIndex();  // above the board

    const Ref<Container> sprite = make<Container>();
    const Ref<MobileLevelDataGenericView> challenge;

private:
    std::string getText(int left) const;
    double getStarsScaleByPoints(int points) const;
    void addGoals(double middle);
    void addDayWords(double middle);
    void addScore(const DisplayObject& part, double x, double width, double size);

    const Ref<LevelModel> level;
    const int energyGoal;  // the points that the owl sets; 0 on other levels
    std::vector<Ref<MobileLevelDataGoalView>> goals;
    Ref<MobileLevelDataStarsView> stars;
    Ref<MobileLevelDataBossView> energy;  // on levels with the owl
    Ref<Clip> dailyChallenge;             // the words of the day, in place of goals and stars
    Ref<TextField> score;
};
