/*
 * Shows the opening banner of a level and then hands over to the play. The constructor fills the
 * clip with sentence and icons, build() drops it in, and a tap, the back key or a timer leads to
 * leave(), which slides it out. Each way ends in destroy(), which lets go of the input and starts
 * what waits for the banner. Two flags keep the movements apart: isTweenComplete holds back early
 * taps, and isLeaving lets the exit begin just once.
 */
#include "game/level/display/LevelGoal.h"

#include "base/config/LevelMode.h"
#include "engine/sound/SoundController.h"
#include "engine/util/GraphicsUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/BackKey.h"
#include "engine/window/GpuGlobal.h"
#include "engine/window/GpuRoot.h"
#include "game/level/display/LevelDataArt.h"
#include "game/level/display/LevelDataMotion.h"
#include "game/level/display/LevelDisplay.h"
#include "game/level/display/LevelGoalUtil.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelModel.h"
#include "game/power/PieceHelperUtil.h"
#include "game/tutorial/TutorialController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/social/invite/InviteController.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

LevelGoal::LevelGoal(const LevelModel& level)
    : number(level.number),
      isBoss(level.isBoss()),
      content(LevelDataArt::getClip("mcLevelGoal")),
      black(GraphicsUtil::getRectangle(0, 0.2, StageUtil::STAGE_WIDTH, StageUtil::STAGE_HEIGHT)) {
    setGoals(level);
}

void LevelGoal::setGoals(const LevelModel& level) {
    const auto sentence = LevelGoalUtil::getTextByGoalType(level);
    const bool hasTwo = level.vGoals.size() > 1;
    // Both fields get the sentence and one of them is shown. The line break is kept for the large
    // field, which serves two goals.
    content->text("$text").setText(Text::replace(sentence, "<br>", " "));
    content->text("$text_big").setMarkup(sentence);
    content->child("$text").visible = !hasTwo;
    content->child("$text_big").visible = hasTwo;

    auto& picture = content->clip("$char");
    // Makes room for the second icon.
    if (hasTwo) picture.x -= 40;
    picture.goToAndStop(level.isBigBoss() ? 2 : isBoss ? 3 : 1);
    // The boss frames show the owl in place of goal icons, so build() pops in the whole picture
    // for them.
    if (isBoss) return;
    LevelGoalUtil::showIcon(picture.clip("$goal"), level.vGoals.front(), level.wordSize);
    if (LevelMode::is(LevelMode::words)) {
        picture.child("$goal").visible = false;
        content->child("$text").x -= 40;  // into the room of the icon
    }
    picture.child("$goal2").visible = hasTwo;
    if (hasTwo) LevelGoalUtil::showIcon(picture.clip("$goal2"), level.vGoals[1], level.wordSize);
}

void LevelGoal::build() {
    MobileMapScreen::disable();
    if (!LevelMode::showsGoalBanner()) {
        // Without a banner nothing is put on the stage, but destroy() must still run, because it
        // is what starts the play.
        delayedCall(1, {this, &LevelGoal::destroy});
        return;
    }
    auto& stage = Stage::get();
    stage.classic->addChild(black);
    stage.classic->addChild(content);
    stage.onTouch.add({this, &LevelGoal::onTouch});
    BackKey::bind({this, &LevelGoal::skip});  // or it would lie over the question whether to quit

    black->alpha = 0;
    tween(black, 0.2).delay(0.2).to(Prop::alpha, 1).ease(Ease::quintOut);
    content->setScale(StageUtil::STAGE_WIDTH / 480.0);
    StageUtil::centerXY(*content);
    // The resting place is read after scaling and centring, and before the banner is moved above
    // the stage to drop from there.
    const double place = content->y;
    content->y = -content->height();
    tween(content, 0.75).delay(0.2).to(Prop::y, place).ease(Ease::elasticOut).then({this, [this] { isTweenComplete = true; }});
    auto& picture = content->clip("$char");
    if (isBoss) {
        LevelDataMotion::popIn(picture, 0.5);
    } else {
        LevelDataMotion::popIn(picture.child("$goal"), 0.5);
        LevelDataMotion::popIn(picture.child("$goal2"), 0.6);
    }
    delayedCall(0.2, {this, [] { SoundController::getInstance().playSoundFX("sStartLevel"); }});
    // If nobody taps, the banner begins to leave at 2.8 seconds and is gone at 3.55.
    delayedCall(2.8, {this, [this] { leave(0.75); }});
}

void LevelGoal::onTouch(const Touch& touch) {
    if (touch.phase == Touch::ended) skip();
}

void LevelGoal::skip() {
    // The drop ends after 0.95 seconds. An earlier exit would have two tweens pulling at the same
    // y.
    if (isTweenComplete) leave(0.5);
}

void LevelGoal::leave(double seconds) {
    // A tap at 2.5 seconds is still sliding the banner out when the timer fires at 2.8; that
    // second call ends here.
    if (std::exchange(isLeaving, true)) return;
    delayedCall(seconds - 0.15, {this, [] { SoundController::getInstance().playSoundFX("sWindowHide"); }});
    tween(content, seconds).to(Prop::y, -content->height()).ease(Ease::elasticIn).then({this, &LevelGoal::destroy});
    tween(black, seconds).to(Prop::alpha, 0).ease(Ease::quintInOut);
}

void LevelGoal::destroy() {
    Stage::get().onTouch.remove({this, &LevelGoal::onTouch});
    BackKey::unbind({this, &LevelGoal::skip});
    black->destroy();
    content->destroy();
    // With a lesson for this level the map screen stays disabled here.
    const bool hasLesson = TutorialController::hasTutorial(number) && TutorialController::getInstance().level;
    if (!hasLesson) MobileMapScreen::enable();
    GpuGlobal::CONTAINER->touchable = true;
    TutorialController::getInstance().create();
    if (const auto& data = LevelController::getInstance().data) data->showBoss();
    PieceHelperUtil::canStart = true;
    PieceHelperUtil::start();
    InviteController::getInstance().hide();
    end();
}
