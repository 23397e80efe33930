#pragma once
#include "runtime/display/AssetManager.h"
#include "runtime/storage/Files.h"

// The pictures and fonts that the whole game shares, by name.
class AssetController {
public:
    static AssetController& getInstance() {
        static auto* const one = new AssetController;
        return *one;
    }

    AssetManager assets;

    // What is needed everywhere: the fonts.
    void loadDefaultAssets() { assets.load(Files::package / "assets/fonts"); }
};
