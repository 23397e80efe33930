/*
 * Draws the stage into an offscreen window and checks the result by single pixels, by the number
 * of draw calls and triangles, and by what draw() returns. That is true when a new frame was
 * shown, and false when nothing has changed or a large picture in sight is still on its way. Large
 * pages come in strips over several frames, so those tests draw repeatedly, with worker and steps
 * in between.
 */
#include <gtest/gtest.h>

#include <numbers>

#include "harness/Folder.h"
#include "runtime/display/AtlasPage.h"
#include "runtime/display/Image.h"
#include "runtime/display/Png.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/display/Worker.h"
#include "runtime/time/Steps.h"
#include "tests/support/OffscreenWindow.h"

namespace {

// Opacity in the highest byte, then red, green and blue.
constexpr uint32_t RED = 0xFFFF0000, GREEN = 0xFF00FF00, BLUE = 0xFF0000FF, WHITE = 0xFFFFFFFF, BLACK = 0xFF000000;

// Four fields of 10 × 10: red and green above, blue and white below.
Ref<Texture> flag() {
    Bitmap bitmap(20, 20);
    for (int y = 0; y < 20; y++) {
        for (int x = 0; x < 20; x++) bitmap.pixels[size_t(y * 20 + x)] = y < 10 ? (x < 10 ? RED : GREEN) : (x < 10 ? BLUE : WHITE);
    }
    return make<Texture>(std::move(bitmap));
}

// Rounding may move a channel by one.
bool isLike(uint32_t a, uint32_t b) {
    // Channel by channel, since a difference of one in a lower byte could otherwise pass for a
    // large one or be hidden by a carry.
    for (const int shift : {0, 8, 16, 24}) {
        if (std::abs(int(a >> shift & 255) - int(b >> shift & 255)) > 1) return false;
    }
    return true;
}

}

TEST(Renderer, ShowsTheTree) {
    OffscreenWindow window(100, 100);
    auto& stage = *Stage::get().gpu;
    const auto texture = flag();

    // Each case changes a flag at (20, 20) within a group, then names pixels of the screen.
    struct Case {
        const char* name;
        // A plain function pointer, so the lambdas can't capture: they get all they change as
        // parameters.
        void (*change)(Image& image, Container& group);
        std::vector<std::pair<Point, uint32_t>> pixels;
    };
    // Pixels are taken a little inside or outside an edge. Mirrored, the flag reaches from 20 back
    // to 0, so red is at 18 and green at 2. Turned by a quarter, its upper edge points down, so
    // green lies below red. Faded twice, 0.5 × 0.5 leaves a quarter of 255, about 0x40.
    const Case cases[] = {
        {"plain", [](Image&, Container&) {}, {{{21, 21}, RED}, {{38, 21}, GREEN}, {{21, 38}, BLUE}, {{38, 38}, WHITE}, {{41, 21}, BLACK}}},
        {"mirrored", [](Image& image, Container&) { image.scaleX = -1; }, {{{18, 21}, RED}, {{2, 21}, GREEN}, {{21, 21}, BLACK}}},
        {"turned", [](Image& image, Container&) { image.rotation = std::numbers::pi / 2; }, {{{18, 21}, RED}, {{18, 38}, GREEN}}},
        {"tinted", [](Image& image, Container&) { image.color = 0x808080; }, {{{21, 21}, 0xFF800000}, {{38, 38}, 0xFF808080}}},
        {"faded twice",
         [](Image& image, Container& group) { image.alpha = group.alpha = 0.5; },
         {{{21, 21}, 0xFF400000}, {{38, 38}, 0xFF404040}}},
        {"clips nest and scale",
         [](Image& image, Container& group) {
             // The clip scales with its group and ends at 30 × 2 = 60. The flag covers 40 to 80
             // with fields of 20, so red shows up to 60 and (58, 62) is in the blue one.
             group.clipRect = Rect{0, 0, 30, 100};
             group.setScale(2);
             image.x = image.y = 20;
         },
         {{{41, 41}, RED}, {{58, 41}, RED}, {{61, 41}, BLACK}, {{58, 62}, BLUE}}},
        {"clipped while turned",
         [](Image& image, Container& group) {
             // The clip belongs to the group and doesn't turn with the image. Half a turn about
             // (30, 30) brings white to the upper left, and the clip ends at y = 25, so (30, 26)
             // is black.
             group.clipRect = Rect{20, 20, 20, 5};
             image.pivotX = image.pivotY = 10;
             image.x = image.y = 30;
             image.rotation = std::numbers::pi;
         },
         {{{22, 22}, WHITE}, {{38, 22}, BLUE}, {{30, 26}, BLACK}}},
    };
    for (const auto& [name, change, pixels] : cases) {
        const auto group = make<Container>();
        const auto image = make<Image>(texture);
        image->x = image->y = 20;
        group->addChild(image);
        stage.addChild(group);
        change(*image, *group);
        const auto photo = window.renderer().photograph(Stage::get());
        for (const auto& [point, color] : pixels) {
            EXPECT_PRED2(isLike, photo.at(int(point.x), int(point.y)), color) << name << " at " << point.x << ", " << point.y;
        }
        // The next case needs an empty stage.
        group->destroy();
    }
}

TEST(Renderer, BlendsSeeThroughPicturesWithoutRims) {
    OffscreenWindow window(40, 40);
    Stage::get().gpu->addChild(make<Quad>(Rect{0, 0, 40, 40}, 0xFFFFFF));
    // The colour is already multiplied by its opacity. Over white, red gives 0x80 + 0x7F = 0xFF
    // and green just the 0x7F that shines through; multiplied once more, red would turn out too
    // dark.
    const auto image = make<Image>(make<Texture>(Bitmap(10, 10, 0x80800000)));  // red, half seen
    Stage::get().gpu->addChild(image);
    EXPECT_PRED2(isLike, window.renderer().photograph(Stage::get()).at(5, 5), 0xFFFF7F7F);
    // Half of the half: a quarter is covered, so 0xBF of the white comes through.
    image->alpha = 0.5;
    EXPECT_PRED2(isLike, window.renderer().photograph(Stage::get()).at(5, 5), 0xFFFFBFBF);
}

TEST(Renderer, DrawsPicturesOfOnePageInOneCallAndOnlyWhenSomethingMoved) {
    OffscreenWindow window(100, 100);
    const auto texture = flag(), other = flag();
    Ref<Image> last;
    // Fifteen pictures of one page, then five of another: two calls, and 20 × 2 = 40 triangles.
    for (int i = 0; i < 20; i++) Stage::get().gpu->addChild(last = make<Image>(i < 15 ? texture : other));
    auto& renderer = window.renderer();
    EXPECT_TRUE(renderer.draw(Stage::get()));
    EXPECT_EQ(renderer.drawCalls(), 2u);
    EXPECT_EQ(renderer.triangles(), 40u);
    EXPECT_FALSE(renderer.draw(Stage::get()));
    last->x = 1;
    EXPECT_TRUE(renderer.draw(Stage::get()));
    // Its two triangles are left out, yet the frame is a new one because the picture has vanished
    // from it.
    last->x = 200;  // out of sight
    EXPECT_TRUE(renderer.draw(Stage::get()));
    EXPECT_EQ(renderer.triangles(), 38u);
}

TEST(Renderer, ShowsNoFrameWithHolesWhereLargePicturesAreToCome) {
    OffscreenWindow window(100, 100);
    auto& stage = *Stage::get().gpu;
    auto& renderer = window.renderer();
    // About 24 MB of pixels, too much to be there in the first frame.
    const auto huge = [] { return make<Image>(make<Texture>(Bitmap(2048, 3000, RED))); };
    const auto old = make<Image>(flag());
    stage.addChild(old);
    EXPECT_TRUE(renderer.draw(Stage::get()));

    const auto beyond = huge();  // of the edge: nobody waits for it
    beyond->x = 200;
    stage.addChild(beyond);
    // A change in sight, so that there is a frame to draw while the other picture is still on its
    // way.
    old->x = 1;
    EXPECT_TRUE(renderer.draw(Stage::get()));
    while (beyond->texture->page->isAwaited) renderer.draw(Stage::get());

    old->destroy();
    // This one is in sight, so the last complete frame must stay until it has come.
    stage.addChild(huge());
    EXPECT_FALSE(renderer.draw(Stage::get())) << "the flag stays";
    for (int i = 0; i < 3; i++) renderer.draw(Stage::get());
    // Only the huge picture in sight; the one beyond the edge adds none.
    EXPECT_EQ(renderer.triangles(), 2u);
    EXPECT_FALSE(renderer.draw(Stage::get())) << "nothing moves";
}

TEST(Renderer, ShowsALargePageWhenItsLastStripHasCome) {
    constexpr int WIDTH = 1024, HEIGHT = 3500;  // 14 MB
    const StorageFolder storage;
    Bitmap drawn(WIDTH, HEIGHT, RED);
    // The last tenth of the rows. Shown at a height of 100, blue begins at 90, so 85 is still red
    // and 95 is blue.
    std::fill(drawn.pixels.end() - WIDTH * HEIGHT / 10, drawn.pixels.end(), BLUE);
    const auto file = storage.path / "large.png";
    Png::write(file, drawn);

    OffscreenWindow window(100, 100);
    auto& renderer = window.renderer();
    Worker worker;
    AtlasPage atlas(file);
    const auto image = make<Image>(make<Texture>(atlas.page, Rect{0, 0, WIDTH, HEIGHT}, 100, 100));
    Stage::get().gpu->addChild(image);
    renderer.draw(Stage::get());

    const auto held = atlas.hold();
    int frames = 0;
    // Each round lets the worker read on and a step hand the strip over, and the next draw takes
    // it up. The limit of 20 ends the loop if the picture never comes.
    while (!renderer.draw(Stage::get()) && frames++ < 20) {
        worker.finish();
        Steps::advance(1.0 / 60);
        EXPECT_LE(atlas.page->strips.size(), 1u) << "more of it lies in memory than the card can take";
    }
    // More than three draws showed nothing new, so the page did come in parts and none of them was
    // shown early.
    EXPECT_GT(frames, 3);
    const auto photo = renderer.photograph(Stage::get());
    EXPECT_EQ(photo.at(50, 5), RED);
    EXPECT_EQ(photo.at(50, 85), RED);
    EXPECT_EQ(photo.at(50, 95), BLUE);

    // The beginning of the file is still there, but most of its rows are missing: such a page must
    // not pass for drawn.
    std::filesystem::resize_file(file, 1000);
    AtlasPage broken(file);
    const auto other = broken.hold();
    for (int i = 0; i < 3; i++) {
        worker.finish();
        Steps::advance(1.0 / 60);
    }
    EXPECT_FALSE(broken.page->isDrawn());
}
