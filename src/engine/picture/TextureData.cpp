/*
 * Empties entries of the shared texture table without erasing them, so ids stay known and loops
 * over the table stay valid.
 */
#include "engine/picture/TextureData.h"

#include "engine/picture/PoolController.h"
#include "runtime/core/Log.h"

void TextureData::removeTexture(const std::string& id) {
    if (const auto found = dTexture.find(id); found != dTexture.end()) found->second = nullptr;
}

void TextureData::cleanup() {
    trace("[TEXTURE] Clearing pieces textures");
    for (auto& [id, texture] : dTexture) {
        if (!id.starts_with("piece") && !id.starts_with("score")) continue;
        // The pool's pictures under this id show the texture, so both are let go together.
        PoolController::getInstance().destroyObjects(id);
        texture = nullptr;
    }
}
