#pragma once
#include "engine/device/Settings.h"
#include "game/level/board/LevelMaker.h"
#include "runtime/core/Log.h"
#include "runtime/core/Owner.h"
#include "runtime/display/AssetManager.h"
#include "runtime/display/AtlasPage.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Calls.h"

// The pictures and fonts that the whole game shares, by name.
class AssetController {
public:
    static AssetController& getInstance() { return single<AssetController>(); }

    AssetManager manager;

    // A picture for somebody who needs one: an empty one, and a line in the log, when no file has it.
    Ref<Texture> getTexture(std::string_view name) const {
        const auto texture = manager.getTexture(name);
        if (!texture) trace("[ART] no picture ", name);
        return texture ? texture : make<Texture>();
    }

    // What is needed everywhere: the fonts.
    void loadDefaultAssets() { manager.load(Files::package / "assets/fonts"); }
    // What levels and their results are made of, as dense as the board is drawn. The two pages take 46 MB, so each is in memory only as
    // long as somebody has what this returns.
    Ref<const void> holdPieces() { return loadGameplayAssets(), pieces->hold(); }
    bool arePiecesBeingRead() const { return pieces && pieces->page && pieces->page->isBeingRead(); }
    Ref<const void> holdResult() { return loadGameplayAssets(), result->hold(); }
    // A board's background that comes apart from its section, as "game_N". None ship.
    void loadBackground(int section) {
        const auto id = std::to_string(section);
        manager.load(Files::package / "img/gameplay" / ("section_" + id + ".png"), "game_" + id);
    }
    // A picture of its own, under that name.
    void loadFile(std::string_view file, std::string_view name, const Callback& then = {}) {
        manager.enqueue(Files::package / "assets" / file, std::string(name));
        load(then);
    }
    // For pictures that belong to the levels, in place of whatever waits to be loaded. None ship.
    void loadLevels(const Callback& then = {}) {
        manager.clearQueue();
        manager.enqueue(Files::package / "assets/levels");
        load(then);
    }
    // What has been put into the manager's queue. The callback comes with the next frame.
    void load(const Callback& then = {}) {
        manager.loadQueue();
        if (then) delayedCall(Settings::TIME_STEP, then);
    }

private:
    // Once.
    void loadGameplayAssets() {
        if (manager.hasAtlas("pieces")) return;
        pieces = loadPage("pieces");
        result = loadPage("result");
        shared = loadPage("shared")->hold();
        manager.load(Files::package / "assets/gameplay_fonts");
    }
    Ref<AtlasPage> loadPage(const std::string& name) {
        const auto folder = Files::package / "assets" / (LevelMaker::ASSETS_SCALE == 2 ? "2x" : "1x");
        const auto page = make<AtlasPage>(folder / (name + ".png"));
        manager.loadAtlas(folder / (name + ".xml"), page->page);
        return page;
    }

    Ref<AtlasPage> pieces, result;
    Ref<const void> shared;  // letters of both, which stay
};
