/*
 * Lays a panel behind the fields of LevelDataView and slides the whole column in from above. The
 * order in build() matters: a boss gets its star points before the base class builds, and the base
 * class and the day's words settle bottom, from which the panel's height follows. hide() measures
 * the panel, so it needs build() first.
 */
#include "desktop/level/LevelDataContainerView.h"

#include "base/config/LevelGoalType.h"
#include "base/config/LevelMode.h"
#include "desktop/PageLayout.h"
#include "desktop/level/LevelDataFieldView.h"
#include "game/level/rules/LevelModel.h"
#include "meta/mode/word/VirividChallengeUtil.h"
#include "runtime/core/Text.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {
constexpr Point PLACE{75, 114};
constexpr double BORDER = 8;
}

void LevelDataContainerView::build() {
    if (isBoss()) {
        const int goal = levelModel->getGoalByType(LevelGoalType::POINTS)->amount;
        // Integer division rounds down: a goal of 1001 gives 500, 750 and 1001.
        levelModel->vStarPoints = {goal / 2, goal * 3 / 4, goal};
    }
    LevelDataView::build();
    if (LevelMode::is(LevelMode::words)) addDayWords();

    // The fields keep their column, and the panel lies around it.
    panel = PageLayout::add(*sprite, "mcLevelDataPanel", {LevelDataFieldView::X - BORDER, PLACE.y});
    panel->goToAndStop(getKind());
    panel->setHeight(bottom + BORDER - PLACE.y);
    sprite->addChildAt(panel, 0);
    sprite->x = PLACE.x - panel->x;
    // Starts with the panel's lower edge at 0, just out of sight: a bottom of 400 gives -408.
    sprite->y = -bottom - BORDER;
    tween(sprite, 1).to(Prop::y, 0).ease(Ease::quintOut);
}

std::string_view LevelDataContainerView::getKind() const {
    switch (LevelMode::current()) {
        case LevelMode::versus: return "versus";
        case LevelMode::season: return "season";
        case LevelMode::words: return "words";
        default: return isBoss() ? "boss" : "ordinary";
    }
}

void LevelDataContainerView::addDayWords() {
    dailyChallenge = PageLayout::add(*sprite, "mcLevelContainerDallyChallenge", {LevelDataFieldView::X, bottom});
    for (int id = 0; id < 3; id++) dailyChallenge->text(Text::join("$word_0", id + 1)).setText(VirividChallengeUtil::getWordFromID(id));
    dailyChallenge->setScale(challenge->content->width() / dailyChallenge->width());
    bottom += dailyChallenge->height();
}

void LevelDataContainerView::lightWord(int id) {
    // Null outside the words mode, where the call does nothing.
    if (dailyChallenge) dailyChallenge->child(Text::join("$item_0", id + 1)).visible = true;
}

// Brings the panel's right edge to 0: at x 62 and 200 wide, the sprite goes to -262.
void LevelDataContainerView::hide() { tween(sprite, 1).to(Prop::x, -panel->x - panel->width()).ease(Ease::quintInOut); }
