/*
 * Shows gold being won, as a bar and its amount on the front layer. Both public ways start in
 * showGold, which notes the time, plays the sound and places the bar; they differ in how the bar
 * then leaves. The amount rises by itself in both. The noted time is shared by all gold, so the
 * latest win decides how long isUnderWay holds.
 */
#include "game/level/display/LevelDataGold.h"

#include "engine/picture/ImageUtil.h"
#include "engine/sound/SoundController.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/display/LevelDataMotion.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/time/Steps.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr int64_t COUNTED = 1'700'000;  // microseconds after the start
int64_t countedAt = 0;

constexpr double RISE = 40;

// A board scale of 70 shows the amount at twice its size.
double amountScale() { return LevelMaker::SCALE / 35.0; }  // as a tile, on the map too

void showAmount(int amount, Point place) {
    const double scale = amountScale();
    const auto content = ClipLibrary::app().create("mcGoldBarsText");
    content->text("$value").setText(std::to_string(amount));
    const auto text = ImageUtil::getImageAndAplyScaleToDisplay(*content, scale);
    text->x = place.x - text->width() / 3;
    text->y = place.y - text->height() / 3;
    text->touchable = false;
    GpuGlobal::FRONT->addChild(text);
    LevelDataMotion::riseAndFade(text, RISE * scale);
}

// The bar lies in the object's middle, ready to move; none where nothing is drawn.
Ref<Image> showGold(const DisplayObject& from, int amount) {
    // Set before the check for a window, so isUnderWay answers the same where nothing is drawn.
    countedAt = Steps::time(false) + COUNTED;
    SoundController::getInstance().playSoundFX("sGold");
    if (!Texture::needsPixels) return nullptr;
    const auto bar =
        ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcUserInterfaceGold"), StageUtil::STAGE_WIDTH / 480.0);
    // The middle is found in the object's own coordinates and then taken to the stage, so it is
    // right however the object is nested or scaled.
    const Rect box = from.contents();
    const Point middle = from.toGlobal({box.x + box.width / 2, box.y + box.height / 2});
    bar->x = middle.x - bar->width() / 2;
    bar->y = middle.y - bar->height() / 2;
    bar->touchable = false;
    GpuGlobal::FRONT->addChild(bar);
    showAmount(amount, {bar->x, bar->y});
    return bar;
}

}

bool LevelDataGold::isUnderWay() { return Steps::time(false) < countedAt; }

void LevelDataGold::createGold(DisplayObject* from, int amount) {
    const auto bar = from ? showGold(*from, amount) : nullptr;
    if (!bar) return;
    const auto& icon = UserInterfaceController::getInstance().coinIcon;
    // Without an icon the bar flies to the stage's origin.
    const Point target = icon ? icon->toGlobal({}) : Point{};
    tween(bar, 1).to(Prop::x, target.x).to(Prop::y, target.y).ease(Ease::quintInOut);
    // The fade ends 1.4 seconds after the start and the flight after 1, so the bar is destroyed
    // only when it has arrived.
    tween(bar, 1).delay(0.4).to(Prop::alpha, 0).ease(Ease::quintIn).then({bar, &Image::destroy});
}

void LevelDataGold::raiseGold(const DisplayObject& from, int amount) {
    const auto bar = showGold(from, amount);
    if (!bar) return;
    bar->y += bar->height() / 3;  // clear of its amount
    // The same height as for the amount, so the two keep their distance while they rise.
    LevelDataMotion::riseAndFade(bar, RISE * amountScale());
}
