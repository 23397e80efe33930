/*
 * Stacks the level's readouts in a column and passes each change of the level on to the matching
 * one. The level model decides in build() which rows exist; the refresh methods then test energy
 * and stars for null instead of asking the mode again. build() has to run before points or the
 * challenge are refreshed, as it makes the fields they write to.
 */
#include "desktop/level/LevelDataView.h"

#include "base/config/LevelGoalType.h"
#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "desktop/PageLayout.h"
#include "desktop/level/PowerExtraMovesButtonView.h"
#include "engine/time/TimerUtil.h"
#include "game/level/display/MobileLevelDataView.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/level/rules/LevelModel.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"

namespace {
constexpr double ROW = 58;
}

LevelDataView::LevelDataView(Container& page, Ref<LevelModel> levelModel)
    : wordList(&page), levelModel(std::move(levelModel)), page(page) {}

bool LevelDataView::isBoss() const { return levelModel->hasGoal(LevelGoalType::POINTS) && LevelMode::hasOwl(); }

// takeRow() hands out the current bottom and moves it down, so the order of these calls is the
// layout. Level stands at 122 and score at 180; with an owl the energy takes 238 and the challenge
// lands at 308, while stars and two goals push it to 398.
void LevelDataView::build() {
    page.addChild(sprite);
    level = addField(LanguageData::localize(LanguageKey::STAGE), std::to_string(std::abs(levelModel->number)));
    points = addField(LanguageData::localize(LanguageKey::SCORE), "0");
    if (isBoss()) {
        energy.emplace(*sprite, levelModel->getGoalByType(LevelGoalType::POINTS)->amount, levelModel->isBigBoss(), takeRow(70));
        // Starts at the page's lower edge, until showBoss() lifts it by its own height.
        boss = PageLayout::add(page, "mcBoss", {LevelDataFieldView::X, PageLayout::height()});
    } else if (!LevelMode::is(LevelMode::words)) {
        stars = make<LevelDataStarsView>(*sprite, levelModel->vStarPoints, takeRow(44));
        for (const auto& goal : levelModel->vGoals) goals.emplace_back(*sprite, goal, levelModel->wordSize, takeRow(ROW));
    }
    challenge = addField(LevelChallengeType::getTextByType(levelModel->challengeType), "");
    refreshChallenge(levelModel->challengeCurrentValue);
}

Ref<LevelDataFieldView> LevelDataView::addField(std::string_view caption, std::string_view value) {
    const auto field = make<LevelDataFieldView>(*sprite, takeRow(ROW));
    field->refreshText(caption);
    field->refreshValue(value);
    return field;
}

void LevelDataView::refreshPoints(int value) {
    showScore(value);
    if (energy) energy->refreshValue(value);
    if (!stars) return;
    stars->refreshMaskScale(MobileLevelDataView::getStarsScale(levelModel->vStarPoints, value));
    stars->checkPics(value);
}

void LevelDataView::refreshGoal(const LevelGoalModel& goal) {
    for (const auto& view : goals) view.refreshValue(goal);
}

void LevelDataView::refreshChallenge(int left) {
    const bool isTime = levelModel->challengeType == LevelChallengeType::TIME;
    challenge->refreshValue(isTime ? TimerUtil::getTextBySeconds(left) : std::to_string(left));
    if (levelModel->isGameOver()) challenge->desactiveWarning();
}

Point LevelDataView::getChallengeMiddle() const {
    const Rect area = challenge->content->contents();
    return challenge->content->toGlobal({area.x + area.width / 2, area.y + area.height / 2});
}

void LevelDataView::showBoss() {
    if (boss) tween(boss, 1).to(Prop::y, PageLayout::height() - boss->height()).ease(Ease::quintOut);
}

void LevelDataView::bossLost() {
    if (boss) boss->goToAndStop(2);
}

void LevelDataView::createPowerExtraButton() {
    destroyPowerButton();
    // The button becomes a child of the page, not of the sprite, so the field's bounds are carried
    // into page coordinates first.
    Rect anchor = sprite->matrix() * challenge->content->bounds();
    anchor.height += 26;  // the value stays in sight
    powerExtraMoves = make<PowerExtraMovesButtonView>(page, anchor, levelModel, refTo(this));
}

void LevelDataView::destroyPowerButton(bool isHide) {
    if (!powerExtraMoves) return;
    // hide() leaves the pointer set until the slide is over and then comes back here without
    // isHide. Emptying it before destroy() makes a further call find nothing.
    isHide ? powerExtraMoves->hide() : std::exchange(powerExtraMoves, nullptr)->destroy();
}

void LevelDataView::destroy() {
    if (hasEnded()) return;
    destroyPowerButton();
    for (const auto& field : {level, challenge, points}) field->destroy();
    if (stars) stars->destroy();
    if (boss) boss->destroy();
    wordList.destroy();
    sprite->destroy();
    end();
}
