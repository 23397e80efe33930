/*
 * Shows the daily challenge's window and acts on its main button, which plays a stage or hands out
 * the prize. Which of the two it does is fixed when the window is made, so a new stage needs a new
 * window. Playing and closing both end in hide; the popup then calls destroy once it has closed,
 * and isClose tells destroy whether the map follows or a level.
 */
#include "meta/mode/daily/DailyChallengeView.h"

#include "base/config/DailyChallengeUtil.h"
#include "base/language/LanguageData.h"
#include "base/player/PowerNames.h"
#include "engine/sound/SoundController.h"
#include "engine/util/NumberUtil.h"
#include "game/level/display/LevelDataGold.h"
#include "game/level/flow/GameController.h"
#include "game/level/flow/LevelController.h"
#include "game/level/result/LevelResultContinueData.h"
#include "game/word/MobileWordsController.h"
#include "meta/map/AssetController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/mode/ModeUtil.h"
#include "meta/mode/daily/DailyChallengeArt.h"
#include "meta/mode/daily/DailyChallengeController.h"
#include "meta/reward/daily/DailyRewardData.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

// What the frames 2, 3 and 4 of a prize's icon show.
constexpr std::string_view POWERS[] = {PowerNames::SHUFFLE, PowerNames::SPECIAL_PIECE, PowerNames::HAMMER};

SoundController& sound() { return SoundController::getInstance(); }

}

// The members are set in the order of their declaration, and the choice of the clip needs
// isFinished, so that must stay declared before content.
DailyChallengeView::DailyChallengeView()
    : frame(DailyChallengeUtil::getFrameByCurrentDay()),
      isFinished(DailyChallengeUtil::currentLevel >= DailyChallengeUtil::FINISHED),
      content(ClipLibrary::app().create(isFinished ? "mcDallyChallengeResult" : "mcDallyChallenge")) {
    content->clip("$bg").goToAndStop(frame);
    content->clip("$ruzu").goToAndStop(frame);
    content->clip("$bg_inner").goToAndStop(isFinished ? 2 : 1);
    DailyChallengeArt::showStages(*content, 2);
    showPrize();
    setTexts();
}

// Gold and three powers are drawn in a row; what is left of them moves to the middle.
void DailyChallengeView::showPrize() {
    const auto prize = DailyChallengeController::getPrize();
    content->text("$amount_01").setText(std::to_string(prize.gold));
    int last = 1;
    for (int power = 0; power < 3; power++) {
        // Powers fill the places from 2 on without gaps. A prize whose only power is the hammer
        // shows frame 4 in $icon_02 and leaves last at 2.
        if (prize.items.contains(std::string(POWERS[power]))) content->clip(Text::join("$icon_0", ++last)).goToAndStop(power + 2);
    }
    // Without gold the first place is empty and the row moves 40 to the left. Gold with a single
    // power is a short row and moves 92 to the right.
    const double shift = prize.gold == 0 ? -40 : last == 2 ? 92 : 0;
    for (int place = 1; place <= 4; place++) {
        for (const auto* const kind : {"$icon_0", "$amount_0"}) {
            // Icon and amount are looked up at all four places, also at those to be hidden, so
            // both clips must have them all.
            auto& part = content->child(Text::join(kind, place));
            part.visible = place == 1 ? prize.gold > 0 : place <= last;
            part.x += shift;
        }
    }
}

void DailyChallengeView::setTexts() {
    using namespace LanguageKey;
    // Frames count from 1 and the days from 0: frame 3 asks for day 2.
    content->text("$title").setText(DailyRewardData::getDayByID(frame - 1, LanguageData::LANGUAGE));
    const auto description = isFinished ? DAILY_CHALLENGE_COMPLETE_DESCRIPTION : DAILY_CHALLENGE_DESCRIPTION;
    content->text("$description").setMarkup(LanguageData::localize(description));
    content->text("$play.$text").setText(LanguageData::localize(isFinished ? TO_CONTINUE : PLAY));
}

void DailyChallengeView::build() {
    LevelResultContinueData::cont = 0;
    sound().stopMusic();
    sound().playMainmenu();
    popup = make<Popup>(*content, Popup::Options{.darkness = 0.5,
                                                 .bar = Popup::Bar::hidden,
                                                 .onShown = {this, &DailyChallengeView::onShown},
                                                 .onClosed = {this, &DailyChallengeView::destroy}});
    popup->window->addEventToButton("$close", {this, &DailyChallengeView::onClickClose});
    popup->window->addEventToButton("$play", {this, &DailyChallengeView::onClickPlay});
}

void DailyChallengeView::onShown() {
    if (isFinished) delayedCall(0.1, {this, [] { sound().playSoundFX("sFireworksLong"); }});
}

void DailyChallengeView::onClickPlay() {
    if (isFinished) return givePrize();
    // Asked before anything is loaded or hidden, so a refusal leaves the window as it was.
    if (ModeUtil::checkLife()) startStage();
}

// A stage whose file can't be read doesn't start; the window stays, and can be closed.
void DailyChallengeView::startStage() {
    // Stages count from 1 and the list from 0, so stage 1 plays the first entry.
    const int number = DailyChallengeUtil::getLevels()[size_t(DailyChallengeUtil::currentLevel - 1)];
    const auto id = NumberUtil::getTextByNumber(number, 100);
    auto& levels = LevelController::getInstance();
    const auto level = levels.setDetailsToLevel(id, LevelController::readFile(id));
    if (!level) return;
    // Both are set only after the level has been read, so a failed read doesn't replace them. They
    // come before createGridWords, which is given no level.
    levels.currentLevelID = id;
    levels.currLevelModel = level;
    MobileWordsController::getInstance().createGridWords();
    sound().stopMusic();
    sound().playGame(number);
    MobileMapScreen::disable();  // until the level begins
    hide();
    // Bound to the GameController and not to this window, which is closing and may have ended by
    // then.
    delayedCall(0.2, {&GameController::getInstance(), &GameController::initGame});
    DailyChallengeUtil::sendDailyChallengeAnalyticsData("CHALLENGE_START");
}

// The prize is the player's when its gold has flown to the top bar.
void DailyChallengeView::givePrize() {
    // From here on neither play nor close answers, so the prize can't be asked for twice, and the
    // timer below closes the window.
    popup->window->removeEvents();
    UserInterfaceController::getInstance().show();
    // A prize without gold has nothing that flies, but is paid after the same second.
    if (const int gold = DailyChallengeController::getPrize().gold)
        LevelDataGold::createGold(popup->window->getButton("$play")->button.get(), gold);
    delayedCall(1, {&DailyChallengeController::getInstance(), &DailyChallengeController::collectPrize});
    // Later than the payment, so the map that follows finds the prize collected and the stage read
    // anew.
    delayedCall(1.6, {this, &DailyChallengeView::onClickClose});
}

void DailyChallengeView::onClickClose() {
    // Set before hide, because destroy reads it when the popup has closed.
    isClose = true;
    MobileMapScreen::disable();  // until the map is there
    hide();
}

void DailyChallengeView::hide() { popup->hide(); }

void DailyChallengeView::destroy() {
    // Both the popup's closing and loadAndShow lead here, so a second call must do nothing.
    if (hasEnded()) return;
    // The controller's reference may be the last one and is dropped below; this one keeps the
    // window alive to the end of the method.
    const auto self = refTo(this);
    end();
    popup->destroy();
    auto& open = DailyChallengeController::getInstance().view;
    // A newer window that has taken this one's place in the controller stays there.
    if (open == self) open = nullptr;
    // When a stage has been started, the method ends here: the background is still needed behind
    // the board.
    if (!isClose) return;
    AssetController::getInstance().manager.removeTexture(DailyChallengeController::BACKGROUND);
    ModeUtil::showMap();
}
