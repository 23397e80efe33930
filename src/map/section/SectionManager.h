#pragma once
#include "runtime/core/Callback.h"
#include "runtime/display/Texture.h"

class ManifestManager;

// The pictures of the sections: what the map shows, and what lies behind the boards of their levels.
class SectionManager : public Owner {
public:
    static SectionManager& getInstance() { return single<SectionManager>(); }

    // Reads the section's picture, which may have to be fetched. The callback comes when it is there, or when it can't be had.
    void loadSection(int id, const Callback& callback);
    bool hasResources(int id) const;

    // Fetches what is missing or older than the server's, so many sections up and down from this one, while the player goes on.
    void checkSections(int id, int gap = 2);

    // None when it isn't loaded, or there is none.
    Ref<Texture> getSectionTexture(int id) const;
    // Is read when it is asked for.
    Ref<Texture> getGameTexture(int id);

    // Nobody looks at the section any more; whoever does keeps its picture.
    void forget(int id);

private:
    ManifestManager& packages();

    Ref<ManifestManager> manifest;  // none before somebody needs it
};
