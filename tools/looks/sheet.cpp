/*
 * Lays out the contents of the assets on one stage to be looked at together: the atlas pictures on
 * one sheet, samples of the bitmap fonts on the other. Both load the assets first, then hand
 * finished objects to Rows, which finds a place for each and puts it on the gpu layer.
 */
#include "runtime/display/AssetManager.h"
#include "runtime/display/Image.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"
#include "runtime/storage/Files.h"
#include "tools/looks/Exhibit.h"

namespace {

// Puts pictures side by side, in rows.
class Rows {
public:
    explicit Rows(const Rect& area) : area(area) { Stage::get().gpu->addChild(make<Quad>(area, 0x17606C)); }

    // The size is read here, so scale and text must be set before. In an area 100 wide, objects 40
    // wide stand at 6 and 52; a third would need 92 + 46 = 138 and opens a new row.
    void add(const Ref<DisplayObject>& object) {
        constexpr double GAP = 6;
        if (x + object->width() + GAP > area.width) {
            x = 0;
            // The new row starts below the tallest object of the last, and its own height counts
            // from 0 again.
            y += std::exchange(row, 0) + GAP;
        }
        object->x = x + GAP;
        object->y = y + GAP;
        x += object->width() + GAP;
        row = std::max(row, object->height());
        Stage::get().gpu->addChild(object);
    }

private:
    Rect area;
    double x = 0, y = 0, row = 0;
};

void loadAssets(AssetManager& assets, const std::string& edition) {
    for (const auto& folder : {edition, std::string("gameplay_fonts"), std::string("fonts")})
        assets.load(Files::package / "assets" / folder);
}

}

static const Exhibit sheet("sheet", "every picture of the atlas; sheet:1x for small screens", [](const std::string& edition) {
    AssetManager assets;
    loadAssets(assets, edition.empty() ? "2x" : edition);
    Rows rows(Stage::get().area);
    for (const auto& texture : assets.getTextures("")) {
        const bool isLetter = texture->name.find(".png") == std::string::npos;
        if (isLetter) continue;
        const auto image = make<Image>(texture);
        image->setScale(0.62);  // so that all fit
        rows.add(image);
    }
    return Stage::get().area;
});

static const Exhibit fontSheet("fonts", "the bitmap fonts", [](const std::string&) {
    AssetManager assets;
    loadAssets(assets, "2x");
    Rows rows(Stage::get().area);
    const double scale = Stage::get().area.width / 360;
    for (const auto* name : {"PieceBaseFont",        "PieceGoldFont",     "PieceBlueFont",   "PieceGreenFont",
                             "PiecePinkFont",        "PieceIllusionFont", "PieceBombFont",   "BombTimerFont",
                             "AGBookRoundedScore",   "fontGamePlayUI1",   "fontGamePlayUI2", "fontGamePlayUI3",
                             "fontGamePlayUI4",      "fontGamePlayUI5",   "fontGamePlayUI6", "GreenButtonFont",
                             "LevelResultScoreFont", "PowerQuantityFont", "PowerCostFont",   "AGBookRoundedBitmapHeart",
                             "fontGamePlayUI7",      "PackFont"}) {
        // A font's own size times the scale: on a stage 720 wide the scale is 2, and size 20
        // becomes 40.
        const auto text = make<TextField>(0, 0, "Tentar VALE Äpfel 0123:45/6", name, BitmapFont::get(name).size * scale);
        text->growsAcross = text->growsDown = true;
        rows.add(text);
    }
    return Stage::get().area;
});
