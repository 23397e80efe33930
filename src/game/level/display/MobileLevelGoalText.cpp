/*
 * Draws a short text into an image and lets it rise from a given point. build() only sets a delay,
 * after which show() draws, centres and releases the image, which destroys itself at the end of
 * its flight.
 */
#include "game/level/display/MobileLevelGoalText.h"

#include "base/config/LevelData.h"
#include "engine/picture/ImageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/effect/RisingText.h"
#include "game/level/display/GoalText.h"
#include "meta/ui/Popup.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"

static double getScale() { return LevelData::SCALE_GRID / 35.0 * 1.1; }

static Ref<Image> draw(const std::string& text) { return ImageUtil::getImageAndAplyScaleToDisplay(*GoalText::create(text), getScale()); }

// The image is dropped at once; only what drawing it has loaded matters.
void MobileLevelGoalText::prepare() { draw("0"); }

void MobileLevelGoalText::build() { delayedCall(0.6, {this, &MobileLevelGoalText::show}); }

void MobileLevelGoalText::show() {
    if (!Texture::needsPixels) return;
    const auto image = draw(text);
    // With the pivot in the middle, `location` is the centre of the text and not its corner.
    image->pivotX = image->width() / 2;
    image->pivotY = image->height() / 2;
    image->x = location.x;
    image->y = location.y;
    Popup::addBeneath(*GpuGlobal::FRONT, image);
    RisingText::show(image, {image->width(), image->height()}, 40 * getScale(), {image, &Image::destroy});
}
