/*
 * Keeps one shared texture for each name, made at first request and found again later; the map is
 * never deleted.
 */
#include "game/level/board/PieceTextures.h"

#include <map>

#include "game/level/board/LevelMaker.h"

Ref<Texture> PieceTextures::get(std::string_view name) {
    static auto& textures = *new std::map<std::string, Ref<Texture>, std::less<>>();
    const auto known = textures.find(name);
    if (known != textures.end()) return known->second;
    // The texture is square, 44 units a side.
    const double size = 44 * LevelMaker::ASSETS_SCALE;
    const auto texture = std::make_shared<Texture>(size, size);
    texture->name = name;
    return textures[texture->name] = texture;
}
