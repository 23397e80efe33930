/*
 * Lays out the strip above the board and passes changes of the level on to its parts. build()
 * picks one of three layouts: the words of the day, the owl's panel with its energy bar, or the
 * goals with the stars. The refresh methods then send points, goals and the challenge value to
 * whichever parts exist, while `energyGoal` and `dailyChallenge` tell the layouts apart. hide()
 * only slides the strip away; the parts live until destroy().
 */
#include "game/level/display/MobileLevelDataView.h"

#include "base/config/LevelGoalType.h"
#include "base/config/LevelMode.h"
#include "engine/device/DeviceDisplayController.h"
#include "engine/time/TimerUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/display/LevelDataArt.h"
#include "game/level/display/MobileLevelGoalText.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/level/rules/LevelModel.h"
#include "meta/mode/word/VirividChallengeUtil.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

// What a good word brings comes in the busiest frames, so it is drawn while the goal's banner stands.
static void drawAhead() {
    for (const auto* name : {"mcMobileLevelDataStarGold", "mcParticleStarMini", "mcLevelDataContainerGoalGreenFull", "mcGoalCompleteCheck"})
        LevelDataArt::getTexture(name);
    MobileLevelGoalText::prepare();
}

static int getEnergyGoal(LevelModel& level) {
    // The result doubles as a flag: 0 means that the level has no owl, and build() and
    // getStarsScaleByPoints() test it that way.
    const auto* const goal = level.getGoalByType(LevelGoalType::POINTS);
    return goal && LevelMode::hasOwl() ? goal->amount : 0;
}

// Members are initialised in the order of their declaration: `challenge` reads `shown` before it
// is moved from, and `energyGoal` reads `level` after it has been filled.
MobileLevelDataView::MobileLevelDataView(Ref<LevelModel> shown)
    : challenge(make<MobileLevelDataGenericView>(*shown)), level(std::move(shown)), energyGoal(getEnergyGoal(*level)) {}

void MobileLevelDataView::build() {
    const double scale = LevelMaker::UI_SCALE_PCT;
    const auto strip = LevelDataArt::getImage("mcLevelMobile");
    sprite->addChild(strip);
    if (DeviceDisplayController::isIphoneX()) {  // the strip stands below the notch, and plain wood fills the room above it
        const auto band = LevelDataArt::getImage("TopBg");
        sprite->y = std::round(DeviceDisplayController::IPHONEX_NOTCH_OFFSET * scale);
        // The strip has moved down by the notch, so the band goes up by the same amount to begin
        // at the screen's upper edge.
        band->y = -sprite->y;
        sprite->addChildAt(band, 0);
    }
    GpuGlobal::CONTAINER->addChild(sprite);
    // On tall screens the strip is wider than the screen, as much to the left as to the right.
    const double width = strip->width();
    // A strip of 1000 on a stage of 800 gives 500 - 400 = 100. Inside the sprite, the visible part
    // then runs from 100 to 900, which is why the sums below add or subtract the overhang.
    const int overhang = (int(width) >> 1) - (StageUtil::STAGE_WIDTH >> 1);
    sprite->x = -overhang;
    if (Texture::needsPixels) delayedCall(2.2, {this, drawAhead});

    const bool hasDayWords = LevelMode::is(LevelMode::words);
    const auto& disc = *challenge->image;
    LevelDataArt::place(*challenge->image, hasDayWords ? overhang + 4 * scale : energyGoal ? 80 * scale : (width - disc.width()) / 2, 0);
    sprite->addChild(challenge->image);

    // Made on every level, even where it is not added to the strip, so that refreshPoints() and
    // destroy() need no test for it.
    stars = make<MobileLevelDataStarsView>(energyGoal > 0);
    const double right = disc.x + disc.width();
    // Centres the stars between the disc and the visible right edge. With the disc ending at 560,
    // an edge at 900 and stars 200 wide, they start at (560 + 900 - 200) / 2 = 630, which leaves
    // 70 on both sides.
    LevelDataArt::place(*stars->sprite, (right + width - overhang - stars->width()) / 2, 3 * scale);
    if (!hasDayWords) sprite->addChild(stars->sprite);
    if (hasDayWords) {
        addDayWords((right + width - overhang) / 2);
    } else if (energyGoal) {
        energy = make<MobileLevelDataBossView>(energyGoal, level->isBigBoss());
        LevelDataArt::place(*energy->sprite, StageUtil::STAGE_WIDTH >> 1, 7 * scale);
        sprite->addChild(energy->sprite);
        // addScore() reads the position of the part it is given, so the part has to be placed
        // first.
        addScore(*energy->sprite, energy->bar->x, energy->bar->width() - 20 * scale, 14);
    } else {
        addGoals((overhang + disc.x) / 2);
        addScore(*stars->sprite, 0, stars->width(), 18);
    }
    challenge->createText(*sprite, getText(level->challengeCurrentValue));
}

// Side by side, about the middle between the edge of the screen and the moves.
void MobileLevelDataView::addGoals(double middle) {
    const double width = MobileLevelDataGoalView::size(), gap = 4 * LevelMaker::UI_SCALE_PCT;
    const auto count = double(level->vGoals.size());
    for (const auto& goal : level->vGoals) {
        const auto view = goals.emplace_back(make<MobileLevelDataGoalView>(*level, goal));
        // The new view is already counted in goals.size(). Three goals get the offsets -1, 0 and
        // 1, two goals -0.5 and 0.5, in steps of one disc and one gap. No half width is taken off,
        // because a goal's sprite hangs by its middle.
        LevelDataArt::place(*view->sprite, middle + (double(goals.size()) - (count + 1) / 2) * (width + gap), 0);
        sprite->addChild(view->sprite);
    }
}

void MobileLevelDataView::addDayWords(double middle) {
    const double scale = LevelMaker::UI_SCALE_PCT;
    dailyChallenge = ClipLibrary::app().create("mcLevelContainerDallyChallenge");
    for (int id = 0; id < 3; id++) dailyChallenge->text(Text::join("$word_0", id + 1)).setText(VirividChallengeUtil::getWordFromID(id));
    dailyChallenge->setScale(scale);
    LevelDataArt::place(*dailyChallenge, middle - dailyChallenge->width() / 2, 2 * scale);
    sprite->addChild(dailyChallenge);
    addScore(*dailyChallenge, 0, dailyChallenge->width(), 16);
}

void MobileLevelDataView::lightWord(int id) {
    // There is nothing to mark on levels without the words of the day.
    if (!dailyChallenge) return;
    auto& mark = dailyChallenge->child(Text::join("$item_0", id + 1));
    mark.visible = true;
    mark.alpha = 0;
    tween(refTo(&mark), 1).to(Prop::alpha, 1).ease(Ease::quintOut);
}

void MobileLevelDataView::addScore(const DisplayObject& part, double x, double width, double size) {
    const double scale = LevelMaker::UI_SCALE_PCT;
    score = make<TextField>(width, 24 * scale, "0", "fontGamePlayUI4", size * scale);
    LevelDataArt::place(*score, part.x + x, part.y + 33.5 * scale);
    sprite->addChild(score);
}

std::string MobileLevelDataView::getText(int left) const {
    return level->challengeType == LevelChallengeType::TIME ? TimerUtil::getTextBySeconds(left) : std::to_string(left);
}

void MobileLevelDataView::refreshPoints(int points) {
    score->text = std::to_string(points);
    if (energy) energy->refreshValue(points);
    // A share of 0 leaves the bar alone, as with the words of the day. On levels with the owl the
    // bar is hidden but still runs, because its tween is what sets off the sounds of the stars.
    if (const double share = getStarsScaleByPoints(points); share > 0) stars->refreshMaskScale(share);
}

double MobileLevelDataView::getStarsScaleByPoints(int points) const {
    if (energyGoal) return double(points) / energyGoal;
    return dailyChallenge ? 0 : getStarsScale(level->vStarPoints, points);
}

// Each star has its place on the bar, and its points lead exactly there.
double MobileLevelDataView::getStarsScale(const std::vector<int>& needed, int points) {
    // A list that isn't empty must hold three rising numbers above zero, since they are divisors.
    // With 1000, 2000 and 3000, exactly these points give 0.5, 0.7 and 0.9, the places of the
    // stars on an ordinary bar, and 3001 gives 1.
    if (needed.empty()) return 0;  // there are no stars to be seen
    if (points <= needed[0]) return 0.5 * points / needed[0];
    if (points <= needed[1]) return 0.5 + 0.2 * points / needed[1];
    if (points <= needed[2]) return 0.7 + 0.2 * points / needed[2];
    return 1;
}

void MobileLevelDataView::refreshGoal(const LevelGoalModel& goal) {
    if (auto* const view = getGoal(goal)) view->refreshValue(goal.current);
}

MobileLevelDataGoalView* MobileLevelDataView::getGoal(const LevelGoalModel& goal) const {
    for (const auto& view : goals) {
        // The type alone is not enough: goals for single letters can share it and differ only in
        // the letter.
        if (view->type == goal.type && view->letter == goal.letter) return view.get();
    }
    return nullptr;
}

void MobileLevelDataView::refreshChallenge(int left) { challenge->refreshValue(getText(left)); }

Point MobileLevelDataView::getChallengeMiddle() const {
    const auto& disc = *challenge->image;
    return disc.toGlobal({disc.texture->width / 2, disc.texture->height / 2});
}

void MobileLevelDataView::setIndex() {
    // Adding the strip to its own parent again moves it in front of what was added since, such as
    // the board.
    if (auto* const layer = sprite->parent()) layer->addChild(sprite);
}

void MobileLevelDataView::hide() { tween(sprite, 1).to(Prop::y, -sprite->height()).ease(Ease::quintInOut); }

void MobileLevelDataView::destroy() {
    // A second call must not destroy the parts again.
    if (hasEnded()) return;
    if (energy) energy->destroy();
    // The stars are destroyed on their own, since with the words of the day they are not a child
    // of the sprite.
    stars->destroy();
    for (const auto& goal : goals) goal->destroy();
    challenge->destroy();
    sprite->destroy();
    end();
}
