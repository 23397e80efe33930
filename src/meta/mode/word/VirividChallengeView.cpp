#include "meta/mode/word/VirividChallengeView.h"

#include "base/config/LevelMode.h"
#include "base/config/Movies.h"
#include "base/config/NocacheUtil.h"
#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/resource/JSONLoader.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/screen/Screen.h"
#include "engine/sound/SoundController.h"
#include "game/level/flow/LevelController.h"
#include "meta/heart/HeartEvent.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/mode/DictionaryWait.h"
#include "meta/mode/SideModes.h"
#include "meta/mode/word/VirividChallengeUtil.h"
#include "meta/mode/word/WordDayController.h"
#include "meta/social/friend/FacebookData.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "runtime/core/Text.h"
#include "runtime/time/LocalTime.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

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
    loadLevel({});
}

void VirividChallengeView::loadLevel(const Callback& then) {
    const auto name = Text::join(Resource::LEVEL, levelID);
    JSONLoader::load(NocacheUtil::getCacheUrl(Configuration::assets().level(name)), name, then);
}

void VirividChallengeView::onClickPlay() {
    if (!UserDataController::getInstance().model.hasLife())
        return EventBroadcaster::broadcastEvent(HeartEvent(HeartEvent::REQUEST_HEART_BUY_SCREEN));
    if (std::exchange(isStarting, true)) return;
    LevelMode::enter(LevelMode::words);
    GameRequestController::getInstance().sendDailyChallengeMetric("play", LanguageData::LANGUAGE);
    FacebookRequestController::getInstance().sendAppEvent(FacebookData::PLAY_DAILY_CHALLENGE);
    loadLevel({this, &VirividChallengeView::loadBackground});  // again, if it didn't come the first time
}

void VirividChallengeView::loadBackground() {
    const auto movie = SideModes::BACKGROUND_MOVIE;
    Movies::load(movie, movie, {this, &VirividChallengeView::loadPowers}, {this, &VirividChallengeView::onStartFailed});
}

void VirividChallengeView::loadPowers() {
    const auto start = [this](const std::string&) { DictionaryWait::then({this, &VirividChallengeView::initGame}); };
    Movies::load(Resource::POWERS, Resource::POWERS, {this, start}, {this, &VirividChallengeView::onStartFailed});
}

void VirividChallengeView::initGame() {
    if (popup->isClosing) return;
    auto& levels = LevelController::getInstance();
    auto& resources = ResourceManager::getInstance();
    const auto record = Text::join(Resource::LEVEL, levelID);
    if (!WordDayController::getInstance().model || !levels.setDetailsToLevel(levelID, resources.retrieve(record))) {
        resources.clean(record);
        return onStartFailed();
    }
    levels.currentLevelID = levelID;
    VirividChallengeUtil::resetProgress();
    isStarting = false;
    SoundController::getInstance().stopMusic();
    MobileMapScreen::disable();  // until the level begins
    destroy();
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::GAME));
}

// The window stays, and its button tries again.
void VirividChallengeView::onStartFailed() {
    isStarting = false;
    LevelMode::enter(LevelMode::map);
    ConnectionCheckerController::getInstance().showView(true);
}

void VirividChallengeView::hide() {
    if (popup) popup->hide();
}

void VirividChallengeView::destroy() {
    if (hasEnded()) return;
    if (isStarting) LevelMode::enter(LevelMode::map);
    end();
    if (popup) popup->destroy();
}
