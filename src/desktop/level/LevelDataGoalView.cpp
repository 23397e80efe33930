/*
 * Draws a goal's icon once and rewrites its progress text on each refresh. The type and letter
 * taken at construction are the key by which refreshValue() knows its own goal.
 */
#include "desktop/level/LevelDataGoalView.h"

#include "desktop/PageLayout.h"
#include "desktop/level/LevelDataFieldView.h"
#include "engine/util/NumberUtil.h"
#include "game/level/display/LevelGoalUtil.h"
#include "game/level/rules/LevelGoalModel.h"
#include "runtime/core/Text.h"
#include "runtime/display/Container.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

LevelDataGoalView::LevelDataGoalView(Container& parent, const LevelGoalModel& goal, int wordSize, double y)
    : content(PageLayout::add(parent, "mcLevelDataGoal", {LevelDataFieldView::X, y})), type(goal.type), letter(goal.letter) {
    const auto picture = PageLayout::add(*content, "mcLevelDataGoals", {4, 1});
    picture->setScale(0.84);
    LevelGoalUtil::showIcon(picture->clip("$icon"), goal, wordSize);
    refreshValue(goal);
}

void LevelDataGoalView::refreshValue(const LevelGoalModel& goal) const {
    // A caller can hand the same goal to several views and only the matching one changes. The type
    // alone is not enough, since goals may differ just in their letter.
    if (goal.type != type || goal.letter != letter) return;
    const auto grouped = [](int number) { return NumberUtil::round(std::to_string(number)); };
    content->text("$value").setText(Text::join(grouped(goal.current), "/", grouped(goal.amount)));
}
