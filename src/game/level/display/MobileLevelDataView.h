#pragma once
#include "game/level/display/LevelDisplay.h"
#include "game/level/display/MobileLevelDataBossView.h"
#include "game/level/display/MobileLevelDataGenericView.h"
#include "game/level/display/MobileLevelDataGoalView.h"
#include "game/level/display/MobileLevelDataStarsView.h"

class Clip;

// The strip at the top of a level: its goals, the moves or the time left, the stars and the score. On every tenth level the owl's panel
// takes the place of goals and stars.
class MobileLevelDataView : public LevelDisplay {
public:
    explicit MobileLevelDataView(Ref<LevelModel> level);
    void build();
    void setIndex() override;
    void hide() override;
    void destroy() override;

    void refreshPoints(int points) override;
    void refreshGoal(const LevelGoalModel& goal) override;
    void refreshChallenge(int left) override;
    void lightWord(int id) override;
    Point getChallengeMiddle() const override;
    // The counter of that goal; none on levels with the owl.
    MobileLevelDataGoalView* getGoal(const LevelGoalModel& goal) const;

    // How much of a bar these points fill, with so many `needed` for each star.
    static double getStarsScale(const std::vector<int>& needed, int points);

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
