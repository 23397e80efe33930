/*
 * Draws small SVG sheets with the runtime's own vector code and checks the result in three ways:
 * pixel by pixel against librsvg, by the measures and children of the clips made from labelled
 * groups, and against what the same clip paints through textures. Most tests write their art into
 * a Sheet, which opens a library on it and gathers the log lines, and then create clips from that
 * library. The raster picture from `drawn` is the common yardstick. The log listener, the package
 * path, the clock and the stage are global, so tests in one process share them.
 */
#include <gtest/gtest.h>
#include <librsvg/rsvg.h>

#include <fstream>
#include <numbers>

#include "runtime/core/Log.h"
#include "runtime/display/Quad.h"
#include "runtime/display/Stage.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"
#include "runtime/vector/PaintList.h"
#include "runtime/vector/Raster.h"

namespace {

// Width, height and viewBox agree, so one unit of the art is one pixel at scale 1, and the numbers
// in the tests can be read as pixels. The xlink namespace is needed for references and the
// inkscape one for the labels that name clips.
std::string sheet(const std::string& art) {
    return "<svg xmlns='http://www.w3.org/2000/svg' xmlns:xlink='http://www.w3.org/1999/xlink' "
           "xmlns:inkscape='http://www.inkscape.org/namespaces/inkscape' width='100' height='100' viewBox='0 0 100 100'>" +
           art + "</svg>";
}

// Sheets that live at the same time share one path and one listener: the newest takes the file and
// all further log lines, and the first to go clears the listener for the others. So the log of a
// sheet has to be checked before another is made, as the test of unknown things does with `deep`.
struct Sheet {
    ClipLibrary library;
    std::vector<std::string> log;
    // The process number keeps test programs that run side by side from writing over each other's
    // art.
    std::filesystem::path file = std::filesystem::temp_directory_path() / ("art-" + std::to_string(getpid()) + ".svg");

    explicit Sheet(const std::string& svg) {
        // A relative path, so the tests have to be started from the project's root.
        Files::package = "build/package";
        // Set before the library opens the file, as complaints about broken art come while it
        // opens. The listener holds `this`, so a Sheet must stay where it was made.
        traceListener = [this](auto& line) { log.push_back(line); };
        // The stream is a temporary: it is flushed and closed at the end of this statement, before
        // the library reads the file.
        std::ofstream(file) << svg;
        library.open(file);
    }
    ~Sheet() {
        // Cleared first, since the listener writes into a log that is about to go.
        traceListener = nullptr;
        std::filesystem::remove(file);
    }
    // The file's own name stands for the whole drawing, where a label would give one group of it.
    Ref<Clip> whole() { return library.create(file.filename().string()); }
};

// Width and height are in units of the art and are multiplied by the scale: 100 units at 2.25 give
// a bitmap of 225 pixels. Art beyond that is cut off.
Bitmap drawn(const DisplayObject& object, double scale = 1, double width = 100, double height = 100) {
    Bitmap bitmap(int(width * scale), int(height * scale));
    Raster::draw(object, bitmap, {scale, 0, 0, scale, 0, 0});
    return bitmap;
}

// As another program draws the same file.
Bitmap secondOpinion(const std::string& svg, double scale, double width = 100, double height = 100) {
    // Cairo paints straight into this bitmap's pixels. That works because a pixel is one 32-bit
    // word and the rows follow each other without padding, which is the stride of width * 4 given
    // below.
    Bitmap bitmap(int(width * scale), int(height * scale));
    auto* handle = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), nullptr);
    auto* surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(bitmap.pixels.data()), CAIRO_FORMAT_ARGB32,
                                                        bitmap.width, bitmap.height, bitmap.width * 4);
    auto* to = cairo_create(surface);
    // The drawing is fitted into this area, so the scale comes from here and no matrix has to be
    // set.
    const RsvgRectangle area{0, 0, width * scale, height * scale};
    rsvg_handle_render_document(handle, to, &area, nullptr);
    // The context holds on to the surface, so it goes first; destroying the surface then ends all
    // drawing before the bitmap is returned.
    cairo_destroy(to);
    cairo_surface_destroy(surface);
    g_object_unref(handle);
    return bitmap;
}

// The mean is taken over all pixels, equal ones included, so it tells how much of the picture is
// off, while the other two catch a few pixels that are far off.
struct Difference {
    double mean = 0;
    int worst = 0, large = 0;  // of 255; pixels off by more than 32
};

Difference compare(const Bitmap& a, const Bitmap& b) {
    Difference difference;
    // Both bitmaps must have the same size, as the index runs over the first one's pixels. The
    // callers see to it by giving both the same scale and measures.
    for (size_t i = 0; i < a.pixels.size(); i++) {
        if (a.pixels[i] == b.pixels[i]) continue;
        // The worst of the four channels counts for the pixel. 0xFF102030 against 0xFF104030
        // differs in one byte, 0x20 to 0x40, which makes 32 and is just not yet large.
        int most = 0;
        for (int shift = 0; shift < 32; shift += 8)
            most = std::max(most, std::abs(int(a.pixels[i] >> shift & 255) - int(b.pixels[i] >> shift & 255)));
        // Each pixel adds its share: one that is off by 100 among 10,000 adds 0.01.
        difference.mean += double(most) / double(a.pixels.size());
        difference.worst = std::max(difference.worst, most);
        difference.large += most > 32;
    }
    return difference;
}

int inked(const Bitmap& bitmap) {
    // The top byte is the opacity. Pixels of 40 or less out of 255, such as faint edges, do not
    // count as ink.
    return int(std::count_if(bitmap.pixels.begin(), bitmap.pixels.end(), [](uint32_t pixel) { return pixel >> 24 > 40; }));
}

}

// Two renderers smooth edges differently, so equality is not asked for: the mean may be off by
// less than .6 of 255, and at most two pixels by more than 32. A shape that is missing or
// displaced breaks one of these limits. The uneven scales put edges between pixels.
TEST(Drawings, LookAsElsewhere) {
    // Stands before the art of every case. The stops are written in different ways, as percent and
    // as number, as attribute and as style, and the other two gradients take them over by
    // reference. The clip path has two shapes, whose union is what remains visible.
    const std::string defs =
        "<defs><linearGradient id='stops'><stop offset='10%' stop-color='#f00'/><stop offset='1' "
        "style='stop-color:#0000ff;stop-opacity:.5'/>"
        "</linearGradient><linearGradient id='slanted' xlink:href='#stops' x1='10' y1='0' x2='60' y2='50' gradientUnits='userSpaceOnUse' "
        "gradientTransform='rotate(10)' spreadMethod='reflect'/><radialGradient id='round' cx='.4' cy='.3' r='.6' xlink:href='#stops'/>"
        "<clipPath id='cut'><circle cx='50' cy='50' r='30'/><rect x='0' y='0' width='30' height='30'/></clipPath>"
        "<g id='flower'><circle cx='10' cy='10' r='8'/><circle cx='14' cy='10' r='3' fill='#fff'/></g></defs>";
    // Much here is about notation. In the arc `a5 5 0 1115.5.5` the two flags are written without
    // a gap, so it reads 1, 1, 15.5, .5. The three dashes are an odd number and therefore repeat
    // as 10 12 3 10 12 3. In the editor's case the fill in the style wins over the red of the
    // attribute.
    const std::pair<const char*, const char*> cases[] = {
        {"shapes",
         "<rect x='5' y='5' width='40' height='20' rx='6' fill='#c40'/><ellipse cx='70' cy='20' rx='20' ry='9'/>"
         "<polygon points='10,90 30,50 50 90' fill='green'/><line x1='60' y1='60' x2='90' y2='90' stroke='#00f' stroke-width='5'/>"
         "<polyline points='60 90 70 60 95 55' fill='none' stroke='red'/>"},
        {"path",
         "<path d='M10 10h30v20l-10 5H10zm50 0c10 0 20 10 20 20s-10 20-20 20M10 60q10-20 20 0t20 0T70 60l.5.5-.5 30z' fill='#483'/>"},
        {"arcs", "<path d='M10 50a20 30 30 1 0 40-10A10 10 0 0 1 60 60a5 5 0 1115.5.5z' fill='none' stroke='#000' stroke-width='3'/>"},
        {"lines",
         "<path d='M10 20L50 10L20 40' fill='none' stroke='#000' stroke-width='8'/><path d='M10 80H90' stroke='#00f' stroke-width='6' "
         "stroke-dasharray='10 12 3' stroke-dashoffset='4' stroke-linecap='round'/><path d='M60 20L90 10L70 50' fill='#ff0' "
         "stroke='#808' stroke-width='8' stroke-linejoin='round' paint-order='stroke'/>"},
        {"gradients",
         "<rect width='45' height='45' fill='url(#stops)'/><circle cx='75' cy='25' r='20' fill='url(#round)' stroke='url(#stops)' "
         "stroke-width='4'/><rect y='50' width='100' height='50' fill='url(#slanted)' fill-opacity='.7'/>"},
        {"opacity",
         "<g opacity='.5'><rect width='60' height='60' fill='red'/><rect x='30' y='30' width='60' height='60' fill='blue'/></g>"
         "<circle cx='50' cy='50' r='20' fill='#fff' stroke='#000' stroke-width='6' opacity='.6'/>"},
        {"clip", "<g clip-path='url(#cut)' transform='translate(5 5)'><rect width='100' height='100' fill='#396'/></g>"},
        {"groups",
         "<g fill='#a0c' transform='translate(50,50) rotate(30) scale(1.5 -1)'><use xlink:href='#flower' x='5' y='2'/><svg x='-30' y='-30' "
         "width='30' height='30' viewBox='0 0 10 10'><rect width='8' height='8' x='4'/></svg></g>"
         "<use xlink:href='#flower' transform='matrix(2 .5 0 1 10 60)'/>"},
        {"editor",
         "<path style='fill:#ff8800;stroke:#000000;stroke-width:2px;stroke-linejoin:bevel;fill-rule:evenodd' fill='red' "
         "d='M10 10H90V90H10ZM30 30H70V70H30Z' /><rect x='40px' y='40px' width='20px' height='20px' style='display:inline;opacity:0.4'/>"},
        {"words",
         "<text x='50' y='30' text-anchor='middle' font-family='Dosis' font-weight='800' font-size='24' fill='#fff' stroke='#420' "
         "stroke-width='5' stroke-linejoin='round' paint-order='stroke'>Office</text><text font-family='Quicksand' font-weight='700' "
         "style='font-size:12px' x='5' y='60'>Two<tspan x='95' y='80' text-anchor='end' fill='#c00'>l\xC3\xADneas</tspan></text>"},
    };
    for (const auto& [name, art] : cases) {
        const auto svg = sheet(defs + art);
        Sheet ours(svg);
        for (const double scale : {1.0, 2.25, 3.2}) {
            const auto difference = compare(drawn(*ours.whole(), scale), secondOpinion(svg, scale));
            EXPECT_LT(difference.mean, .6) << name << " at " << scale;
            EXPECT_LE(difference.large, 2) << name << " at " << scale << ", up to " << difference.worst;
        }
        // The message is put together only when the check fails, so `front` is not called on an
        // empty log.
        EXPECT_TRUE(ours.log.empty()) << name << ": " << ours.log.front();
    }
}

TEST(Drawings, AWholeWindowLooksAsElsewhere) {
    std::stringstream svg;
    // Copies the whole file into the string, since both renderers need the same text.
    svg << std::ifstream("tests/runtime/vector/window.svg").rdbuf();
    Sheet ours(svg.str());
    const auto window = ours.whole();
    // The clip measures its art, which reaches a little below 500, while both pictures further
    // down are cut at 480 by 500.
    EXPECT_NEAR(window->width(), 480, .6);
    EXPECT_NEAR(window->height(), 501.6, .6);
    for (const double scale : {1.0, 2.25, 3.2}) {
        const auto difference = compare(drawn(*window, scale, 480, 500), secondOpinion(svg.str(), scale, 480, 500));
        // More is drawn here than in the small cases, so the mean has more room; the limit for
        // pixels that are far off stays the same.
        EXPECT_LT(difference.mean, 1) << scale;
        EXPECT_LE(difference.large, 2) << scale;
    }
}

// Each piece of art has one thing that the library cannot draw as written. It must lead to exactly
// one log line, which names both the thing and the clip it is in, so that it can be found in the
// drawing.
TEST(Drawings, WhatIsUnknownIsNamed) {
    const std::pair<const char*, const char*> cases[] = {
        {"<image width='5' height='5'/>", "<image>"},
        {"<use xlink:href='#nobody'/>", "#nobody"},
        {"<rect width='5' height='5' fill='url(#nothing)'/>", "nothing"},
        {"<rect width='5' height='5' filter='url(#blur)'/>", "filter"},
        {"<g style='mask:url(#m)'><rect width='5' height='5'/></g>", "mask"},
        {"<g inkscape:label='$slanted' transform='skewX(20)'><rect width='5' height='5'/></g>", "skewed $slanted"},
        {"<text font-family='Comic' font-size='9'>Hi</text>", "Comic"},
        {"<path d='M0 0 L5'/>", "broken path"},
        {"<rect width='5' height='5' fill='mauvish'/>", "mauvish"},
    };
    for (const auto& [art, named] : cases) {
        Sheet ours(sheet(std::string("<g inkscape:label='mcOne'>") + art + "</g>"));
        // The clip is checked and then also created, and the log may still hold one line: a
        // complaint that has been made is not repeated.
        ours.library.checkAll();
        ours.library.create("mcOne");
        // Stops the test when the log is empty, as the next lines read its first entry.
        ASSERT_EQ(ours.log.size(), 1u) << art;
        EXPECT_NE(ours.log[0].find(named), std::string::npos) << ours.log[0];
        EXPECT_NE(ours.log[0].find("mcOne"), std::string::npos) << ours.log[0];
    }
    // A hundred thousand groups inside each other, to show that depth is met with one log line and
    // does not exhaust the call stack.
    std::string groups;
    for (int i = 0; i < 100'000; i++) groups += "<g>";
    for (int i = 0; i < 100'000; i++) groups += "</g>";
    Sheet deep(sheet(groups));
    EXPECT_EQ(deep.log.size(), 1u);
    // The `use` refers to the group that it stands in, so following it blindly would never end.
    // The check is that `create` returns.
    Sheet circular(
        sheet("<g id='a' inkscape:label='mcOne'><g inkscape:label='$part'><rect width='5' height='5'/></g><use xlink:href='#a'/></g>"));
    circular.library.create("mcOne");

    Sheet broken("<svg><g>");
    // The tags are not closed, and this is noticed on opening, before a clip is asked for.
    EXPECT_EQ(broken.log.size(), 1u);
    // An unknown name gives an empty clip, not null, so the result can be used without a check.
    EXPECT_TRUE(broken.library.create("mcOne")->children().empty());  // the game goes on
    EXPECT_FALSE(broken.library.open("nowhere.svg"));
}

// Groups whose label begins with $ become children that code can reach; other groups, like
// `panel`, dissolve into their parent and hand their offset on to what is inside.
TEST(Clips, HaveTheirChildrenInPlace) {
    Sheet art(
        sheet("<g inkscape:groupmode='layer' inkscape:label='Layer 1'><g inkscape:label='mcWindow' transform='translate(300 300)'>"
              "<rect width='50' height='50'/><g inkscape:label='panel' transform='translate(10 0)'><rect width='9' height='9'/>"
              "<g inkscape:label='$play' transform='translate(5 6) scale(2)'><circle inkscape:label='$dot' cx='1' cy='1' r='1'/></g></g>"
              "<rect inkscape:label='$bar' x='20' y='30' width='60' height='10'/>"
              "<g inkscape:label='$gone' style='display:none'><rect width='900' height='9'/></g></g></g>"));
    const auto window = art.library.create("mcWindow");
    // Drawings between named children are one node each.
    std::string order;
    for (const auto& child : window->children()) order += child->name + " ";
    // The blank in front is the nameless node. It holds both rectangles, the window's own and the
    // one in `panel`, because no named child comes between them.
    EXPECT_EQ(order, " $play $bar $gone ");
    // 10 from `panel`, which is no child itself, and 5 from the group.
    EXPECT_EQ(window->child("$play").x, 15);
    EXPECT_EQ(window->clip("$play").scaleX, 2);
    EXPECT_EQ(window->child("$bar").x, 20);
    EXPECT_TRUE(window->hasChild("$play.$dot"));
    // The bar ends at 20 + 60. The hidden child, 900 wide, does not count, and neither does the
    // 300 by which the window is moved on the sheet.
    EXPECT_EQ(window->width(), 80);
    window->child("$bar").x = 50;
    // Measured anew after the move: 50 + 60.
    EXPECT_EQ(window->width(), 110);
    window->child("$gone").visible = true;
    EXPECT_EQ(window->width(), 900);

    // Changes to one clip do not reach the library, so the next one begins as drawn.
    const auto another = art.library.create("mcWindow");
    EXPECT_EQ(another->width(), 80);

    EXPECT_TRUE(art.log.empty());
    // A name that is missing gives an object that takes calls without effect, and is logged once:
    // three calls for two missing names make two lines.
    window->text("$text").setText("nobody reads this");
    window->text("$text").setText("nor this");
    window->clip("$play.$none").visible = false;
    ASSERT_EQ(art.log.size(), 2u);
    EXPECT_EQ(art.log[0], "[ART] " + art.file.filename().string() + ": mcWindow has no $text");
}

// Groups labelled with a number are frames, and each is shown until the next one begins: `1`
// covers frames 1 to 3, `4` covers the fourth. A label with # takes the next number, here 5, and
// can be called by its name.
TEST(Clips, ShowOneFrame) {
    Sheet art(
        sheet("<g inkscape:label='mcBird'><rect width='10' height='10'/>"
              "<g inkscape:label='1' display='none'><rect inkscape:label='$low' width='20' height='5'/></g>"
              "<g inkscape:label='4'><rect inkscape:label='$high' width='30' height='5'/></g>"
              "<g inkscape:label='#asleep'><rect width='40' height='5'/></g><rect inkscape:label='$always' width='5' height='5'/></g>"));
    const auto bird = art.library.create("mcBird");
    EXPECT_EQ(bird->totalFrames(), 5);
    // Frame and width in one text. Each frame's drawing has a width of its own, so 1:20 tells that
    // the first one is really shown, although its group is hidden in the file.
    const auto state = [&] { return std::to_string(bird->currentFrame()) + ":" + std::to_string(int(bird->width())); };
    EXPECT_EQ(state(), "1:20");
    // Numbers outside the range end at the nearest frame: 99 gives 5 and 0 gives 1.
    const std::pair<int, const char*> cases[] = {{3, "3:20"}, {4, "4:30"}, {5, "5:40"}, {99, "5:40"}, {0, "1:20"}};
    for (const auto& [frame, expected] : cases) {
        bird->goToAndStop(frame);
        EXPECT_EQ(state(), expected);
        // A frame takes its place in the drawing order, so what is drawn above it stays above
        // after each change.
        EXPECT_EQ(bird->children().back()->name, "$always");
    }
    bird->goToAndStop("asleep");
    EXPECT_EQ(bird->currentFrame(), 5);
    // Children of a frame that is not shown cannot be reached by name.
    EXPECT_FALSE(bird->hasChild("$low"));

    bird->goToAndStop(1);
    // Ten frames a second. Time passes for a clip only while it is on the stage, so the whole
    // second that follows changes nothing.
    bird->play(10);
    Steps::advance(1);
    EXPECT_EQ(bird->currentFrame(), 1);  // not on the stage
    Stage::get().classic->addChild(bird);
    // Three frames on from the first. The extra hundredth keeps the result away from the exact
    // moment of a change.
    Steps::advance(.31);
    EXPECT_EQ(bird->currentFrame(), 4);
    // After .51 seconds five frames have passed, one full round, so it is back at the first.
    Steps::advance(.2);
    EXPECT_EQ(bird->currentFrame(), 1);
}

// There are two ways to cut: a clip path from the file, and a child named $mask that cuts the
// drawing after it. Both must stay exact while parts are moved.
TEST(Clips, AreCutByMasks) {
    Sheet art(
        sheet("<defs><clipPath id='window'><rect x='10' y='0' width='30' height='20'/></clipPath></defs><g inkscape:label='mcBars'>"
              "<g inkscape:label='$loader' transform='translate(5 0)'><g clip-path='url(#window)'><rect inkscape:label='$bar' width='90' "
              "height='10'/></g></g>"
              "<rect inkscape:label='$mask' x='50' y='50' width='20' height='10'/><rect x='40' y='45' width='60' height='60'/></g>"));
    const auto bars = art.library.create("mcBars");
    // Draws the whole clip anew on each call, so that it sees the latest positions, and returns
    // the opacity at one pixel.
    const auto at = [&](int x, int y) { return drawn(*bars).at(x, y) >> 24; };
    // In the loader's own coordinates. The bar is 90 wide but cut to 10 through 40, so 30 are
    // left; `contents` counts from the origin to the same right edge and gives 40.
    EXPECT_EQ(bars->clip("$loader").painted({}), (Rect{10, 0, 30, 10}));
    EXPECT_EQ(bars->clip("$loader").contents(), (Rect{0, 0, 40, 10}));
    // The loader stands at 5, so on the sheet the opening goes from 15 to 45. The three points lie
    // just before, inside and behind it.
    EXPECT_EQ(at(14, 5), 0u);
    EXPECT_EQ(at(16, 5), 255u);
    EXPECT_EQ(at(46, 5), 0u);
    // The opening stays where it is and the bar moves beneath it. The bar now begins at 25, so the
    // point at 16 is empty.
    bars->child("$loader.$bar").x = 20;
    EXPECT_EQ(at(16, 5), 0u);
    EXPECT_EQ(at(60, 55), 255u);
    EXPECT_EQ(at(75, 55), 0u);
    // Here the mask itself moves, from 50 through 70 to 60 through 80, and the two points change
    // places.
    bars->child("$mask").x = 60;
    EXPECT_EQ(at(55, 55), 0u);
    EXPECT_EQ(at(75, 55), 255u);
}

// Opacity belongs to the group as a whole: it is drawn solid first and then faded. If each part
// faded alone, the red would shine through the blue at about 64 where they overlap.
TEST(Clips, FadeAsOne) {
    Sheet art(
        sheet("<g inkscape:label='mcTwo'><g inkscape:label='$both' opacity='.5'><rect width='60' height='60' fill='#f00'/>"
              "<rect inkscape:label='$top' x='20' width='60' height='60' fill='#00f'/></g></g>"));
    const auto two = art.library.create("mcTwo");
    // Half of 255 is 127.5, hence the tolerance of one.
    EXPECT_NEAR(double(drawn(*two).at(30, 30) & 0xFF), 128, 1);
    EXPECT_EQ(drawn(*two).at(30, 30) >> 16 & 0xFF, 0u);
    // A child that is added later is faded together with the rest and covers the blue as a solid
    // one would.
    two->clip("$both").addChild(make<Quad>(Rect{20, 20, 20, 20}, 0x00FF00));
    EXPECT_NEAR(double(drawn(*two).at(30, 30) >> 8 & 0xFF), 128, 1);
}

TEST(Clips, TurnedPartsMeasureAsSeen) {
    Sheet art(sheet(
        "<g inkscape:label='mcWheel'><circle inkscape:label='$disc' cx='0' cy='0' r='20' transform='translate(50 50) rotate(45)'/></g>"));
    const auto wheel = art.library.create("mcWheel");
    // The measure follows the turned outline. Turning the circle's square box would give 40 times
    // the root of two, about 56.6.
    EXPECT_NEAR(wheel->painted({}).width, 40, .1);
    // The width begins at the clip's origin, so the 50 before the centre count: 50 + 20.
    EXPECT_NEAR(wheel->width(), 70, .1);  // from the corner on
    // The file has degrees; the runtime keeps radians.
    EXPECT_NEAR(wheel->child("$disc").rotation, std::numbers::pi / 4, 1e-9);
}

// A rectangle labelled like the text with `.box` behind it tells the text where it may go. The
// text takes its position and width from there, here 10 and 80, so its middle is 50.
TEST(ClipTexts, KeepToTheirBox) {
    const auto text = [](const char* box, const char* anchor, const char* x) {
        return std::string("<g inkscape:label='mcNote'><rect inkscape:label='$text.box' fill='none' ") + box +
               "/><text inkscape:label='$text' y='30' x='" + x + "' text-anchor='" + anchor +
               "' font-family='Quicksand' font-weight='700' font-size='12'>Hello</text></g>";
    };
    Sheet art(sheet(text("x='10' y='16' width='80' height='20'", "middle", "50")));
    const auto note = art.library.create("mcNote");
    auto& words = note->text("$text");
    EXPECT_EQ(words.text(), "Hello");
    EXPECT_EQ(words.x, 10);
    EXPECT_EQ(words.width(), 80);
    const auto painted = [&] { return note->painted({}); };
    const Rect sample = painted();
    EXPECT_NEAR(sample.x + sample.width / 2, 50, 1);

    // Text that is too wide is made smaller and keeps its middle in both directions. The limit of
    // 81 leaves one unit of play over the box's 80.
    words.setText("A much longer text than fits here");
    EXPECT_TRUE(words.isShrunk());
    EXPECT_LE(words.textWidth(), 81);
    EXPECT_NEAR(painted().x + painted().width / 2, 50, 1);
    EXPECT_NEAR(painted().y + painted().height / 2, sample.y + sample.height / 2, 2);

    // Shrinking begins from the full size each time, so the short text comes back exactly as it
    // was.
    words.setText("Hello");
    EXPECT_EQ(painted(), sample);
    const double width = words.textWidth();
    // From here on the box follows the text. The width is that of the words, and x moves so that
    // the middle stays at 50.
    words.setAutoSize(ClipText::center);
    EXPECT_NEAR(words.width(), width, .01);
    EXPECT_NEAR(words.x + width / 2, 50, .01);
    words.setText("Hello, hello, hello, hello!");
    // With automatic size a long text widens the box and keeps its letters at full size.
    EXPECT_FALSE(words.isShrunk());
    EXPECT_NEAR(words.x + words.width() / 2, 50, .01);
    words.setText("Hello");
    EXPECT_NEAR(painted().x, sample.x, .01);
    EXPECT_NEAR(painted().y, sample.y, .01);

    words.setColor(0xFF0000);
    bool isRed = false;
    // Looks for one pixel that is fully covered, as the edges of letters are blended and never
    // pure red.
    for (const uint32_t pixel : drawn(*note).pixels) isRed = isRed || pixel == 0xFFFF0000;
    EXPECT_TRUE(isRed);
    words.setText("");
    EXPECT_EQ(inked(drawn(*note)), 0);
}

// Each line of this font is 15 high at size 12, so the box of 48 has room for three. Where a box
// is high enough, words are wrapped before they are made smaller.
TEST(ClipTexts, BreakIntoLinesWhereThereIsRoom) {
    Sheet art(sheet(
        "<g inkscape:label='mcNote'><rect inkscape:label='$text.box' width='90' height='48'/><text inkscape:label='$text' x='45' y='28' "
        "text-anchor='middle' font-family='Quicksand' font-weight='700' font-size='12'>Hello</text></g>"));
    const auto note = art.library.create("mcNote");
    auto& words = note->text("$text");
    // Markup on the left, what `text` gives back on the right. A break tag turns into a newline
    // and takes the blanks around it along, other tags vanish, and entities are read afterwards,
    // so &lt;br&gt; stays as visible text. Wrapped lines show in the height but add no newline. A
    // < that opens no tag remains a character.
    const struct {
        const char *markup, *text;
        int lines;
    } cases[] = {{"One<br>two", "One\ntwo", 2},
                 {"One <BR/> two", "One\ntwo", 2},
                 {"five small words in here", "five small words in here", 2},
                 {"Tom &amp; Ann &lt;br&gt; <b>x</b>", "Tom & Ann <br> x", 2},
                 {"I <3 you > me", "I <3 you > me", 1}};
    for (const auto& [markup, text, lines] : cases) {
        words.setMarkup(markup);
        EXPECT_EQ(words.text(), text);
        EXPECT_NEAR(words.textHeight(), 15 * lines, .01) << markup;
        EXPECT_FALSE(words.isShrunk()) << markup;
    }
    words.setText("far too many words for a box that has room for no more than three lines of them");
    EXPECT_TRUE(words.isShrunk());
    // Three lines no longer suffice, so the letters shrink until the height fits, give or take a
    // few units.
    EXPECT_LE(words.textHeight(), 52);
}

namespace {

// A screen that has textures and nothing else.
struct Screen : Painter {
    PaintList list;
    // One entry for each picture painted, in order and with repeats, so two lists are equal when
    // the same pages were used in the same order.
    std::vector<Ref<Page>> pages;

    // Plays the gathered list into a new bitmap of the size that `drawn` uses by default, so the
    // two can be compared.
    Bitmap pixels() const {
        Bitmap all(100, 100);
        list.draw(all);
        return all;
    }

    void picture(const Texture& texture, const Rect& area, const Look& look, uint32_t color) override {
        pages.push_back(texture.page);
        list.picture(texture, area, look, color);
    }
    void fill(const Rect& area, const Look& look, uint32_t color) override { list.fill(area, look, color); }
    void clip(const Rect& area, const Look& look) override { list.clip(area, look); }
    void unclip() override { list.unclip(); }
};

}

TEST(Clips, LookTheSameOnTheScreen) {
    Sheet art(
        sheet("<g inkscape:label='mcFace'><circle cx='20.3' cy='20' r='15' fill='#fc0' stroke='#840' stroke-width='2'/>"
              "<g inkscape:label='$eyes' transform='translate(12.4 15.2)'><circle r='3'/><circle cx='14' r='3'/></g>"
              "<path d='M12 26q8 6 16 0' fill='none' stroke='#000' stroke-width='1.5'/></g>"));
    // Stays set for the tests that run later in this process.
    Texture::needsPixels = true;
    // The second clip is emptied and serves as a plain parent, so that the face can be moved and
    // scaled inside it.
    const auto face = art.library.create("mcFace"), holder = art.library.create("mcFace");
    holder->removeChildren();
    holder->addChild(face);
    // Each call is one frame on a new screen. How often it is called matters, because the clip
    // decides by the previous frame whether to keep its pictures.
    const auto show = [&] {
        Screen screen;
        holder->show(screen, {});
        return std::make_pair(screen.pages, compare(screen.pixels(), drawn(*holder)));
    };
    face->setScale(1.7);
    face->x = 3.3;
    face->y = 7.6;
    const auto [first, atOnce] = show();
    // The named eyes stand between two drawings, which makes three pictures: head, eyes and mouth.
    EXPECT_EQ(first.size(), 3u);
    EXPECT_LE(atOnce.worst, 2);

    // On its way it keeps its pictures; where it comes to rest it is sharp again.
    face->x += .5;
    face->setScale(1.8);
    // The first frame after the change of scale still stretches the old pictures. The second one
    // finds the same scale again and draws new ones.
    EXPECT_EQ(show().first, first);
    const auto [later, atRest] = show();
    EXPECT_NE(later, first);
    EXPECT_LE(atRest.worst, 2);
    // A move by whole pixels leaves the pictures sharp, so the same pages serve in both frames.
    face->y += 5;
    EXPECT_EQ(show().first, later);
    EXPECT_EQ(show().first, later);
    face->clip("$eyes").alpha = 0;
    // A fully transparent child is skipped, not painted invisibly, so head and mouth are left.
    EXPECT_EQ(show().first.size(), 2u);
}

TEST(ClipLibrary, HasNothingToComplainAbout) {
    Files::package = "build/package";
    // Without this, a library that found no art would pass the next check with nothing looked at.
    EXPECT_FALSE(ClipLibrary::app().names().empty());
    for (const auto& about : ClipLibrary::app().checkAll()) ADD_FAILURE() << about;
}
