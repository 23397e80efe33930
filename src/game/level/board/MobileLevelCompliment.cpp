/*
 * Shows a word of praise as a picture that rises from below, stops in the middle and leaves at the
 * top. show() hands over to create() after 0.4 seconds; the picture comes from a cache keyed by
 * the localized text, which prepare() fills ahead. Without Texture::wanted neither of the two does
 * anything.
 */
#include "game/level/board/MobileLevelCompliment.h"

#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureData.h"
#include "engine/picture/TextureUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
#include "game/level/board/PieceParticles.h"
#include "language/LanguageData.h"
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
    // Five letters give the first text, seven the third, ten and more the last; fewer than five
    // also get the first.
    return LanguageData::localize(KEYS[std::clamp(amount - 5, 0, 5)]);
}

// Drawn once.
Ref<Texture> getPicture(const std::string& text) {
    // A reference into the cache: the assignment in the last line is what stores the new picture.
    auto& known = TextureData::dTexture["compliment_" + text];
    if (known) return known;
    const auto content = ClipLibrary::app().create("mcCompliment");
    for (const auto layer : {"$shade", "$rim", "$lip", "$text"}) content->text(layer).setText(text);
    const double scale = StageUtil::STAGE_WIDTH / 480.0;
    ImageUtil::grow(*content, scale);
    return known = TextureUtil::getTextureWithScale(*content, scale);
}

void create(int amount) {
    constexpr Point MIDDLE{230, 58};  // of the word in its drawing
    const double scale = StageUtil::STAGE_WIDTH / 480.0;
    const Point middle{double(StageUtil::STAGE_WIDTH >> 1), double(StageUtil::STAGE_HEIGHT >> 1)};
    const auto image = make<Image>(getPicture(getTextByAmount(amount)));
    const double height = image->height();
    image->touchable = false;
    // The pivot is the middle of the word, so the stretching below works around it and middle.y
    // centres it.
    image->pivotX = MIDDLE.x * scale;
    image->pivotY = MIDDLE.y * scale;
    image->x = middle.x;
    image->y = StageUtil::STAGE_HEIGHT + image->pivotY;
    GpuGlobal::FRONT->addChild(image);
    // It is drawn out by its speed, and scatters the more stars the longer the word was.
    image->scaleX = 0.4;
    image->scaleY = 1.5;
    tween(image, 0.75).to(Prop::y, middle.y).ease(Ease::elasticOut);
    tween(image, 0.7).delay(0.1).to(Prop::scaleX, 1).to(Prop::scaleY, 1).ease(Ease::springOut);
    // Five letters give 2 bursts, eight give 5, ten and more 7. Two of them stand 28 units left
    // and right of the middle, three at -56, 0 and 56.
    const int bursts = std::min(amount - 3, 7);
    for (int i = 0; i < bursts; i++) {
        const Point place{middle.x + (i - (bursts - 1) / 2.0) * 56 * scale, middle.y - 24 * scale};
        delayedCall(0.2 + 0.04 * i, {image, [place] { PieceParticles::getInstance().burst(place, 2); }});
    }
    // Starts when the rise has ended, as both move y.
    tween(image, 0.75).delay(0.75).to(Prop::y, -height).ease(Ease::elasticIn).then({image, &Image::destroy});
}

}

void MobileLevelCompliment::prepare(const Ref<Owner>& board) {
    if (!Texture::wanted) return;
    // Amounts 5 to 10 reach each of the six texts once, one drawing every 0.1 seconds.
    for (int i = 0; i < 6; i++) delayedCall(1.5 + 0.1 * i, {board, [i] { getPicture(getTextByAmount(5 + i)); }});
}

void MobileLevelCompliment::show(int amount) {
    if (!Texture::wanted) return;
    static const auto host = make<Container>();
    delayedCall(0.4, {host, [amount] { create(amount); }});
}
