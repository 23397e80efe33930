#include "game/level/detail/MobileLevelDetailView.h"

#include "base/analytics/AppsFlyerController.h"
#include "base/config/LevelGoalType.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/Screen.h"
#include "engine/sound/SoundController.h"
#include "engine/util/StageUtil.h"
#include "engine/window/WindowScale.h"
#include "game/booster/BoosterController.h"
#include "game/level/display/LevelGoalForeignUtil.h"
#include "game/level/display/LevelGoalUtil.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelTracking.h"
#include "game/word/MobileWordsController.h"
#include "meta/heart/HeartEvent.h"
#include "meta/loading/GameLoaderView.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/social/ranking/RankingController.h"
#include "meta/social/ranking/RankingPanel.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

MobileLevelDetailView::MobileLevelDetailView(Ref<LevelModel> shown)
    : content(ClipLibrary::app().create("mcLevelDetail")), level(std::move(shown)) {
    using namespace LanguageKey;
    const auto goal = Text::lower(LanguageData::localize(GOAL));
    content->text("$goalTitle").setText(Text::upper(Text::part(goal, 0, 1)) + Text::part(goal, 1));
    content->text("$booster").setText(LanguageData::localize(BOOSTER_HELP));
    content->text("$level").setText(Text::join(LanguageData::localize(STAGE), " ", level->number));
    content->text("$play.$text").setText(LanguageData::localize(PLAY));
    content->clip("$bg").goToAndStop(level->number % 20 == 0 ? 4 : level->number % 10 == 0 ? 3 : 1);
    content->child("$ranking").visible = false;  // it is a panel of its own
    setStars();
    setGoals();
}

// Of an owl that hasn't been beaten yet, its picture.
void MobileLevelDetailView::setStars() {
    const bool hasOwl = level->number % 10 == 0 && level->maxStars <= 0;
    content->child("$owls").visible = hasOwl;
    content->child("$stars").visible = !hasOwl;
    content->clip("$owls").goToAndStop(level->number % 20 == 0 ? 2 : 1);
    for (int star = 1; star <= 3; star++) content->child(Text::join("$stars.$star_0", star, ".$gold")).visible = level->maxStars >= star;
}

void MobileLevelDetailView::setGoals() {
    const auto& goals = level->vGoals;
    const bool hasTwo = goals.size() > 1;
    if (level->number % 10 == 0) {
        content->clip("$goal1").goToAndStop(level->number % 20 == 0 ? "owl_2" : "owl_1");
    } else {
        LevelGoalUtil::showIcon(content->clip("$goal1"), goals.front(), level->wordSize);
    }
    if (hasTwo) LevelGoalUtil::showIcon(content->clip("$goal2"), goals[1], level->wordSize);
    content->child("$goal2").visible = hasTwo;

    const auto sentence = LevelGoalUtil::getTextByGoalType(*level);
    auto &narrow = content->text("$description"), &wide = content->text("$description_big");
    wide.visible = hasTwo;
    wide.setMarkup(sentence);
    narrow.visible = !hasTwo;
    narrow.setText(Text::replace(sentence, "<br>", " "));
    LevelGoalForeignUtil::checkForeign(narrow, *level);
}

void MobileLevelDetailView::build() {
    const double scale = getWindowScale();
    auto& boosters = BoosterController::getInstance();
    boosters.createView(*content, *level);
    gpuObject = make<GpuObject>(*content, scale);
    boosters.addEvents(gpuObject);
    gpuObject->updateButtonsIndex();

    ranking = make<RankingPanel>(level->number % 10 == 0, scale);
    ranking->sprite->x = std::round(5 * scale);
    ranking->sprite->y = std::round(491 * scale);
    container->addChild(ranking->sprite);
    container->addChild(gpuObject->container);
    container->x = (StageUtil::STAGE_WIDTH - int(container->width())) / 2;
    container->y = (StageUtil::STAGE_HEIGHT - int(ranking->sprite->y + ranking->height())) / 2;
    popup = make<Popup>(container, Popup::Options{.bar = Popup::Bar::hidden, .onClosed = {this, &MobileLevelDetailView::destroy}});
    gpuObject->addEventToButton("$play", {this, &MobileLevelDetailView::onClickPlay});
    gpuObject->addEventToButton("$close", {this, &MobileLevelDetailView::hide});
    ranking->dropIn(0.5);
    delayedCall(Settings::TIME_STEP, {this, [this] { RankingController::getInstance().loadAndShowRankinByLevelID(level->id, ranking); }});

    const bool isFirstOnMap = level->number == 2 && UserDataController::getInstance().model.maxLevel == 2;
    if (isFirstOnMap) AppsFlyerController::getInstance().trackEvent(AppsFlyerEventData::LEVEL_002_MAP, "", true);
}

void MobileLevelDetailView::onClickPlay() {
    LevelController::getInstance().model.endlessModel = nullptr;
    LevelTracking::trackButton(*level, "play");
    auto& player = UserDataController::getInstance();
    if (!player.model.hasLife()) return EventBroadcaster::broadcastEvent(HeartEvent(HeartEvent::REQUEST_HEART_BUY_SCREEN));
    if (!BoosterController::getInstance().model.isBoosterOk(*level)) return;
    player.saveLastAction(level->number, UserLastAction::PLAY);
    gpuObject->removeEvents();                    // the back key comes too late
    make<GameLoaderView>(*Stage::get().classic);  // which takes the touches
    SoundController::getInstance().stopMusic();
    delayedCall(0.5, {this, &MobileLevelDetailView::initGame});
}

void MobileLevelDetailView::initGame() {
    if (UserDataController::getInstance().model.maxLevel > 1) MobileWordsController::getInstance().createGridWords();
    MobileMapScreen::disable();  // until the level begins
    destroy();
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::GAME));
}

void MobileLevelDetailView::hide() {
    gpuObject->removeEvents();
    ranking->rise();
    popup->hide();
}

void MobileLevelDetailView::destroy() {
    if (hasEnded()) return;
    LevelController::getInstance().detail = nullptr;
    BoosterController::getInstance().destroyView();
    RankingController::getInstance().destroy();
    ranking->destroy();
    gpuObject->destroy(true);
    end();
    popup->destroy();
}
