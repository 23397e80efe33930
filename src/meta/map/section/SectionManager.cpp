/*
 * Finds a section's files on the disk, reads its picture through readers, and turns to a download
 * when that yields nothing. loadSection() reads what is there first; after a download it reads
 * just once more and passes on even an empty result, so a failing section can't go round in
 * circles.
 */
#include "meta/map/section/SectionManager.h"

#include "base/config/Configuration.h"
#include "meta/map/download/ManifestManager.h"
#include "meta/map/section/SectionReader.h"
#include "meta/map/section/SectionUtil.h"
#include "runtime/core/Log.h"
#include "runtime/core/Text.h"
#include "runtime/display/AssetManager.h"
#include "runtime/storage/Files.h"

// Where all three files of a section lie, each time without their ending. The better ones come first.
std::vector<std::string> SectionManager::filesOf(int id) {
    const int section = SectionUtil::getSectionId(id);
    std::vector<std::string> found;
    for (const auto& folder : {Files::package, Files::storage}) {
        const std::string file = folder / Configuration::platform() / Text::join("section_", section);
        const auto has = [&](const char* ending) { return std::filesystem::exists(file + ending); };
        if (has(".xml") && has(".atf") && has(".png")) found.push_back(file);
    }
    // Two entries mean that the package and the storage both have a full set. The package's leads
    // unless the manifest reports the section as unpacked; then the stored one does.
    if (found.size() == 2 && packages().isUnpacked(section)) std::swap(found[0], found[1]);
    return found;
}

std::vector<std::string> SectionManager::picturesOf(int id) {
    auto files = filesOf(id);
    for (auto& file : files) file += ".atf";
    return files;
}

bool SectionManager::isSectionLoaded(int id) { return packages().isLoaded(SectionUtil::getSectionId(id)); }

void SectionManager::loadSection(int id, const OnPicture& then) {
    // Versions are checked only once something else has created the manifest; loading a picture
    // that is on the disk doesn't create it.
    if (manifest) checkSections(id);
    const Callback readDownload(this, [=, this] { read(id, then); });
    read(id, {this, [=, this](const Picture& picture) {
                  if (!picture.empty() || !then) return then(picture);
                  downloadSection(id, readDownload);
              }});
}

void SectionManager::read(int id, const OnPicture& then) {
    const auto files = picturesOf(id);
    if (files.empty() || !then) return then({});
    // Readers that have ended are cleared away when the next read begins, so they don't pile up.
    std::erase_if(readers, [](const auto& reader) { return reader.second->hasEnded(); });
    readers.emplace(id, make<SectionReader>(files, then));
}

void SectionManager::readAhead(int level) {
    const int id = SectionUtil::getSectionIDByLevel(level);
    // The level's own section and its neighbours, cut off at both ends of the map: a level in
    // section 1 gives sections 1 and 2.
    for (int section = std::max(id - 1, 1); section <= std::min(id + 1, LevelData::MAX_SECTION); section++) {
        if (const auto files = picturesOf(section); !files.empty()) SectionReader::readAhead(files);
    }
}

void SectionManager::finishReading(int id) {
    const auto found = std::find_if(readers.begin(), readers.end(), [&](auto& one) { return one.first == id && !one.second->hasEnded(); });
    // The extra Ref keeps the reader alive during finish(), whose callback can start another read
    // and so erase ended readers from the list.
    if (found != readers.end()) Ref<SectionReader>(found->second)->finish();
}

void SectionManager::downloadSection(int id, const Callback& then) { packages().loadSection(SectionUtil::getSectionId(id), then); }

void SectionManager::checkSections(int id, int gap) {
    const int middle = SectionUtil::getSectionId(id);
    for (int section = std::max(middle - gap, 1); section <= std::min(middle + gap, LevelData::MAX_SECTION); section++)
        packages().checkVersion(section);
}

ManifestManager& SectionManager::packages() {
    if (!manifest) manifest = make<ManifestManager>();
    return *manifest;
}

Ref<Texture> SectionManager::getGameTexture(int id) {
    for (const auto& file : filesOf(id)) {
        // A copy that can't be read gives way to the next one, so null means that none could be
        // used.
        if (auto picture = AssetManager::readTexture(file + ".png")) return picture;
    }
    return nullptr;
}
