/*
 * Builds the window after a level, won or lost, and leads the player out of it. build fills
 * container from back to front, with addWin or addLose for the middle, and gives it to a Popup,
 * whose onShown starts the counting of the points. The buttons and the back key end in
 * leaveForMap, onClickTryAgain or onClickClose, which call LevelResultController::destroyResult
 * before the next screen comes. Whatever must still happen after that is bound to longer-lived
 * objects, not to this window.
 */
#include "game/level/result/MobileLevelResultView.h"

#include <numbers>

#include "base/config/LevelGoalType.h"
#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/picture/GpuAnimationUtil.h"
#include "engine/picture/ImageUtil.h"
#include "engine/screen/Screen.h"
#include "engine/sound/SoundController.h"
#include "engine/sound/SoundManager.h"
#include "engine/util/NumberUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/BackKey.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/WindowScale.h"
#include "game/booster/BoosterController.h"
#include "game/level/display/Confetti.h"
#include "game/level/display/LevelDataMotion.h"
#include "game/level/display/LevelGoalUtil.h"
#include "game/level/flow/GameController.h"
#include "game/level/flow/LevelTracking.h"
#include "game/level/result/LevelResultController.h"
#include "game/level/result/MobileLevelResultStars.h"
#include "game/word/WordLists.h"
#include "meta/heart/HeartEvent.h"
#include "meta/loading/GameLoaderView.h"
#include "meta/map/AssetController.h"
#include "meta/mode/SideModes.h"
#include "meta/mode/word/VirividChallengeUtil.h"
#include "meta/social/friend/LikeController.h"
#include "meta/social/ranking/RankingController.h"
#include "meta/social/ranking/RankingPanel.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/display/Worker.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

// In units of the window, from its top.
constexpr double WIDTH = 480, HEIGHT = 636, BACKGROUND = 47, SCENE = 76, CHARACTER = 196, POINTS = 350, BUTTON = 421, RANKING = 503;
// Serves both the panel and the character that is played apart from it, so that the two stay in
// line.
constexpr Point LOSE_PANEL = {44, 52};

void showMap() { EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::MAP)); }

int getTop() { return UserInterfaceController::getInstance().height(); }

}

// The flags read the member level, since ended has been moved from by then. That works only while
// level is declared before them in the class.
MobileLevelResultView::MobileLevelResultView(Ref<LevelModel> ended)
    : level(std::move(ended)), scale(getWindowScale()), isWin(!level->wasLost), isBoss(level->isBoss()), isBigBoss(level->isBigBoss()) {}

void MobileLevelResultView::build() {
    // Made even when the mode has no ranking, because dropIn and destroy are called on it without
    // a test. Then it just isn't added to the window.
    ranking = make<RankingPanel>(isBoss, scale);
    ranking->sprite->x = std::round(5 * scale);
    ranking->sprite->y = std::round(RANKING * scale);
    if (LevelMode::hasRanking()) container->addChild(ranking->sprite);
    addPicture(isBoss ? "LevelResultBossBackground.png" : "LevelResultBackground.png", BACKGROUND);
    addPicture(isWin && level->stars == 3 ? "LevelResultGoldFrame.png" : "LevelResultFrame.png", BACKGROUND);
    isWin ? addWin() : addLose();
    addPicture(isBigBoss ? "LevelResultChapterTitle.png" : isBoss ? "LevelResultSectionTitle.png" : "LevelResultTitle.png", 0);
    addText(*container, {100, 4, 280, 46}, SideModes::getResultTitle(*level), "fontGamePlayUI1", 36);
    if (!isWin) addButton("LevelResultClose.png", 425, 18, &MobileLevelResultView::onClickClose);

    container->x = (StageUtil::STAGE_WIDTH - int(WIDTH * scale)) / 2;
    // On a stage too low for the window the top bar sets the place: with a height of 600 at scale
    // 1, (600 - 636) / 2 is -18, so the window starts at getTop() and runs out at the bottom
    // instead.
    container->y = std::max((StageUtil::STAGE_HEIGHT - int(HEIGHT * scale)) / 2, getTop());
    // The level's background has a dusk of its own, and the top bar comes by for the gold and the life.
    popup = make<Popup>(container, Popup::Options{.darkness = 0, .delay = 0.1, .onShown = {this, &MobileLevelResultView::countUp}});
    ranking->dropIn(0.6);
    // The window waits a moment before it comes, and what can be drawn then is not drawn now.
    if (isWin && level->stars >= 3) delayedCall(2 * Settings::TIME_STEP, {this, &MobileLevelResultView::addShine});
    // Put off twice as long as the shine, so that the two don't come at the same moment.
    if (LevelMode::hasRanking()) delayedCall(4 * Settings::TIME_STEP, {this, &MobileLevelResultView::loadRanking});
    BackKey::bind(getWayOut());
}

void MobileLevelResultView::loadRanking() { RankingController::getInstance().loadAndShowRankinByLevelID(level->id, ranking); }

// build binds this and destroy unbinds it, each with a callback made anew. Both name the same
// method because isWin is const.
Callback MobileLevelResultView::getWayOut() {
    return {this, isWin ? &MobileLevelResultView::onClickContinue : &MobileLevelResultView::onClickClose};
}

Ref<Image> MobileLevelResultView::addPicture(const char* name, double y) {
    const auto image = make<Image>(AssetController::getInstance().getTexture(name));
    image->setScale(scale);
    // The width already includes the scale set above: a picture 400 wide at scale 1.5 takes 600 of
    // the window's 720 and starts at 60.
    image->x = std::round((WIDTH * scale - image->width()) / 2);
    image->y = std::round(y * scale);
    container->addChild(image);
    return image;
}

Ref<Button> MobileLevelResultView::addButton(const char* name, double x, double y, void (MobileLevelResultView::*onClick)()) {
    const auto button = make<Button>(AssetController::getInstance().getTexture(name));
    button->setScale(scale);
    button->x = std::round(x * scale);
    button->y = std::round(y * scale);
    button->onTrigger.add({this, [=, this] {
                               SoundController::getInstance().playSoundFX("sClick");
                               (this->*onClick)();
                           }});
    container->addChild(button);
    return button;
}

// The box is in units of the window, or of the button when that is the parent. At scale 1.5 a box
// 200 wide becomes a field of 300 in container, but stays 200 in a button.
Ref<TextField> MobileLevelResultView::addText(Container& parent, const Rect& box, std::string text, const char* font, double size) {
    const double grown = &parent == container.get() ? scale : 1;  // buttons have grown already
    const auto field = make<TextField>(box.width * grown, box.height * grown, std::move(text), font, size * grown);
    field->shrinks = true;
    field->touchable = false;
    field->x = std::round(box.x * grown);
    field->y = std::round(box.y * grown);
    parent.addChild(field);
    return field;
}

// The corner is where the origin of the whole clip lies in the window. The part's own x and y are
// added, so it keeps its place within that clip.
Ref<MovieClip> MobileLevelResultView::play(Clip& part, Point corner, double framesPerSecond) {
    const auto movie = GpuAnimationUtil::createGpuClipFromDisplayList(part, true, 1, framesPerSecond);
    movie->setScale(scale);
    movie->x = std::round((corner.x + part.x) * scale);
    movie->y = std::round((corner.y + part.y) * scale);
    container->addChild(movie);
    return movie;
}

// Won.

void MobileLevelResultView::addWin() {
    delayedCall(1.4, {this, &MobileLevelResultView::celebrate});
    addScene();
    addCharacter();
    addPicture("LevelResultPoints.png", POINTS);
    addText(*container, {140, POINTS + 5, 200, 20}, LanguageData::localize(LanguageKey::POINTS), "fontGamePlayUI2", 16);
    points = addText(*container, {140, POINTS + 20, 200, 40}, "0", "LevelResultScoreFont", 31);
    const auto button = addButton("LevelResultContinue.png", 109, BUTTON, &MobileLevelResultView::onClickContinue);
    addText(*button, {12, 3, 236, 48}, LanguageData::localize(LanguageKey::TO_CONTINUE), "GreenButtonFont", 30);
    // Made after the scene, the character and the points, so the stars lie over them. The title is
    // added later by build and lies higher still.
    stars = make<MobileLevelResultStars>(container, *level, scale);
}

void MobileLevelResultView::addScene() {
    const auto clip = ClipLibrary::app().create("mcResultWinScene");
    // The frame has to be chosen before the clip is turned into an image below.
    clip->clip("$sky").goToAndStop(isBoss ? 2 : 1);
    const auto scene = ImageUtil::getImageAndAplyScaleToDisplay(*clip, scale);
    scene->x = std::round(32 * scale);
    scene->y = std::round(SCENE * scale);
    container->addChild(scene);
}

// The more stars, the more paper.
void MobileLevelResultView::celebrate() {
    SoundController::getInstance().playSoundFX("sFireworks");
    // The effects don't lie in the window, so its y is added to reach the height of the button.
    // The amount goes from 30 without stars to 120 with three.
    Confetti::shoot(*effects, container->y + BUTTON * scale, 30 + 30 * level->stars);
    // Since this hangs in FRONT and not in container, destroy has to remove it separately from the
    // popup.
    GpuGlobal::FRONT->addChild(effects);
}

void MobileLevelResultView::addCharacter() {
    const bool isPerfect = level->stars >= 3;
    const auto clip = ClipLibrary::app().create(isPerfect ? "mcResultWinChar2" : "mcResultWinChar1");
    // Centres the clip in window units: one 300 wide starts at (480 - 300) / 2 = 90. The clip is
    // kept because addShine takes its place and depth from it.
    hero = play(*clip, {(WIDTH - clip->width()) / 2, CHARACTER}, isPerfect ? 30 : 24);
}

void MobileLevelResultView::addShine() {
    const auto shine = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcGoldStarShine"), 1.75 * scale);
    LevelDataMotion::setPivot(*shine, 0.5, 0.5);
    shine->x = WIDTH / 2 * scale;
    // The hero's y and height are scaled already, unlike WIDTH in the line above.
    shine->y = hero->y + hero->height() / 2;
    shine->alpha = 0.7;
    shine->touchable = false;
    // Taking the hero's own index pushes the hero one up, so the shine lies right behind it and
    // still over the scene.
    container->addChildAt(shine, size_t(container->indexOf(*hero)));
    tween(shine, 5).to(Prop::rotation, 2 * std::numbers::pi).ease(Ease::linear).repeat();
}

// The popup calls this after a loss too, where points was never made. With three stars the count
// lasts 2.5, with one 0.5; without stars it takes no time and makes no sound. The sound is paused
// when the count ends, or by destroy if the window goes sooner.
void MobileLevelResultView::countUp() {
    if (!isWin) return;
    const bool hasStars = level->stars > 0;
    if (hasStars) SoundController::getInstance().playSoundFX("sCounter", 100, true);
    tween(refTo(this), hasStars ? level->stars - 0.5 : 0)
        .to(Prop::value, level->currentPoints)
        .ease(Ease::linear)
        .then({this, [] { SoundManager::getInstance().pauseSoundFX(); }});
}

// Called by the tween of countUp with values in between. The score keeps its fraction while the
// text drops it: 12.7 shows as 12.
void MobileLevelResultView::set(Prop, double value) {
    score = value;
    points->text = NumberUtil::round(std::to_string(int(value)));
}

// Lost.

Ref<Clip> MobileLevelResultView::createLosePanel() {
    // When no panel comes back here, the common clip below is used. Either kind must hold the
    // $booster text and the character that addLose looks up by name.
    if (LevelMode::is(LevelMode::words)) {
        if (const auto words = VirividChallengeUtil::createLosePanel()) return words;
    }
    const auto clip = ClipLibrary::app().create(isBoss ? "mcResultLostOwl" : "mcResultLost");
    // Only the ordinary clip has goal slots to fill; for a boss a frame is chosen instead.
    if (isBoss) {
        clip->goToAndStop(isBigBoss ? 1 : 2);
    } else {
        setMissingGoals(*clip);
    }
    return clip;
}

void MobileLevelResultView::addLose() {
    const auto clip = createLosePanel();
    clip->text("$booster").setText(LanguageData::localize(LanguageKey::BOOSTER_HELP));
    auto& character = clip->clip(isBoss ? "$owl" : "$ruzu");
    character.visible = false;
    const auto playCharacter = [&] {
        character.visible = true;
        play(character, LOSE_PANEL, 24);
    };

    if (isBoss) playCharacter();  // it stands behind the panel
    // The order matters: createView works on the clip, the GpuObject is then made from that clip,
    // and addEvents needs the finished object.
    auto& boosters = BoosterController::getInstance();
    boosters.createView(*clip, *level, true);
    loseMc = make<GpuObject>(*clip, scale);
    boosters.addEvents(loseMc);
    loseMc->container->x = std::round(LOSE_PANEL.x * scale);
    loseMc->container->y = std::round(LOSE_PANEL.y * scale);
    loseMc->updateButtonsIndex();
    container->addChild(loseMc->container);
    // play appends to container, so here the character comes in front of the panel.
    if (!isBoss) playCharacter();

    const auto button = addButton("LevelResultTryAgain.png", 109, BUTTON, &MobileLevelResultView::onClickTryAgain);
    addText(*button, {12, 3, 236, 48}, LanguageData::localize(LanguageKey::TRY_AGAIN), "GreenButtonFont", 30);
}

void MobileLevelResultView::setMissingGoals(Clip& clip) {
    // These point into level->vGoals and are used only within this method, while that list stays
    // as it is.
    std::vector<const LevelGoalModel*> missing;
    for (const auto& goal : level->vGoals) {
        if (!goal.isCompleted()) missing.push_back(&goal);
    }
    clip.text("$goal_text").setText(LanguageData::localize(LanguageKey::LOST_CHEER));
    clip.child("$goal_text").visible = missing.size() < 2;
    // There are two slots. One missing goal fills $goal1, hides $goal2 and leaves the cheer
    // visible; of three missing goals the first two in the level's order are shown.
    for (size_t i = 0; i < 2; i++) {
        const auto slot = Text::join("$goal", i + 1);
        clip.child(slot).visible = i < missing.size();
        if (i >= missing.size()) continue;
        const auto& goal = *missing[i];
        LevelGoalUtil::showIcon(clip.clip(slot + ".$icon"), goal, level->wordSize);
        clip.text(slot + ".$goal_value").setText(Text::join(goal.current, "/", goal.amount));
    }
}

// The ways out.

void MobileLevelResultView::onClickContinue() { SideModes::leaveResult({this, &MobileLevelResultView::leaveForMap}); }

void MobileLevelResultView::leaveForMap() {
    LevelResultController::getInstance().destroyResult();
    showMap();
    // The map comes out of the same dusk that the result stood in.
    const auto dusk = make<Quad>(Stage::get().area, 0, 0.6);
    dusk->touchable = false;
    // At index 0 the dusk lies under whatever else is in FRONT, and as it takes no touches the map
    // can be used while it fades.
    GpuGlobal::FRONT->addChildAt(dusk, 0);
    // Bound to the dusk itself, since the result has been taken down above.
    tween(dusk, 0.45).to(Prop::alpha, 0).then({dusk, &Quad::destroy});
}

void MobileLevelResultView::onClickTryAgain() {
    auto& player = UserDataController::getInstance();
    player.model.losts++;
    LevelTracking::trackButton(*level, "tryagain");
    player.saveLastAction(level->number, UserLastAction::CONTINUE);
    // Without a life the window stays open, and only the request to buy hearts goes out.
    if (!player.model.hasLife()) return EventBroadcaster::broadcastEvent(HeartEvent(HeartEvent::REQUEST_HEART_BUY_SCREEN));
    make<GameLoaderView>(*Stage::get().classic);
    LevelResultController::getInstance().destroyResult();
    // Frames that show the board wait for its pictures, so the tip, which asks for its own in its first frame, must have been seen.
    auto& game = GameController::getInstance();
    // Three stages, each bound to game because this window is gone by then: loadPictures runs
    // after 2 time steps, begin is left with the worker, and initGame follows 4 steps after begin.
    // The lambdas outlive this call, which works because game refers to the single controller and
    // begin is copied.
    const auto begin = [&game] { delayedCall(4 * Settings::TIME_STEP, {&game, &GameController::initGame}); };
    const auto loadPictures = [&game, begin] {
        Worker::whenDone(begin);
        game.loadPictures();
    };
    delayedCall(2 * Settings::TIME_STEP, {&game, loadPictures});
}

void MobileLevelResultView::onClickClose() {
    BoosterController::getInstance().model.letGo();
    LevelResultController::getInstance().destroyResult();
    make<GameLoaderView>(*Stage::get().classic);
    // Bound to the controller, as destroyResult has already taken this window down. The back key
    // leads here too after a loss.
    delayedCall(0.5, {&LevelResultController::getInstance(), &showMap});
}

// Needs a finished build, as ranking and popup are used without a test. A second call returns at
// once, so nothing below happens twice.
void MobileLevelResultView::destroy() {
    if (hasEnded()) return;
    const auto& player = UserDataController::getInstance().model;
    if (player.wins >= 3 && player.maxLevel > 10) LikeController::getInstance().showLike();
    // Only the count of points tweens this object. Cut short, it never reaches its own pause, so
    // the sound is paused here, and the question must come before stopTweens.
    if (isTweening(*this)) SoundManager::getInstance().pauseSoundFX();
    stopTweens(*this);
    BackKey::unbind(getWayOut());
    // Null after a loss, just as loseMc is null after a win.
    if (stars) stars->destroy();
    // Word lists are read faster on the map, once the first lessons are over.
    if (player.maxLevel > 2) WordLists::getInstance().dataPerFrame = 2 * WordLists::DATA_PER_FRAME;
    // Goes before loseMc, on which the boosters have their buttons.
    BoosterController::getInstance().destroyView();
    if (loseMc) loseMc->destroy(true);
    RankingController::getInstance().destroy();
    ranking->destroy();
    effects->destroy();
    popup->destroy();
    end();
}
