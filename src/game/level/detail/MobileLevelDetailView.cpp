/*
 * Fills the window shown before a level and leads from it either into the game or back to the map.
 * The constructor writes the texts, stars and goals into the clip; build then turns that clip into
 * buttons and pictures, so it has to run before hide or destroy. Play checks lives and boosters,
 * loads in delayed steps and ends in initGame. Closing goes through hide, whose popup calls
 * destroy once it has closed. Both ways meet in destroy, which works only once.
 */
#include "game/level/detail/MobileLevelDetailView.h"

#include "base/analytics/AppsFlyerController.h"
#include "base/config/LevelGoalType.h"
#include "base/language/LanguageController.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/Screen.h"
#include "engine/sound/SoundController.h"
#include "engine/storage/States.h"
#include "engine/util/StageUtil.h"
#include "engine/window/WindowScale.h"
#include "game/booster/BoosterController.h"
#include "game/level/display/LevelGoalForeignUtil.h"
#include "game/level/display/LevelGoalUtil.h"
#include "game/level/flow/GameController.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "game/level/flow/LevelTracking.h"
#include "game/word/WordLists.h"
#include "meta/heart/HeartEvent.h"
#include "meta/loading/GameLoaderView.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/mode/DictionaryWait.h"
#include "meta/social/ranking/RankingController.h"
#include "meta/social/ranking/RankingPanel.h"
#include "runtime/core/Text.h"
#include "runtime/device/Memory.h"
#include "runtime/display/Stage.h"
#include "runtime/display/Worker.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

// In the room that the map's windows have left: no other pictures need as much.
static void loadBoardPictures() {
    Worker::run(Memory::trim, [] {});
    GameController::getInstance().loadPictures();
}

MobileLevelDetailView::MobileLevelDetailView(Ref<LevelModel> shown)
    : content(ClipLibrary::app().create("mcLevelDetail")), level(std::move(shown)) {
    using namespace LanguageKey;
    const auto goal = Text::lower(LanguageData::localize(GOAL));
    content->text("$goalTitle").setText(Text::upper(Text::part(goal, 0, 1)) + Text::part(goal, 1));
    content->text("$booster").setText(LanguageData::localize(BOOSTER_HELP));
    content->text("$level").setText(Text::join(LanguageData::localize(STAGE), " ", level->number));
    content->text("$play.$text").setText(LanguageData::localize(PLAY));
    // The big boss is asked for first, so a level that answers yes to both questions gets frame 4
    // and not 3.
    content->clip("$bg").goToAndStop(level->isBigBoss() ? 4 : level->isBoss() ? 3 : 1);
    content->child("$ranking").visible = false;  // it is a panel of its own
    setStars();
    setGoals();
    LanguageController::checkForeign(*content);
}

// Of an owl that hasn't been beaten yet, its picture.
void MobileLevelDetailView::setStars() {
    // The owl gives way to the stars as soon as a boss level has one star.
    const bool hasOwl = level->isBoss() && level->maxStars <= 0;
    content->child("$owls").visible = hasOwl;
    content->child("$stars").visible = !hasOwl;
    content->clip("$owls").goToAndStop(level->isBigBoss() ? 2 : 1);
    // With maxStars at 2 the gold of stars 1 and 2 is seen, and that of star 3 is not.
    for (int star = 1; star <= 3; star++) content->child(Text::join("$stars.$star_0", star, ".$gold")).visible = level->maxStars >= star;
}

void MobileLevelDetailView::setGoals() {
    const auto& goals = level->vGoals;
    const bool hasTwo = goals.size() > 1;
    // A boss level shows its owl instead of the first goal's icon. Other levels must have at least
    // one goal, since front is read without a check.
    if (level->isBoss()) {
        content->clip("$goal1").goToAndStop(level->isBigBoss() ? "owl_2" : "owl_1");
    } else {
        LevelGoalUtil::showIcon(content->clip("$goal1"), goals.front(), level->wordSize);
    }
    if (hasTwo) LevelGoalUtil::showIcon(content->clip("$goal2"), goals[1], level->wordSize);
    content->child("$goal2").visible = hasTwo;

    // Both text fields are filled but only one is seen. The wide one, for two goals, keeps the
    // markup with its line breaks; the narrow one gets plain text, so its breaks become spaces.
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
    // The boosters go into the clip before the GpuObject is made from it, and their events need
    // that object, so these steps can't change places.
    boosters.createView(*content, *level);
    gpuObject = make<GpuObject>(*content, scale);
    boosters.addEvents(gpuObject);
    gpuObject->updateButtonsIndex();

    ranking = make<RankingPanel>(level->isBoss(), scale);
    ranking->sprite->x = std::round(5 * scale);
    ranking->sprite->y = std::round(491 * scale);
    // Added first, the ranking lies behind the window.
    container->addChild(ranking->sprite);
    container->addChild(gpuObject->container);
    container->x = (StageUtil::STAGE_WIDTH - int(container->width())) / 2;
    // The height is taken down to the ranking's lower edge, so window and ranking are centred as
    // one block.
    container->y = (StageUtil::STAGE_HEIGHT - int(ranking->sprite->y + ranking->height())) / 2;
    popup = make<Popup>(container, Popup::Options{.bar = Popup::Bar::hidden, .onClosed = {this, &MobileLevelDetailView::destroy}});
    gpuObject->addEventToButton("$play", {this, &MobileLevelDetailView::onClickPlay});
    gpuObject->addEventToButton("$close", {this, &MobileLevelDetailView::onClickClose});
    ranking->dropIn(0.5);
    delayedCall(Settings::TIME_STEP, {this, [this] { RankingController::getInstance().loadAndShowRankinByLevelID(level->id, ranking); }});

    // This event is tracked once: when level 2 is opened while it is the furthest the player has
    // come. The stored key stops it from then on, whatever its value.
    const bool isFirstOnMap = level->number == 2 && UserDataController::getInstance().model.maxLevel == 2;
    const auto key = Text::join(States::GAME_NAME, AppsFlyerEventData::LEVEL_002_MAP);
    if (!isFirstOnMap || !States::getData(key).isNull()) return;
    AppsFlyerController::getInstance().trackEvent(AppsFlyerEventData::LEVEL_002_MAP, "", true);
    States::setData(key, "true");
}

void MobileLevelDetailView::onClickPlay() {
    LevelController::getInstance().model.endlessModel = nullptr;
    LevelTracking::trackButton(*level, "play");
    auto& player = UserDataController::getInstance();
    // A refusal for want of a life or over the boosters returns before the events are removed, so
    // the buttons still work and the player can try again. Nothing is saved until both checks have
    // passed.
    if (!player.model.hasLife()) return EventBroadcaster::broadcastEvent(HeartEvent(HeartEvent::REQUEST_HEART_BUY_SCREEN));
    if (!BoosterController::getInstance().model.isBoosterOk(*level)) return;
    player.saveLastAction(level->number, UserLastAction::PLAY);
    gpuObject->removeEvents();  // another finger may lie on one already
    make<GameLoaderView>(*Stage::get().classic);
    SoundController::getInstance().stopMusic();
    WordLists::getInstance().dataPerFrame = WordLists::DATA_PER_FRAME;
    delayedCall(0.1, {&GameController::getInstance(), loadBoardPictures});  // after those of the tip
    // Half a second after the press the wait for the dictionary begins, and initGame runs when
    // that is over. The board's pictures have been asked for 0.4 seconds earlier.
    delayedCall(0.5, {this, [this] { DictionaryWait::then({this, &MobileLevelDetailView::initGame}); }});
}

void MobileLevelDetailView::initGame() {
    MobileMapScreen::disable();  // until the level begins
    // The window goes at once, without hide and its closing movement. What follows uses nothing of
    // this object.
    destroy();
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::GAME));
}

// Only announces the wish to close; the window is not hidden here.
void MobileLevelDetailView::onClickClose() { EventBroadcaster::broadcastEvent(LevelDetailEvent(LevelDetailEvent::CLOSE, "")); }

void MobileLevelDetailView::hide() {
    // The buttons are cut off first, so that none can be pressed while the window is on its way
    // out.
    gpuObject->removeEvents();
    BoosterController::getInstance().model.letGo();
    ranking->rise();
    popup->hide();
}

void MobileLevelDetailView::destroy() {
    // The popup calls this when it has closed, and initGame calls it directly. Whichever comes
    // second stops here, before anything is destroyed twice.
    if (hasEnded()) return;
    LevelController::getInstance().detail = nullptr;
    BoosterController::getInstance().destroyView();
    RankingController::getInstance().destroy();
    ranking->destroy();
    gpuObject->destroy(true);
    // Ended before the popup is destroyed, so a call coming back from the popup would return at
    // the top.
    end();
    popup->destroy();
}
