/*
 * Finds a section's files on disk and keeps its textures in the store of the AssetController.
 * Loading tries that store first, then the disk, and only then fetches through the manifest
 * manager, which is made at its first use. The callback runs on each of these paths, so whoever
 * waits for it has to ask for the texture afterwards.
 */
#include "map/section/SectionManager.h"

#include "config/Configuration.h"
#include "engine/util/NumberUtil.h"
#include "map/AssetController.h"
#include "map/download/ManifestManager.h"
#include "map/section/SectionUtil.h"
#include "runtime/core/Text.h"

namespace {

AssetManager& assets() { return AssetController::getInstance().assets; }

std::string pictureName(int id) { return "section_" + NumberUtil::getTextByNumber(SectionUtil::getSectionId(id)); }

// Where the files of a section lie: what ships comes first. Nowhere when not all of them are there.
std::filesystem::path fileOf(int id) {
    for (const auto& folder : {Files::package, Files::storage}) {
        const auto file = folder / Configuration::platform() / Text::join("section_", SectionUtil::getSectionId(id));
        const auto has = [&](const char* ending) { return std::filesystem::exists(file.string() + ending); };
        // All three must lie in the same folder: a package with only two of them is passed over
        // for the storage.
        if (has(".xml") && has(".atf") && has(".png")) return file;
    }
    return {};
}

}

bool SectionManager::hasResources(int id) const { return !fileOf(id).empty(); }

void SectionManager::loadSection(int id, const Callback& callback) {
    if (getSectionTexture(id)) return callback();
    // Neighbours are checked only once a manifest manager exists; a section found on disk doesn't
    // create one here.
    if (manifest) checkSections(id);
    if (hasResources(id)) {
        assets().load(fileOf(id).string() + ".xml");
        return callback();
    }
    packages().loadSection(SectionUtil::getSectionId(id), {this, [this, id, callback] {
                                                               // The fetch may have brought nothing, hence a second
                                                               // look at the disk.
                                                               if (hasResources(id)) assets().load(fileOf(id).string() + ".xml");
                                                               callback();
                                                           }});
}

void SectionManager::checkSections(int id, int gap) {
    const int middle = SectionUtil::getSectionId(id);
    // The range is cut at both ends: around section 1 a gap of 2 starts at 1, not at -1.
    for (int section = std::max(middle - gap, 1); section <= std::min(middle + gap, LevelData::MAX_SECTION); section++)
        packages().checkVersion(section);
}

ManifestManager& SectionManager::packages() {
    if (!manifest) manifest = make<ManifestManager>();
    return *manifest;
}

Ref<Texture> SectionManager::getSectionTexture(int id) const { return assets().getTexture(pictureName(id)); }

Ref<Texture> SectionManager::getGameTexture(int id) {
    const auto name = Text::join("game_", SectionUtil::getSectionId(id));
    if (!assets().getTexture(name) && hasResources(id)) assets().load(fileOf(id).string() + ".png", name);
    return assets().getTexture(name);
}

void SectionManager::forget(int id) { assets().removeTexture(pictureName(id)); }
