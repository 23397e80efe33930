/*
 * Counts a won level for the player and shows the banner for it. build() drops the banner in and
 * plans the sounds and the exit; celebrate() adds the effects where Texture::needsPixels is set.
 * After 2.8 seconds leave() slides the banner out, and destroy() then calls back so that the next
 * step can begin.
 */
#include "game/level/display/LevelResultWinView.h"

#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/sound/SoundController.h"
#include "engine/util/StageUtil.h"
#include "game/level/display/Confetti.h"
#include "game/level/display/LevelDataArt.h"
#include "game/level/display/LevelDataMotion.h"
#include "game/level/result/LevelResultController.h"
#include "meta/social/share/LongestWordController.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

LevelResultWinView::LevelResultWinView(Callback callback)
    : content(LevelDataArt::getClip("mcLevelResultWin")), callback(std::move(callback)) {}

void LevelResultWinView::build() {
    auto& player = UserDataController::getInstance().model;
    // The win is counted as the banner is built, so build() must run once for each win.
    player.wins++;
    player.lastPlay = "w";

    const bool isEndless = LevelMode::is(LevelMode::endless);
    content->text("$text").setText(LanguageData::localize(isEndless ? LanguageKey::CHALLENGE_COMPLETED_RMW : LanguageKey::LEVEL_COMPLETED));
    content->touchable = false;
    content->setScale(StageUtil::STAGE_WIDTH / 480.0);
    StageUtil::centerXY(*content);
    Stage::get().classic->addChild(content);

    // The resting place has to be read before the banner is moved above the stage.
    const double place = content->y;
    content->y = -2 * content->height();
    tween(content, 1).to(Prop::y, place).ease(Ease::elasticOut);
    if (Texture::needsPixels) celebrate();
    const auto playLater = [&](double seconds, const char* sound) {
        delayedCall(seconds, {this, [sound] { SoundController::getInstance().playSoundFX(sound); }});
    };
    playLater(0.1, "sGoal");
    playLater(0.1, "sWindowShow");
    // The exit runs from 2.8 to 3.8 seconds, so this sound falls into its last third.
    playLater(3.5, "sWindowHide");
    delayedCall(2.8, {this, &LevelResultWinView::leave});
}

// The rays open and sway, the stars come one by one, and Ruzu jumps for joy.
void LevelResultWinView::celebrate() {
    // The bright board steps back for as long as the banner stays.
    auto& layer = *Stage::get().classic;
    const auto shade = make<Quad>(Stage::get().area, 0x120A2A, 0.55);
    shade->touchable = false;
    shade->alpha = 0;
    // Takes the banner's own index and so lies right beneath it. The banner must therefore be on
    // the layer before celebrate() is called.
    layer.addChildAt(shade, size_t(layer.indexOf(*content)));
    tween(shade, 0.4).to(Prop::alpha, 1);
    // Starts together with leave(). The shade removes itself at the end, because destroy() takes
    // away only the banner.
    tween(shade, 1).delay(2.8).to(Prop::alpha, 0).ease(Ease::quintIn).then({shade, &Quad::destroy});  // as the landscape darkens
    delayedCall(0.35, {this, [&layer] { Confetti::shoot(layer, 0.62 * StageUtil::STAGE_HEIGHT, 70); }});

    auto& rays = content->child("$rays");
    LevelDataMotion::setPivot(rays, 0.5, 1);
    // Small and tilted to one side at first; the two tweens below open the rays and swing them
    // across to the other side.
    rays.setScale(0.2);
    rays.rotation = -0.12;
    tween(refTo(&rays), 0.5).delay(0.35).to(Prop::scale, 1).ease(Ease::quintOut);
    tween(refTo(&rays), 1.6).delay(0.35).to(Prop::rotation, 0.12).ease(Ease::linear).yoyo().repeat(1);

    int i = 0;
    // The delays are 0.45, 0.57, 0.69 and 0.81 seconds, in the order of this list and not of the
    // names.
    for (const char* const star : {"$star3", "$star1", "$star2", "$star4"}) LevelDataMotion::popIn(content->child(star), 0.45 + 0.12 * i++);

    auto& ruzu = content->child("$ruzu");
    // With the pivot at the bottom the feet stay on the ground while the figure stretches from
    // 0.75 to its full height.
    LevelDataMotion::setPivot(ruzu, 0.5, 1);
    ruzu.scaleY = 0.75;
    tween(refTo(&ruzu), 0.7).delay(0.2).to(Prop::scaleY, 1).ease(Ease::springOut);
    tween(refTo(&ruzu), 0.22).delay(1.1).to(Prop::y, ruzu.y - 16).ease(Ease::quadOut).yoyo().repeat(5);
}

void LevelResultWinView::leave() {
    LongestWordController::getInstance().destroy();
    // Called before the banner moves, so it is there while the banner slides out.
    LevelResultController::getInstance().createBlack();
    tween(content, 1).to(Prop::y, -2 * content->height()).ease(Ease::elasticIn).then({this, &LevelResultWinView::destroy});
}

void LevelResultWinView::destroy() {
    content->destroy();
    end();
    // Comes last, when the banner is off the stage.
    callback();
}
