/*
 * Shows the points against a boss: a bar that fills and an owl whose picture follows the share
 * reached. refreshValue() moves the bar and chooses a mood; animate() shows it and plans the one
 * after it. At most one such change is pending, in next, so a new mood replaces the old plan.
 */
#include "game/level/display/MobileLevelDataBossView.h"

#include "game/level/board/LevelMaker.h"
#include "game/level/display/LevelDataArt.h"
#include "runtime/core/Random.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

MobileLevelDataBossView::MobileLevelDataBossView(int max, bool isBigBoss)
    : bar(make<LevelDataBar>(*LevelDataArt::getTexture("mcMobileLevelDataBossEnergy02"))), max(max) {
    const double scale = LevelMaker::UI_SCALE_PCT;
    const auto add = [&](const Ref<DisplayObject>& part, double x, double y) {
        LevelDataArt::place(*part, x * scale, y * scale);
        sprite->addChild(part);
    };
    const auto panel = LevelDataArt::getClip("mcMobileLevelDataBoss");
    panel->text("$text").setText(std::to_string(max));
    add(LevelDataArt::getImage(*panel), 0, 0);

    const std::string owls = isBigBoss ? "mcMobileLevelDataBossAnimation02" : "mcMobileLevelDataBossAnimation01";
    // Frames count from 1 and moods from 0, so the order of the enum must stay that of the frames.
    for (size_t i = 0; i < moods.size(); i++) moods[i] = LevelDataArt::getTexture(owls, int(i) + 1);
    add(owl, isBigBoss ? 6 : 4, -8);
    // It stands on its feet when it is squeezed.
    owl->pivotX = moods[REST]->width / 2;
    owl->pivotY = moods[REST]->height;
    // Moving the pivot to the feet would shift the owl up and left; adding it to the position
    // makes up for that.
    owl->x += owl->pivotX;
    owl->y += owl->pivotY;

    add(LevelDataArt::getImage("mcMobileLevelDataBossBarBG"), 60, 18);
    add(bar, 65, 23);
    add(LevelDataArt::getImage("mcAvatarBoss", isBigBoss ? 2 : 1), 160, 28);
}

void MobileLevelDataBossView::refreshValue(int points) {
    // With max 500, 400 points give 0.8 and the owl is worried. max must not be 0.
    const double share = double(points) / max;
    // An earlier fill may still run and would pull at the same value.
    stopTweens(*bar);
    tween(bar, 0.6).to(Prop::value, share).ease(Ease::linear);
    animate(share >= 1 ? BEATEN : share >= 0.8 ? WORRIED : HIT);
    // Every hit makes it duck.
    if (!Texture::needsPixels) return;
    stopTweens(*owl);
    tween(owl, 0.08)
        .to(Prop::scaleX, 1.1)
        .to(Prop::scaleY, 0.82)
        .then({owl, [owl = owl.get()] { tween(refTo(owl), 0.7).to(Prop::scaleX, 1).to(Prop::scaleY, 1).ease(Ease::elasticOut); }});
}

void MobileLevelDataBossView::animate(Mood mood) {
    // A second hit within the second neither restarts the picture nor prolongs it. The first call
    // gets through because current starts at -1.
    if (current == mood) return;
    current = mood;
    owl->texture = moods[mood];
    // Otherwise a blink planned for the old mood would replace the new one. BEATEN plans nothing
    // and so stays.
    next.cancel();
    const auto follow = [&](Mood with, double seconds) { next = delayedCall(seconds, {this, [this, with] { animate(with); }}); };
    const double pause = 1 + 5 * Random::looks().number();
    if (mood == REST) follow(REST_BLINK, pause);
    if (mood == REST_BLINK) follow(REST, 0.2);
    if (mood == HIT) follow(REST, 1);
    if (mood == WORRIED) follow(WORRIED_BLINK, pause);
    if (mood == WORRIED_BLINK) follow(WORRIED, 0.2);
}

void MobileLevelDataBossView::destroy() {
    next.cancel();
    sprite->destroy();
    end();
}
