/*
 * Builds the window between two endless levels, with the ranking below it, and starts the next
 * level. All figures are taken from the run in the constructor and don't follow later changes.
 * Play passes a check for lives, then waits for the powers' movie and the dictionary before
 * initGame starts the level. Starting and closing both go through the controller's hideDetail,
 * which calls hide here, and the popup calls destroy when it has closed.
 */
#include "meta/mode/endless/VirividChallengeDetailView.h"

#include "base/config/Movies.h"
#include "base/language/LanguageData.h"
#include "engine/resource/Resource.h"
#include "engine/util/NumberUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/WindowScale.h"
#include "game/level/flow/GameController.h"
#include "game/level/flow/LevelController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/mode/DictionaryWait.h"
#include "meta/mode/ModeUtil.h"
#include "meta/mode/endless/VirividChallengeController.h"
#include "meta/social/ranking/RankingPanel.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

VirividChallengeDetailView::VirividChallengeDetailView(const VirividChallengeModel& run)
    : content(ClipLibrary::app().create("mcChallengeDetail")), levelID(Text::join(run.goalType, "_", run.currentLevel)) {
    const auto challenge = LanguageData::localize(LanguageKey::CHALLENGE_RMW);
    content->text("$level").setText(Text::join(challenge, " ", run.currentLevel));
    content->text("$highscore").setText(Text::join(challenge, " ", run.maxLevel));
    content->text("$points").setText(LanguageData::localize(LanguageKey::POINTS));
    content->text("$points_value").setText(NumberUtil::round(std::to_string(run.points)));
    content->text("$play.$text").setText(LanguageData::localize(LanguageKey::PLAY));
    content->child("$play.$thunder_cost").visible = false;
}

void VirividChallengeDetailView::build() {
    constexpr double RANKING = 471, HEIGHT = RANKING + 133;  // in units of the window
    // Window and ranking together are 604 units high and may take at most 95% of the stage. On a
    // stage 906 high the limit is 0.95 * 906 / 604 = 1.425, so a window scale of 2 comes down to
    // that.
    const double scale = std::min(getWindowScale(), 0.95 * StageUtil::STAGE_HEIGHT / HEIGHT);
    window = make<GpuObject>(*content, scale);
    window->updateButtonsIndex();
    ranking = make<RankingPanel>(false, scale);
    ranking->sprite->x = std::round(5 * scale);
    ranking->sprite->y = std::round(RANKING * scale);

    const auto both = make<Container>();
    // Added first, so the ranking lies behind the window.
    both->addChild(ranking->sprite);
    both->addChild(window->container);
    // The width is measured, so both parts must have been added; the height below is the planned
    // one.
    both->x = std::round((StageUtil::STAGE_WIDTH - both->width()) / 2);
    both->y = std::round((StageUtil::STAGE_HEIGHT - HEIGHT * scale) / 2);
    popup = make<Popup>(both, Popup::Options{.bar = Popup::Bar::hidden, .onClosed = {this, &VirividChallengeDetailView::destroy}});
    window->addEventToButton("$play", {this, &VirividChallengeDetailView::onClickPlay});
    window->addEventToButton("$close", {this, &VirividChallengeDetailView::onClickClose});
    ranking->dropIn(0.5);
}

void VirividChallengeDetailView::onClickPlay() {
    // Set before the check for lives, so it stands even if the level doesn't start.
    LevelController::getInstance().currentLevelID = levelID;
    if (!ModeUtil::checkLife()) return;
    const auto start = [this](const std::string&) { DictionaryWait::then({this, &VirividChallengeDetailView::initGame}); };
    Movies::load(Resource::POWERS, Resource::POWERS, {this, start});
}

void VirividChallengeDetailView::initGame() {
    // The player may have closed the window during the waits. A second click on play also ends
    // here, since the first start has already begun to close it.
    if (popup->isClosing) return;
    MobileMapScreen::disable();  // until the level begins
    GameController::getInstance().initGame();
    // Comes last, because the controller gives up its reference to this window here.
    VirividChallengeController::getInstance().hideDetail();
}

void VirividChallengeDetailView::onClickClose() {
    auto& controller = VirividChallengeController::getInstance();
    MobileMapScreen::disable();  // until the map is there
    controller.hideDetail();
    // Bound to the controller, since this window may have ended before the second is over.
    delayedCall(1, {&controller, ModeUtil::showMap});
}

void VirividChallengeDetailView::hide() {
    // Removed first, so that no button answers while the window closes.
    window->removeEvents();
    ranking->rise();
    popup->hide();
}

void VirividChallengeDetailView::destroy() {
    if (hasEnded()) return;
    ranking->destroy();
    window->destroy(true);
    // Ended before the popup is destroyed: should that call back here, the check at the top
    // returns at once.
    end();
    popup->destroy();
}
