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

    // In bands from the top down, for the whole of it is more than the graphics card takes in a frame. None when it can't be had.
    using Picture = std::vector<Ref<Texture>>;
    using OnPicture = CallbackWith<const Picture&>;

    // Reads the section's picture while the game goes on; one that is missing or broken is fetched first. Whoever shows it keeps it.
    void loadSection(int id, const OnPicture& then);
    // The map will soon open at this level: it needs the pictures around its section, too, and they take longer to read than a frame.
    void readAhead(int level);
    // Somebody looks at the section already: a picture that is being read comes within this call.
    void finishReading(int id);

    bool hasResources(int id) { return !filesOf(id).empty(); }
    bool isSectionLoaded(int id);  // its package has been asked for
    // The callback comes when the section's files are on the device, or can't be had.
    void downloadSection(int id, const Callback& then);
    // Fetches what is newer on the server, so many sections up and down from this one, while the player goes on.
    void checkSections(int id, int gap = 2);

    // Is read when it is asked for. None when there is none.
    Ref<Texture> getGameTexture(int id);

private:
    std::vector<std::string> filesOf(int id);
    std::vector<std::string> picturesOf(int id);
    void read(int id, const OnPicture& then);
    ManifestManager& packages();

    Ref<ManifestManager> manifest;                   // none before somebody needs it
    std::multimap<int, Ref<SectionReader>> readers;  // by section
};
