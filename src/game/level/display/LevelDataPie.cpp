#include "game/level/display/LevelDataPie.h"

#include <numbers>

#include "engine/picture/ImageUtil.h"
#include "engine/picture/TextureData.h"
#include "engine/picture/TextureUtil.h"
#include "game/level/board/LevelMaker.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

namespace {

constexpr double MIDDLE = 31;  // of the disc, both ways

// Clears what lies outside the sector, with soft edges.
void cut(Bitmap& disc, double share, double middle) {
    const double angle = 2 * std::numbers::pi * share, sin = std::sin(angle), cos = std::cos(angle);
    for (int row = 0; row < disc.height; row++) {
        for (int column = 0; column < disc.width; column++) {
            // How far inside of the edge at the bottom and of the one that moves.
            const double x = column + 0.5 - middle, y = row + 0.5 - middle;
            const double first = -x, last = y * sin + x * cos;
            const double inside = std::clamp(0.5 + (share <= 0.5 ? std::min(first, last) : std::max(first, last)), 0.0, 1.0);
            if (inside == 1) continue;
            auto& pixel = disc.pixels[size_t(row * disc.width + column)];
            uint32_t kept = 0;
            for (const int shift : {0, 8, 16, 24}) kept |= uint32_t((pixel >> shift & 255) * inside + 0.5) << shift;
            pixel = kept;
        }
    }
}

}

LevelDataPie::LevelDataPie() : Image(getTexture(0)) {}

void LevelDataPie::set(Prop prop, double value) {
    if (prop != Prop::value) return Image::set(prop, value);
    filled = std::clamp(value, 0.0, 1.0);
    texture = getTexture(filled);
}

Ref<Texture> LevelDataPie::getTexture(double share) {
    const auto hundredths = std::lround(share * 100);
    if (!Texture::wanted || hundredths == 0) return nullptr;
    auto& texture = TextureData::dTexture[Text::join("greenImage", hundredths)];
    if (!texture) {
        const double scale = LevelMaker::UI_SCALE_PCT;
        const auto disc = ClipLibrary::app().create("mcLevelDataContainerGoalGreen");
        ImageUtil::grow(*disc, scale);
        auto bitmap = TextureUtil::getBitmapDataWithScale(*disc, scale);
        if (hundredths < 100) cut(bitmap, double(hundredths) / 100, MIDDLE * scale);
        texture = TextureUtil::getTextureWithScaleAndBitmapData(std::move(bitmap));
    }
    return texture;
}
