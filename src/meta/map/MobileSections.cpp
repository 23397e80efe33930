/*
 * Loads the shipped avatar into the resource store under its configured asset name; if it can't be
 * read, logs that and stores nothing.
 */
#include "meta/map/MobileSections.h"

#include "base/config/Configuration.h"
#include "engine/resource/ResourceManager.h"
#include "runtime/core/Log.h"
#include "runtime/display/Png.h"
#include "runtime/storage/Files.h"

void MobileSections::init() {
    auto avatar = Png::readFile(Files::package / "assets/avatar_01.png");
    if (!avatar) return trace("[MAP] no assets/avatar_01.png");
    ResourceManager::getInstance().store(Configuration::assets().avatar("avatar_01"), make<Bitmap>(std::move(*avatar)));
}
