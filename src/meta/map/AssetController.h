#pragma once
#include "game/level/board/LevelMaker.h"
#include "runtime/core/Log.h"
#include "runtime/core/Owner.h"
#include "runtime/display/AssetManager.h"
#include "runtime/storage/Files.h"

// The pictures and fonts that the whole game shares, by name.
class AssetController {
public:
    static AssetController& getInstance() { return single<AssetController>(); }

    AssetManager assets;

    // A picture for somebody who needs one: an empty one, and a line in the log, when no file has it.
    Ref<Texture> getTexture(std::string_view name) const {
        const auto texture = assets.getTexture(name);
        if (!texture) trace("[ART] no picture ", name);
        return texture ? texture : make<Texture>();
    }

    // What is needed everywhere: the fonts.
    void loadDefaultAssets() { assets.load(Files::package / "assets/fonts"); }
    // What levels and their results are made of, once; as dense as the board is drawn.
    void loadGameplayAssets() {
        if (assets.hasAtlas("pieces")) return;
        assets.load(getGameplayFolder());
        assets.load(Files::package / "assets/gameplay_fonts");
    }
    // A board's background that ships apart from its section, as "game_N".
    void loadBackground(int section) {
        const auto id = std::to_string(section);
        assets.load(Files::package / "img/gameplay" / ("section_" + id + ".png"), "game_" + id);
    }
    // They take a third of a second to unpack: that can be done while the game starts.
    void prepareGameplayAssets() { assets.readAhead(getGameplayFolder()); }

private:
    static std::filesystem::path getGameplayFolder() { return Files::package / "assets" / (LevelMaker::ASSETS_SCALE == 2 ? "2x" : "1x"); }
};
