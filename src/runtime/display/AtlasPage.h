#pragma once
#include <filesystem>

#include "runtime/display/Texture.h"

// The page of a large atlas, which is in memory only while somebody holds it. The atlas's pictures refer to it all the time, and frames
// that show them wait until it is there.
class AtlasPage {
public:
    explicit AtlasPage(std::filesystem::path file);

    const Ref<Page> page;  // none without a window, or when the file is no picture

    // Has it read, unless it is there already. It stays until the last one has let go of what this returns.
    Ref<const void> hold();

private:
    const std::filesystem::path file;
    std::weak_ptr<Page> holders;
};
