#pragma once
#include "runtime/core/Callback.h"
#include "runtime/display/Texture.h"

// The pictures of the sections: what the map shows, and what lies behind the boards of their levels.
class SectionManager : public Owner {
public:
    static SectionManager& getInstance() { return single<SectionManager>(); }

    // Reads the section's picture. The callback comes when it is there, or when it can't be had.
    void loadSection(int id, const Callback& callback);
    bool hasResources(int id) const;

    // None when it isn't loaded, or there is none.
    Ref<Texture> getSectionTexture(int id) const;
    // Is read when it is asked for.
    Ref<Texture> getGameTexture(int id);

    // Nobody looks at the section any more; whoever does keeps its picture.
    void forget(int id);
};
