/*
 * Checks how display objects become bitmaps, tiled pictures and animations, how a pool hands
 * objects out, and how the board's sizes follow from the stage's width. Captures go from a display
 * through BitmapFactory and its DrawOptions to a bitmap whose pixels are read back. Much of the
 * arithmetic is about rounding, so sizes are deliberately uneven. The pool, the textures and the
 * scales are global state that outlasts a single call, and several tests depend on the order in
 * which it is changed.
 */
#include <gtest/gtest.h>

#include "base/config/LevelData.h"
#include "engine/picture/BitmapDataUtil.h"
#include "engine/picture/BitmapObject.h"
#include "engine/picture/GpuAnimationUtil.h"
#include "engine/picture/ImageObject.h"
#include "engine/picture/PoolController.h"
#include "engine/picture/TextureData.h"
#include "engine/util/GraphicsUtil.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelScaleUtil.h"
#include "harness/Screen.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

TEST(Bitmaps, ShowTheDisplayFromTheirCornerOn) {
    const auto display = make<Container>();
    // Spans x from -10 to 20.7 and y from 0 to 20.2.
    display->addChild(GraphicsUtil::getRectangle(0x00FF00, 1, 30.7, 20.2, -10, 0));
    display->x = 500;  // its own place doesn't count
    auto& factory = BitmapFactory::getInstance();

    const auto whole = factory.getBitmapData(*display);
    // The size is that of the whole display, rounded down: 30.7 gives 30 and 20.2 gives 20. The
    // bitmap still begins at the origin, so its columns from 21 on stay empty.
    EXPECT_EQ(whole.width, 30);
    EXPECT_EQ(whole.height, 20);
    EXPECT_EQ(whole.at(0, 0), 0xFF00FF00);
    EXPECT_EQ(whole.at(25, 0), 0u);  // what lies left of the origin is cut off
    // An area of one's own moves the start to -10: column 29 is now x = 19, inside the rectangle.
    const auto all = factory.getBitmapData(*display, {}, Rect{-10, 0, 31, 21});
    EXPECT_EQ(all.at(29, 19), 0xFF00FF00);

    DrawOptions onGrey;
    onGrey.fillColor = 0x80FF0000;
    // Pixels are stored multiplied by their alpha: red 0xFF at alpha 0x80 becomes 0x80.
    EXPECT_EQ(factory.getBitmapData(*display, onGrey).at(25, 0), 0x80800000);
    onGrey = {};
    onGrey.transparent = false;
    // Without transparency, whatever is not painted becomes opaque black.
    EXPECT_EQ(factory.getBitmapData(*display, onGrey).at(25, 0), 0xFF000000);
    // An empty display has no size to make a bitmap of, and that is an error rather than an empty
    // result.
    EXPECT_ANY_THROW(factory.getBitmapData(*make<Container>()));
}

TEST(Bitmaps, AreRecolouredBlendedAndCutOff) {
    const auto orange = GraphicsUtil::getRectangle(0xFF8000, 1, 4, 4);
    // left and right are the pixels at x = 1 and x = 2, on either side of where the clip rectangle
    // begins. Over grey 0x40, multiply turns orange's green into 0x80 * 0x40 / 0xFF = 0x20; add
    // gives 0x80 + 0x40 = 0xC0, and red stops at 0xFF.
    const struct {
        void (*choose)(DrawOptions&);
        uint32_t left, right;
    } cases[] = {
        {[](DrawOptions& options) { options.blendMode = Raster::BlendMode::multiply; }, 0xFF402000, 0xFF402000},
        {[](DrawOptions& options) { options.blendMode = Raster::BlendMode::add; }, 0xFFFFC040, 0xFFFFC040},
        {[](DrawOptions& options) {
             options.clipRect = Rect{2, 0, 2, 4};
         },
         0xFF404040, 0xFFFF8000},
        {[](DrawOptions& options) {
             // Red is multiplied by 0, green 0x80 by 3 and held at 0xFF, and blue 0 gets 16 added,
             // which is 0x10.
             options.colorTransform = ColorTransform{.red = {0}, .green = {3}, .blue = {1, 16}};
         },
         0xFF00FF10, 0xFF00FF10},
        {[](DrawOptions& options) { options.colorTransform = ColorTransform{.alpha = {0}}; }, 0xFF404040, 0xFF404040},
    };
    for (const auto& [choose, left, right] : cases) {
        DrawOptions options;
        options.fillColor = 0xFF404040;
        choose(options);
        const auto bitmap = BitmapFactory::getInstance().getBitmapData(*orange, options);
        EXPECT_EQ(std::pair(bitmap.at(1, 1), bitmap.at(2, 1)), std::pair(left, right));
    }

    Texture::needsPixels = true;
    // One black and one white pixel, each enlarged to ten columns. Column 9 is the last of the
    // black half: smoothing mixes some white into it, without smoothing it stays pure black.
    Bitmap blackAndWhite(2, 1, 0xFF000000);
    blackAndWhite.pixels[1] = 0xFFFFFFFF;
    const auto image = make<Image>(make<Texture>(blackAndWhite));
    auto enlarged = BitmapDataUtil::getScaledBitmapObject(10);
    for (const bool smoothing : {true, false}) {
        enlarged.smoothing = smoothing;
        EXPECT_EQ(BitmapFactory::getInstance().getBitmapData(*image, enlarged, Rect{0, 0, 20, 10}).at(9, 5) != 0xFF000000, smoothing);
    }
}

TEST(Bitmaps, OfAllFramesAreGroupedByLabelAndStayInLine) {
    screenOf(480, 800);
    const auto tips = ClipLibrary::app().create("mcLoadingTips");
    auto& clip = tips->clip("$content");
    // The label that does not exist must neither fail nor get a group, which leaves three groups
    // below.
    const auto series = BitmapObject::capture(clip, {"GreenTile", "Hammer", "none such"}, RegisterPoint::B);
    clip.goToAndStop("GreenTile");
    // The frames ahead of the first wanted label are kept too. Frames count from 1, so if
    // GreenTile began at frame 4 there would be three of them.
    EXPECT_EQ(int(series.at("").size()), clip.currentFrame() - 1);
    EXPECT_NEAR(series.at("GreenTile").front().bitmapData.width, clip.painted({}).width, 2);

    Rect all;
    int count = 0;
    for (const auto& [label, frames] : series) {
        // Each offset is measured from the common register point, so the union of all the boxes
        // shows whether the frames are in line.
        for (const auto& [bitmap, offset] : frames) all = all.with({offset.x, offset.y, double(bitmap.width), double(bitmap.height)});
        count += int(frames.size());
    }
    EXPECT_EQ(series.size(), 3u);
    // The groups together hold as many bitmaps as the clip has frames: grouping loses none and
    // repeats none.
    EXPECT_EQ(count, clip.totalFrames());
    EXPECT_EQ(all, (Rect{-all.width / 2, -all.height, all.width, all.height})) << "they stand on the point";
}

TEST(Bitmaps, AreDrawnAtTheScreensScale) {
    const auto display = GraphicsUtil::getRectangle(0, 1, 100.2, 50);
    // By default the display is enlarged by 1.2 and rounded up: 100.2 gives 120.24 and so 121,
    // while 50 gives exactly 60.
    EXPECT_EQ(BitmapDataUtil::getRectangle(*display), (Rect{0, 0, 121, 60}));
    // Halved, 50.1 becomes 51 and 50 becomes 25. The offset of 3 and 4 moves the corner only and
    // is not scaled.
    EXPECT_EQ(BitmapDataUtil::getRectangle(*display, 1, 0.5, 0.5, 3, 4), (Rect{3, 4, 51, 25}));
    BitmapDataUtil::SCALE = 2;
    BitmapDataUtil::init();
    BitmapDataUtil::SCALE = 3;  // not before the next init
    EXPECT_EQ(BitmapDataUtil::bitmapDataObject.matrix.a, 2);
}

TEST(Pictures, AreFourTilesWhenTheyAreLarge) {
    // Odd sizes, because the large picture is cut in halves of whole units: 541 gives two tiles of
    // 270 and 301 two of 150. The total is then 540 by 300, while the single picture keeps its
    // 541.
    const auto display = GraphicsUtil::getRectangle(0, 1, 541, 301);
    const auto layer = make<Container>();
    const auto small = make<ImageObject>(*display, 2);
    EXPECT_EQ(small->numChildren(), 1u);
    EXPECT_EQ(small->width(), 541);

    const auto large = make<ImageObject>(*display, 2.5);
    large->show(layer.get());
    EXPECT_EQ(large->width(), 540);
    EXPECT_EQ(large->height(), 300);
    // The tween acts on the picture as a whole, which has to pass place and alpha on to each tile.
    tween(large, 0.1).to(Prop::x, 10).to(Prop::alpha, 0.5);
    Steps::advance(0.2);
    std::vector<Point> places;
    for (const auto& tile : layer->children()) {
        places.push_back({tile->x, tile->y});
        EXPECT_EQ(tile->alpha, 0.5);
    }
    // Row by row from the top left; the second column starts at 10 + 270.
    EXPECT_EQ(places, (std::vector<Point>{{10, 0}, {280, 0}, {10, 150}, {280, 150}}));
    // Half of 540, so each tile shrinks to 135 and the right one moves up to stay adjoining.
    large->set(Prop::width, 270);
    EXPECT_EQ(layer->children()[1]->x, 10 + 135);
    large->destroy();
    EXPECT_TRUE(layer->children().empty());

    // With nothing to draw there are no tiles at either scale, so a place that is set is not
    // remembered and x() answers 0.
    for (const double scale : {1.0, 2.5}) {
        const auto empty = make<ImageObject>(*make<Container>(), scale);
        empty->setX(5);
        EXPECT_EQ(empty->x(), 0);
        EXPECT_EQ(empty->numChildren(), 0u);
    }
}

TEST(Animations, StandStillWhileTheirFramesChange) {
    screenOf(480, 800);
    // The process id keeps test runs at the same time from writing over each other's file.
    const auto file = std::filesystem::temp_directory_path() / ("animation-" + std::to_string(getpid()) + ".svg");
    // The squares cover x 10 to 40 and y 20 to 50, then x 15 to 45 and y 5 to 35. Together that is
    // x 10 to 45 and y 5 to 50, or 35 by 45, the size every frame must have so that the picture
    // does not jump.
    Files::write(file, R"(<svg xmlns="http://www.w3.org/2000/svg" xmlns:inkscape="http://www.inkscape.org/namespaces/inkscape">
        <g inkscape:label="mcBlink">
            <g inkscape:label="1"><rect x="10" y="20" width="30" height="30"/></g>
            <g inkscape:label="2"><rect x="15" y="5" width="30" height="30"/></g>
        </g></svg>)");
    ClipLibrary library;
    library.open(file);
    std::filesystem::remove(file);

    const auto animation = GpuAnimationUtil::createGpuClipFromDisplayList(*library.create("mcBlink"));
    ASSERT_EQ(animation->frames.size(), 2u);
    for (const auto& frame : animation->frames) EXPECT_EQ(frame->width, 35);
    EXPECT_EQ(animation->height(), 45);

    const auto window = make<Container>();
    window->addChild(animation);
    GpuGlobal::FRONT->addChild(window);
    // One and a half frames at 24 a second: well inside the second frame, away from the moment of
    // change.
    Steps::advance(1.5 / 24);
    EXPECT_EQ(animation->frame(), 1u);
    window->removeFromParent();  // and the animation is over
    EXPECT_EQ(animation->parent(), nullptr);
    // Destroying an animation that has already ended must do no harm, and its frame must stay put
    // for the second that follows.
    GpuAnimationUtil::destroyGpuClip(*animation);
    Steps::advance(1);
    EXPECT_EQ(animation->frame(), 1u);
}

TEST(Pool, HandsOutWhatIsFree) {
    auto& pool = PoolController::getInstance();
    std::vector<Ref<Container>> made(3);
    for (auto& each : made) each = make<Container>();
    EXPECT_EQ(pool.getObjectById("dot"), nullptr);
    // With true the object counts as in use and is handed back; without it, it is stored as free
    // and the answer is null.
    EXPECT_EQ(pool.addObject("dot", made[0], true), made[0]);
    EXPECT_EQ(pool.addObject("dot", made[1]), nullptr);
    pool.addObject("dot", made[2]);
    // Free objects come in the order they were added, and null follows when none is left.
    EXPECT_EQ(pool.getObjectById("dot"), made[1]);
    EXPECT_EQ(pool.getObjectById("dot"), made[2]);
    EXPECT_EQ(pool.getObjectById("dot"), nullptr);

    pool.clean();  // keeps the first one, though it is in use
    // clean() has dropped this one, so releasing it does not bring it back.
    pool.releaseObject("dot", *made[1]);
    EXPECT_EQ(pool.getObjectById("dot"), nullptr);
    pool.releaseObject("dot", *made[0]);
    EXPECT_EQ(pool.getObjectById("dot"), made[0]);
}

TEST(Pool, ForgetsTheBoardsPicturesAtTheEndOfALevel) {
    auto& pool = PoolController::getInstance();
    // One object in use and one free under each id, since the cleanup has to deal with both.
    const auto taken = make<Container>(), free = make<Container>();
    for (const auto* id : {"piece_special_particle", "score12", "goal_words", "dot"}) {
        TextureData::add(id, make<Texture>(1, 1));
        pool.addObject(id, taken, true);
        pool.addObject(id, free);
    }
    TextureData::cleanup();
    for (const auto* id : {"piece_special_particle", "score12"}) {
        EXPECT_EQ(TextureData::dTexture[id], nullptr) << id;
        // A release that comes after the cleanup must not put the object back into the pool.
        pool.releaseObject(id, *taken);
        EXPECT_EQ(pool.getObjectById(id), nullptr) << id;
    }
    for (const auto* id : {"goal_words", "dot"}) {
        EXPECT_NE(TextureData::dTexture[id], nullptr) << id;
        EXPECT_EQ(pool.getObjectById(id), free) << id;
    }
}

TEST(Board, TakesItsSizesFromTheStage) {
    // grid is the width divided by tilesAcross and normal the width divided by 9, both rounded
    // down: 600 gives 70 and 66. The assets double above 612. The order of rows matters: 480
    // expects 2 only because wider stages came before it.
    struct {
        int width;
        double tilesAcross;
        int grid, normal;
        double assets;
    } const cases[] = {{600, 8.5, 70, 66, 1}, {612, 7.5, 81, 68, 1}, {613, 7.5, 81, 68, 2}, {720, 7.5, 96, 80, 2}, {480, 7.5, 64, 53, 2}};
    for (const auto& [width, tilesAcross, grid, normal, assets] : cases) {
        screenOf(width, width * 16 / 9);
        LevelScaleUtil::init(tilesAcross);
        EXPECT_EQ(LevelData::SCALE_GRID, grid) << width;
        EXPECT_EQ(LevelMaker::SCALE, grid) << width;
        EXPECT_EQ(LevelData::SCALE_NORMAL, normal) << width;
        EXPECT_EQ(LevelData::SCALE_SELECTED, 2 * normal) << width;
        EXPECT_EQ(LevelMaker::ASSETS_SCALE, assets) << width;  // once 2, it stays
        // The exact tile size over 48, not the rounded grid: for 600 it is 70.588 / 48, about
        // 1.47.
        EXPECT_DOUBLE_EQ(LevelMaker::SCALE_PCT, width / tilesAcross / 48) << width;
    }
}
