#include "game/level/board/MobileLevelCompliment.h"

#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureData.h"
#include "engine/picture/TextureUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuGlobal.h"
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
    return LanguageData::localize(KEYS[std::clamp(amount - 5, 0, 5)]);
}

// Drawn when it is first needed.
Ref<Texture> getPicture(const std::string& text) {
    auto& known = TextureData::dTexture["compliment_" + text];
    if (known) return known;
    const auto content = ClipLibrary::app().create("mcCompliment");
    content->text("$text").setText(text);
    const double scale = StageUtil::STAGE_WIDTH / 480.0;
    ImageUtil::grow(*content, scale);
    return known = TextureUtil::getTextureWithScale(*content, scale);
}

void create(int amount) {
    const auto image = make<Image>(getPicture(getTextByAmount(amount)));
    const double width = image->width(), height = image->height();
    image->touchable = false;
    image->x = (StageUtil::STAGE_WIDTH >> 1) - (int(width) >> 1);
    image->y = StageUtil::STAGE_HEIGHT;
    GpuGlobal::FRONT->addChild(image);
    tween(image, 0.75).to(Prop::y, (StageUtil::STAGE_HEIGHT >> 1) - (int(height) >> 1)).ease(Ease::elasticOut);
    tween(image, 0.75).delay(0.75).to(Prop::y, -height).ease(Ease::elasticIn).then({image, &Image::destroy});
}

}

void MobileLevelCompliment::show(int amount) {
    if (!Texture::wanted) return;
    static const auto host = make<Container>();
    delayedCall(0.4, {host, [amount] { create(amount); }});
}
