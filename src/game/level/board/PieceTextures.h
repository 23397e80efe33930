#pragma once
#include <string>

#include "runtime/display/Texture.h"

struct PieceTextures {
    // A picture of the board by its name in the gameplay atlas (MobilePieceTextureUtil). It fills a tile, unless its user sizes it.
    static Ref<Texture> get(std::string_view name);
};
