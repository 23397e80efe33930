#pragma once
#include <string_view>

#include "desktop/level/LevelDataView.h"
#include "runtime/vector/Clip.h"

// The same on a panel in the colour of the level's kind. It drops in from above, and counts the score up.
class LevelDataContainerView : public LevelDataView {
public:
    using LevelDataView::LevelDataView;
    void build();
    void hide() override;  // it slides out to the left

    void lightWord(int id) override;

    Ref<Clip> panel;
    Ref<Clip> dailyChallenge;  // the words of the day, in their mode

private:
    void showScore(int value) override { points->countTo(value); }
    std::string_view getKind() const;
    void addDayWords();
};
