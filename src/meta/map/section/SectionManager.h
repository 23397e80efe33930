#pragma once
#include <map>
#include <vector>

#include "runtime/core/Callback.h"
#include "runtime/display/Texture.h"

class ManifestManager;
class SectionReader;

// The pictures of the sections: what the map shows, and what lies behind the boards of their levels.
class SectionManager : public Owner {
public:
    static SectionManager& getInstance() { return single<SectionManager>(); }

    // In bands from the top down, for the whole picture is more than the graphics card takes in a frame. Empty when there is none.
    using Picture = std::vector<Ref<Texture>>;
    using OnPicture = CallbackWith<const Picture&>;

    // Reads the section's picture while the game goes on; one that is missing or broken is fetched first. The caller keeps it.
    void loadSection(int id, const OnPicture& then);
    // The map will soon open at this level: it needs the pictures around its section, too, and they take longer to read than a frame.
    void readAhead(int level);
    // The section is on the screen already: waits until its picture is read.
    void finishReading(int id);

    bool hasResources(int id) { return !filesOf(id).empty(); }
    bool isSectionLoaded(int id);  // its package has been asked for
    // The callback comes when the section's files are on the device, or can't be had.
    void downloadSection(int id, const Callback& then);
    // Fetches newer pictures from the server, for this section and `gap` more on either side, while the player goes on.
    void checkSections(int id, int gap = 2);

    // The picture behind the board, read within this call. Null when there is none.
    Ref<Texture> getGameTexture(int id);

private:
    std::vector<std::string> filesOf(int id);
    std::vector<std::string> picturesOf(int id);
    void read(int id, const OnPicture& then);
    ManifestManager& packages();

    Ref<ManifestManager> manifest;                   // made when first needed
    std::multimap<int, Ref<SectionReader>> readers;  // by section
};
