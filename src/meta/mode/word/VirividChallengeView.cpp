/*
 * Leads the player from the invitation into the game. build loads the movie, create fills the
 * window and fetches the level ahead of the click, onClickPlay orders the level with its movies,
 * and initGame either starts the game or leaves the window open. From the click until initGame,
 * isLoading is true and the mode is already words, so whatever breaks off in between has to set
 * the mode back to map. A failed movie, a closed window and a started game all lead to destroy.
 */
#include "meta/mode/word/VirividChallengeView.h"

#include "base/config/LevelMode.h"
#include "base/config/Movies.h"
#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/mode/LevelDownload.h"
#include "meta/mode/ModeUtil.h"
#include "meta/mode/SideModes.h"
#include "meta/mode/word/VirividChallengeUtil.h"
#include "meta/mode/word/WordDayController.h"
#include "meta/social/friend/FacebookData.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "runtime/core/Text.h"
#include "runtime/time/LocalTime.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

// Fixed for the life of the window, so that the early fetch and the later order name the same file
// even when midnight passes between them. A weekday of 6 gives "D7".
VirividChallengeView::VirividChallengeView() : levelID(Text::join("D", LocalTime::now().weekday + 1)) {}

// "Loading..." covers the map until the window does.
void VirividChallengeView::build() {
    Movies::load(Resource::CHALLENGE, Resource::CHALLENGE, {this, &VirividChallengeView::create}, {this, &VirividChallengeView::destroy},
                 true);
}

void VirividChallengeView::create() {
    const auto content = ResourceManager::getInstance().getDisplayObjectFromResource(Resource::CHALLENGE, "mcDailyChallenge");
    if (!content) return destroy();
    using namespace LanguageKey;
    content->text("$title").setText(LanguageData::localize(DAILY_CHALLENGE));
    content->text("$number").setText(std::to_string(REWARD));
    content->text("$bars").setText(LanguageData::localize(BARS));
    content->text("$button.$text").setText(LanguageData::localize(PLAY));
    content->text("$description").setMarkup(LanguageData::localize(FIND_WORD_OF_DAY_AND_GOLD));
    popup = make<Popup>(*content, Popup::Options{.bar = Popup::Bar::hidden, .onClosed = {this, &VirividChallengeView::destroy}});
    popup->window->addEventToButton("$button", {this, &VirividChallengeView::onClickPlay});
    popup->window->addEventToButton("$close", {this, &VirividChallengeView::hide});
    LevelDownload::fetch(Text::join(Resource::LEVEL, levelID));
}

void VirividChallengeView::onClickPlay() {
    // The life check stands first, for a refusal must leave isLoading false. The exchange then
    // drops further clicks while the download runs.
    if (!ModeUtil::checkLife() || std::exchange(isLoading, true)) return;
    LevelMode::enter(LevelMode::words);
    GameRequestController::getInstance().sendDailyChallengeMetric("play", LanguageData::LANGUAGE);
    FacebookRequestController::getInstance().sendAppEvent(FacebookData::PLAY_DAILY_CHALLENGE);
    const LevelDownload::Order order{.id = levelID,
                                     .number = 0,
                                     .file = Text::join(Resource::LEVEL, levelID),
                                     .movies = {std::string(Resource::POWERS)},
                                     .background = std::string(SideModes::BACKGROUND_MOVIE)};
    make<LevelDownload>(order, CallbackWith<bool>{this, &VirividChallengeView::initGame});
}

// When the level or the words can't be had, the window stays, and its button tries again.
void VirividChallengeView::initGame(bool isReady) {
    // Cleared before showGameScreen receives destroy as its callback; otherwise destroy would set
    // the mode back to map under the new game.
    isLoading = false;
    if (!isReady || !WordDayController::getInstance().model) {
        LevelMode::enter(LevelMode::map);
        return ConnectionCheckerController::getInstance().showView(true);
    }
    // The model outlives an attempt, so words found in the last one would still count.
    VirividChallengeUtil::resetProgress();
    ModeUtil::showGameScreen({this, &VirividChallengeView::destroy});
}

void VirividChallengeView::hide() {
    if (popup) popup->hide();
}

void VirividChallengeView::destroy() {
    if (hasEnded()) return;
    // The window closes during the download and no game follows, so the mode entered by the click
    // is taken back.
    if (isLoading) LevelMode::enter(LevelMode::map);
    // Comes before the popup goes, so that a further destroy through its onClosed returns at the
    // first line.
    end();
    if (popup) popup->destroy();
}
