/*
 * Shows a score as a text field from the pool, centred on the place where it was earned.
 * RisingText moves it, and the callback given to it takes the field off the stage and back to the
 * pool under the same id.
 */
#include "game/level/board/effect/MobilePieceScore.h"

#include "base/config/LevelData.h"
#include "engine/picture/PoolController.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/effect/RisingText.h"
#include "meta/ui/Popup.h"
#include "runtime/core/Text.h"
#include "runtime/display/Container.h"
#include "runtime/display/TextField.h"

void MobilePieceScore::show(Point location, int score, uint32_t color, double scaleMultiplier, Container* parent) {
    if (!Texture::needsPixels) return;
    // A grid scale of 35 with the usual 1.1 makes a field of 66 by 23.1.
    const double scale = LevelData::SCALE_GRID / 35.0 * scaleMultiplier, width = 60 * scale, height = 21 * scale;
    // Number, field size and font size are fixed when a field is made, so the id has to tell them
    // apart.
    const auto id = Text::join("score_", score, "_", color, "_", scale);
    const auto text = PoolController::getInstance().take(
        id, [&] { return make<TextField>(width, height, std::to_string(score), "AGBookRoundedScore", 12 * scale); });
    text->shrinks = true;
    text->pivotX = width / 2;
    text->pivotY = height / 2;
    text->x = location.x;
    text->y = location.y;
    Popup::addBeneath(parent ? *parent : *GpuGlobal::FRONT, text);

    const auto release = [id, text = text.get()] {
        text->removeFromParent();
        PoolController::getInstance().releaseObject(id, *text);
    };
    RisingText::show(text, {text->textBounds().width, 14 * scale}, 40 * scale - height / 2, {text, release});
}
