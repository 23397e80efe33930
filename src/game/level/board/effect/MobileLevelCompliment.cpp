/*
 * Draws the words of praise ahead of time, then flies them through the stage on pooled images.
 * prepare() spreads the drawing over several calls, show() waits a little and starts a flight, and
 * forget() clears both the pool and the textures. All of them find a word by the id made from its
 * localized text.
 */
#include "game/level/board/effect/MobileLevelCompliment.h"

#include "base/language/LanguageData.h"
#include "engine/picture/ImageUtil.h"
#include "engine/picture/PoolController.h"
#include "engine/picture/TextureData.h"
#include "engine/picture/TextureUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/effect/PieceParticles.h"
#include "meta/ui/Popup.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

std::string getTextByAmount(int amount) {
    constexpr std::string_view KEYS[] = {LanguageKey::COMPLIMENT_GOOD,      LanguageKey::COMPLIMENT_GREAT,
                                         LanguageKey::COMPLIMENT_AWESOME,   LanguageKey::COMPLIMENT_EXCELLENT,
                                         LanguageKey::COMPLIMENT_FANTASTIC, LanguageKey::COMPLIMENT_UNBELIEVABLE};
    // 5 picks the first word and 9 the fifth; any other amount gets the last.
    return LanguageData::localize(KEYS[amount >= 5 && amount <= 9 ? amount - 5 : 5]);
}

std::string getId(const std::string& text) { return "compliment_" + text; }

// Drawn once for each board.
Ref<Texture> getPicture(const std::string& text) {
    // A first request leaves an empty entry here, which is filled through this reference at the
    // end.
    auto& known = TextureData::dTexture[getId(text)];
    if (known) return known;
    const auto content = ClipLibrary::app().create("mcCompliment");
    for (const auto layer : {"$shade", "$rim", "$lip", "$text"}) content->text(layer).setText(text);
    const double scale = StageUtil::STAGE_WIDTH / 480.0;
    ImageUtil::grow(*content, scale);
    return known = TextureUtil::getTextureWithScale(*content, scale);
}

void create(Point middle, int amount) {
    constexpr Point MIDDLE{230, 58};  // of the word in its drawing
    const double scale = StageUtil::STAGE_WIDTH / 480.0;
    const auto text = getTextByAmount(amount);
    // The image may have flown before, so its place and stretch are set again before the tweens
    // start.
    const auto image = PoolController::getInstance().take(getId(text), [&] { return make<Image>(getPicture(text)); });
    image->touchable = false;
    image->pivotX = MIDDLE.x * scale;
    image->pivotY = MIDDLE.y * scale;
    image->x = middle.x;
    image->y = StageUtil::STAGE_HEIGHT + image->pivotY;
    Popup::addBeneath(*GpuGlobal::FRONT, image);
    // It is drawn out by its speed, and scatters the more stars the longer the word was.
    image->scaleX = 0.4;
    image->scaleY = 1.5;
    tween(image, 0.75).to(Prop::y, middle.y).ease(Ease::elasticOut);
    tween(image, 0.7).delay(0.1).to(Prop::scaleX, 1).to(Prop::scaleY, 1).ease(Ease::springOut);
    // Five letters give 2 bursts, ten or more give 7.
    const int bursts = std::min(amount - 3, 7);
    for (int i = 0; i < bursts; i++) {
        // Centres the row on the word: two bursts lie 28 units left and right of the middle.
        const Point place{middle.x + (i - (bursts - 1) / 2.0) * 56 * scale, middle.y - 24 * scale};
        delayedCall(0.2 + 0.04 * i, {image, [place] { PieceParticles::getInstance().burst(place, 2); }});
    }
    // Captures the bare pointer, so that the callback holds no reference of its own to the image.
    const auto release = [text, image = image.get()] {
        image->removeFromParent();
        PoolController::getInstance().releaseObject(getId(text), *image);
    };
    // Starts when the first tween of `y` ends at 0.75 s, so the two don't pull at the same
    // property. The target lies a whole picture above the stage, out of sight.
    tween(image, 0.75).delay(0.75).to(Prop::y, -image->texture->height).ease(Ease::elasticIn).then({image, release});
}

}

void MobileLevelCompliment::prepare(const Ref<Owner>& board) {
    if (!Texture::needsPixels) return;
    // One word at a time, a tenth of a second apart, so that no frame has to draw them all.
    for (int i = 0; i < 6; i++) delayedCall(1.5 + 0.1 * i, {board, [i] { ImageUtil::sendAhead(getPicture(getTextByAmount(5 + i))); }});
}

// The ids follow the language, so it must still be the one in which the pictures were made.
void MobileLevelCompliment::forget() {
    for (int amount = 5; amount <= 10; amount++) {
        const auto id = getId(getTextByAmount(amount));
        PoolController::getInstance().destroyObjects(id);
        TextureData::removeTexture(id);
    }
}

void MobileLevelCompliment::show(Point center, int amount, double delay) {
    if (!Texture::needsPixels) return;
    // Owns the delayed calls for as long as the program runs, so they aren't tied to any board.
    static const auto host = make<Container>();
    delayedCall(0.4 + delay, {host, [=] { create(center, amount); }});
}
