#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "desktop/level/LevelDataEnergyView.h"
#include "desktop/level/LevelDataFieldView.h"
#include "desktop/level/LevelDataGoalView.h"
#include "desktop/level/LevelDataStarsView.h"
#include "desktop/level/LevelWordListView.h"
#include "game/level/display/LevelDisplay.h"
#include "game/level/rules/LevelGoalModel.h"
#include "runtime/vector/Clip.h"

class LevelModel;
class PowerExtraMovesButtonView;

// What stands beside the board on the page: level, moves or time, score, and goals and stars or the owl.
class LevelDataView : public LevelDisplay {
public:
    LevelDataView(Container& page, Ref<LevelModel> levelModel);
    void build();
    void destroy() override;

    void refreshPoints(int value) override;
    void refreshGoal(const LevelGoalModel& goal) override;
    void refreshChallenge(int left) override;
    void addWord(std::string_view word) override { wordList.addWord(word); }
    Point getChallengeMiddle() const override;

    void showBoss() override;  // it rises from the lower edge
    void bossLost() override;

    void createPowerExtraButton();
    void destroyPowerButton(bool isHide = false) override;

    Ref<LevelDataFieldView> level, challenge, points;
    std::vector<LevelDataGoalView> goals;
    Ref<LevelDataStarsView> stars;
    std::optional<LevelDataEnergyView> energy;  // in place of goals and stars
    Ref<Clip> boss;
    LevelWordListView wordList;
    Ref<PowerExtraMovesButtonView> powerExtraMoves;

protected:
    virtual void showScore(int value) { points->refreshValue(std::to_string(value)); }
    bool isBoss() const;

    const Ref<LevelModel> levelModel;
    double bottom = 122;  // of the column so far

private:
    double takeRow(double height) { return std::exchange(bottom, bottom + height); }
    Ref<LevelDataFieldView> addField(std::string_view caption, std::string_view value);

    Container& page;
};
