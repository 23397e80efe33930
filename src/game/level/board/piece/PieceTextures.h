#pragma once
#include <string>
#include <vector>

#include "runtime/display/Texture.h"

// The pictures of the board in the gameplay atlas, by the names of MobilePieceTextureUtil.
struct PieceTextures {
    // One that the atlas doesn't have is as large as a tile, and empty; with a window that is told in the log.
    static Ref<Texture> get(std::string_view name);
    // A series of frames.
    static std::vector<Ref<Texture>> getAll(std::string_view prefix);
    // The one of them to be seen when the series has come so far, from 0 to 1.
    static const Ref<Texture>& frameAt(const std::vector<Ref<Texture>>& frames, double progress);

    // How much larger they are than the art: small screens have an atlas of their own.
    static double unit();
};
