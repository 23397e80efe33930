#pragma once
#include <string>
#include <unordered_map>

#include "runtime/display/Texture.h"

// Textures that many pictures share, by the id that those pictures also have in the pool.
class TextureData {
public:
    // A removed texture leaves an empty entry.
    static inline std::unordered_map<std::string, Ref<Texture>> dTexture;

    static void add(const std::string& id, const Ref<Texture>& texture) { dTexture[id] = texture; }
    static void removeTexture(const std::string& id);

    // At the end of a level: the board's own textures go, and the pool's pictures of them.
    static void cleanup();
};
