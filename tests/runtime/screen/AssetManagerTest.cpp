/*
 * Checks how pictures, atlases and fonts get from files into an AssetManager, and how long the
 * pixels of a page stay in memory. Each test sets up a StorageFolder first and writes its files
 * there, then loads them. A page is read when somebody holds it: at once without a Worker,
 * otherwise when the Worker has finished and a step has passed.
 */
#include <gtest/gtest.h>

#include "harness/Folder.h"
#include "runtime/core/Log.h"
#include "runtime/display/AssetManager.h"
#include "runtime/display/AtlasPage.h"
#include "runtime/display/BitmapFont.h"
#include "runtime/display/Png.h"
#include "runtime/display/Worker.h"
#include "runtime/time/Steps.h"

namespace {

// Looks the path up at each call, so it belongs after the StorageFolder of the test.
const std::filesystem::path& folder() { return Files::storage; }

// 8 × 4 pixels: the atlases below place their pictures by this size.
void writePage() { Png::write(folder() / "small.png", Bitmap(8, 4, 0xFF123456)); }

}

TEST(AssetManager, KnowsPicturesByNameAndByBeginning) {
    StorageFolder storage;
    Texture::needsPixels = true;
    writePage();
    Png::write(folder() / "alone.png", Bitmap(3, 3));
    Files::write(folder() / "small.xml", R"(<atlas page="small.png" margin="1">
        <picture name="walk10" x="1" y="1" across="2" down="2" width="4" height="4"/>
        <picture name="walk02" x="5" y="1" across="2" down="2" width="2" height="2"/>
        <picture name="wait" x="5" y="1" across="2" down="2" width="2" height="2"/>
        <font name="Small" size="10" lineHeight="12"><letter code="65" picture="wait" x="1" y="2" advance="7"/></font></atlas>)");
    AssetManager assets;
    assets.load(folder());

    // Sorted by name, not in the order of the file: walk02 comes before walk10. "wait" doesn't
    // begin with "walk" and stays out.
    const auto frames = assets.getTextures("walk");
    ASSERT_EQ(frames.size(), 2u);
    EXPECT_EQ(frames[0]->name, "walk02");
    // The size is the one given by `width`, not the 2 pixels it takes up on the page.
    EXPECT_EQ(frames[1]->width, 4);
    EXPECT_EQ(frames[0]->page, frames[1]->page);
    EXPECT_TRUE(assets.getTexture("alone"));
    EXPECT_FALSE(assets.getTexture("small")) << "a page is no picture of its own";
    EXPECT_TRUE(assets.hasAtlas("small"));
    // The glyph shares the very texture that is known by name, not a copy.
    EXPECT_EQ(BitmapFont::get("Small").glyph('A').texture, assets.getTexture("wait"));
    assets.removeTexture("wait");
    EXPECT_FALSE(assets.getTexture("wait"));
}

TEST(AssetManager, SaysWhichFileIsBrokenAndGoesOn) {
    StorageFolder storage;
    Texture::needsPixels = true;
    writePage();
    // Only lost.xml uses it, so the last check can tell that the picture is known although its
    // page is missing.
    const std::string picture = R"(<picture name="a" x="1" y="1" across="2" down="2" width="2" height="2"/>)";
    // Each file is broken in one way and must give exactly one line. In outside.xml the picture
    // begins at 7 and is 2 across, which makes 9 on a page of 8.
    struct {
        const char* file;
        std::string content, complaint;
    } const cases[] = {
        {"missing.png", "", "missing.png: missing"},
        {"broken.png", "no picture", "broken.png: broken"},
        {"cut.xml", "<atlas page=\"small.png\"><picture", "cut.xml"},
        {"other.xml", "<html/>", "other.xml: no atlas"},
        {"lost.xml", "<atlas page=\"lost.png\">" + picture + "</atlas>", "lost.png: missing"},
        {"outside.xml", R"(<atlas page="small.png"><picture name="b" x="7" y="1" across="2" down="2"/></atlas>)",
         "b lies outside its page"},
        {"font.xml", R"(<atlas><font name="F" size="1"><letter code="65" picture="nowhere"/></font></atlas>)",
         "font.xml: there is no picture nowhere"},
    };
    std::vector<std::string> log;
    traceListener = [&](const std::string& line) { log.push_back(line); };
    AssetManager assets;
    for (const auto& [file, content, complaint] : cases) {
        log.clear();
        // The empty content stands for a file that isn't written at all.
        if (!content.empty()) Files::write(folder() / file, content);
        assets.load(folder() / file);
        ASSERT_EQ(log.size(), 1u) << file;
        EXPECT_NE(log[0].find(complaint), std::string::npos) << log[0];
    }
    EXPECT_EQ(assets.getTexture("a")->width, 2) << "its size is known without its page";
}

TEST(AtlasPage, IsInMemoryWhileSomebodyHoldsIt) {
    StorageFolder storage;
    Texture::needsPixels = true;
    writePage();
    AtlasPage small(folder() / "small.png");
    EXPECT_FALSE(small.page->isDrawn());
    auto one = small.hold(), other = small.hold();
    EXPECT_EQ(small.page->pixels()->at(7, 3), 0xFF123456);
    // One holder is left, and that is enough to keep the pixels.
    one = nullptr;
    EXPECT_TRUE(small.page->isDrawn());
    other = nullptr;
    EXPECT_FALSE(small.page->isDrawn());

    // Let go while it is being read, and wanted again.
    Worker worker;
    // The hold is dropped at once, while the reading is still to come. What is read then must not
    // stay, as nobody would ever let it go.
    small.hold();
    worker.finish();
    Steps::advance(0.1);
    EXPECT_FALSE(small.page->isDrawn());
    // Dropped and taken again before anything was read: the second hold must get its page in spite
    // of the first.
    small.hold();
    one = small.hold();
    EXPECT_TRUE(small.page->strips.empty());
    worker.finish();
    Steps::advance(0.1);
    EXPECT_EQ(small.page->pixels()->width, 8);
}

TEST(Png, MultipliesColoursByTheirOpacity) {
    StorageFolder storage;
    Bitmap drawn(256, 3);
    // Each row runs through all opacities with colours already multiplied, so no channel exceeds
    // its alpha: white, full red, and blue with half as much green. At 0x80 white is 0x80808080.
    // PNG keeps colours unmultiplied, so writing divides and reading multiplies, and the way there
    // and back must not lose a single step.
    for (uint32_t alpha = 0; alpha < 256; alpha++) {
        drawn.pixels[alpha] = alpha * 0x01010101;
        drawn.pixels[256 + alpha] = alpha << 24 | alpha << 16;
        drawn.pixels[512 + alpha] = alpha << 24 | alpha / 2 << 8 | alpha;
    }
    Png::write(folder() / "colours.png", drawn);
    EXPECT_EQ(Png::readFile(folder() / "colours.png")->pixels, drawn.pixels);
}
