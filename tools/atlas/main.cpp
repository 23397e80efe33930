// atlas PACKAGE PIECES.svg: draws the board's pictures and the bitmap fonts into pages for the graphics card.
#include <glib.h>

#include <cstring>
#include <iostream>
#include <span>
#include <sstream>

#include "runtime/core/Text.h"
#include "runtime/display/Container.h"
#include "runtime/storage/Files.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/Drawing.h"
#include "runtime/vector/Raster.h"
#include "runtime/vector/svg/Letters.h"
#include "tools/atlas/Atlas.h"
#include "tools/atlas/Fonts.h"

namespace {

// Small screens load the first, large ones the second, in which pictures are twice as large to the game. Each has as many pixels as the
// largest screen that it is made for.
struct Edition {
    const char* folder;
    double unit, density;
};
constexpr Edition EDITIONS[] = {{"1x", 1, 1.75}, {"2x", 2, 3}};

// These have the same size in both.
constexpr std::string_view SAME_SIZE[] = {"LinkerArrow.png", "PowersBGIphoneX.png", "PowerQuantityCenter.png"};

// So have the pictures of the window after a level. They are large and have a page of their own, with as many pixels as a window has: on
// a screen on which a cell is three times its size, that is 2.25 times.
constexpr std::string_view OF_RESULT[] = {"LevelResult", "StarHole.png", "StarGold.png"};
constexpr double RESULT_DENSITY = 0.75;
// Two of them are so soft that half that density is enough.
constexpr std::string_view SOFT[] = {"LevelResultBackground.png", "LevelResultBossBackground.png"};

// What a wand hovers over turns white. Colours can only darken, so a white twin is shown on top.
constexpr std::string_view WITH_TWIN[] = {"Base.png",          "Gold.png",      "Blue.png",      "Green.png", "Pink.png",
                                          "illusion1.png",     "illusion2.png", "illusion3.png", "Bomb.png",  "BombIlussion.png",
                                          "Bomb_White.png",    "Hat.png",       "Rock.png",      "Moss2.png", "Moss3.png",
                                          "mcExplosion60.png", "Box1.png",      "Box2.png",      "Box3.png",  "Box4.png"};

struct Picture {
    std::string name;
    Ref<DisplayObject> drawing;
    Rect canvas;
};

Bitmap draw(const DisplayObject& drawing, const Rect& canvas, double density) {
    const auto pixels = [&](double length) { return int(std::ceil(length * density - 1e-6)) + 2 * Atlas::MARGIN; };
    Bitmap bitmap(pixels(canvas.width), pixels(canvas.height));
    Raster::draw(drawing, bitmap, {density, 0, 0, density, Atlas::MARGIN - canvas.x * density, Atlas::MARGIN - canvas.y * density});
    return bitmap;
}

void add(Atlas& atlas, const std::string& name, Bitmap pixels, const Rect& canvas, double density, double unit) {
    atlas.add({name, std::move(pixels), canvas.width * density, canvas.height * density, canvas.width * unit, canvas.height * unit});
}

// Every group with a rectangle "box", which is its canvas. What sticks out is cut off.
std::vector<Picture> readPieces(const std::string& file) {
    ClipLibrary library;
    pugi::xml_document document;
    if (!library.open(file) || !document.load_file(file.c_str())) throw std::runtime_error("can't read " + file);
    std::vector<Picture> pictures;
    for (const auto& found : document.select_nodes("//rect[@inkscape:label='box']")) {
        const auto box = found.node();
        const std::string name = box.parent().attribute("inkscape:label").value();
        const auto clip = library.create(name);
        if (!clip) continue;
        const auto frame = make<Container>();
        frame->addChild(clip);
        frame->clipRect = Rect{box.attribute("x").as_double(), box.attribute("y").as_double(), box.attribute("width").as_double(),
                               box.attribute("height").as_double()};
        clip->x = clip->y = 0;
        pictures.push_back({name, frame, *frame->clipRect});
    }
    if (!library.complaints.empty()) throw std::runtime_error(library.complaints.front());
    return pictures;
}

Bitmap whitened(Bitmap bitmap) {
    for (auto& pixel : bitmap.pixels) pixel = (pixel >> 24) * 0x01010101;
    return bitmap;
}

// As much of a picture as another one of the same size covers.
Bitmap cut(Bitmap bitmap, const Bitmap& shape) {
    for (size_t i = 0; i < bitmap.pixels.size(); i++) {
        const uint32_t cover = shape.pixels[i] >> 24;
        uint32_t& pixel = bitmap.pixels[i];
        uint32_t result = 0;
        for (const int shift : {0, 8, 16, 24}) result |= ((pixel >> shift & 255) * cover / 255) << shift;
        pixel = result;
    }
    return bitmap;
}

// ---- letters

svg::Font dosis(double size) {
    svg::Font font;
    font.family = "Dosis";
    font.weight = 800;
    font.size = size;
    return font;
}

struct Glyph {
    std::string letter, picture;
    Ref<const svg::Art> art;
    double x, advance;  // of the picture, from the pen on; of the pen
};

std::vector<Glyph> glyphsOf(const fonts::Font& font) {
    svg::Brush brush;
    brush.fill.color = font.face;
    brush.stroke.color = font.outline;
    brush.pen.width = font.stroke;
    brush.pen.join = CAIRO_LINE_JOIN_ROUND;
    brush.strokeFirst = true;
    const auto all = Text::join(font.letters, font.more);
    std::vector<Glyph> glyphs;
    for (size_t i = 0; i < Text::length(all); i++) {
        const auto letter = Text::part(all, i, 1);
        const svg::Letters laid(dosis(font.size), letter);
        if (laid.isForeign) throw std::runtime_error("the font has no " + letter);
        const auto art = std::make_shared<svg::Art>(laid.path(0), brush);
        // Letters are drawn one after the other, so none may reach into the one before with its outline.
        const Rect canvas = art->bounds();
        const double least = -font.stroke / 4, left = std::max(0.0, least - canvas.x),
                     right = std::max(0.0, canvas.x + canvas.width - laid.width(0) + least);
        glyphs.push_back({letter, Text::join(font.name, " ", letter), art, canvas.x + left, left + laid.width(0) + right});
    }
    return glyphs;
}

void addLetters(Atlas& atlas, const fonts::Font& font, double density) {
    for (const auto& glyph : glyphsOf(font)) {
        const Rect canvas = glyph.art->bounds();
        if (!canvas.isEmpty()) add(atlas, glyph.picture, draw(Drawing(glyph.art), canvas, density), canvas, density, 1);
    }
}

// How much closer two letters stand than their widths say, in parts of the size.
double kerning(const std::string& first, const std::string& second) {
    static std::map<std::string, double> known;
    const auto width = [&](const std::string& text) {
        const auto [found, isNew] = known.try_emplace(text);
        if (isNew) found->second = svg::Letters(dosis(100), text).width(0) / 100;
        return found->second;
    };
    return width(first + second) - width(first) - width(second);
}

void describe(pugi::xml_node atlas, const fonts::Font& font) {
    constexpr double LINE = 1.25, LEAST_KERNING = 0.015;
    auto description = atlas.append_child("font");
    description.append_attribute("name").set_value(std::string(font.name).c_str());
    set(description, "size", font.size);
    set(description, "lineHeight", LINE * font.size);
    const double baseline = LINE * font.size / 2 + 0.35 * font.size + font.middle;  // capitals are 0.7 high
    const auto code = [](const std::string& letter) { return g_utf8_get_char(letter.c_str()); };
    const auto glyphs = glyphsOf(font);
    for (const auto& glyph : glyphs) {
        auto letter = description.append_child("letter");
        letter.append_attribute("code").set_value(code(glyph.letter));
        set(letter, "advance", glyph.advance);
        const Rect canvas = glyph.art->bounds();
        if (canvas.isEmpty()) continue;
        letter.append_attribute("picture").set_value(glyph.picture.c_str());
        set(letter, "x", glyph.x);
        set(letter, "y", baseline + canvas.y);
    }
    if (font.letters != fonts::WORDS) return;
    for (const auto& first : glyphs) {
        for (const auto& second : glyphs) {
            const double closer = kerning(first.letter, second.letter);
            if (std::abs(closer) < LEAST_KERNING) continue;
            auto pair = description.append_child("pair");
            pair.append_attribute("first").set_value(code(first.letter));
            pair.append_attribute("second").set_value(code(second.letter));
            set(pair, "by", closer * font.size);
        }
    }
}

// ---- pages

void save(const pugi::xml_document& description, const std::filesystem::path& file) {
    std::ostringstream text;
    description.save(text, " ");
    if (!Files::write(file, text.str())) throw std::runtime_error("can't write " + file.string());
}

void makePieces(const std::filesystem::path& assets, const std::vector<Picture>& pieces, const Edition& edition) {
    const auto& [folder, unit, density] = edition;
    const auto isIn = [](const auto& list, const std::string& name) {
        return std::any_of(std::begin(list), std::end(list), [&](auto start) { return name.starts_with(start); });
    };
    const auto piece = [&](std::string_view name) {
        const auto found = std::find_if(pieces.begin(), pieces.end(), [&](auto& known) { return known.name == name; });
        if (found == pieces.end()) throw std::runtime_error(Text::join("there is no ", name));
        return *found;
    };

    Atlas atlas, result, shared;
    for (const auto& [name, drawing, canvas] : pieces) {
        if (isIn(OF_RESULT, name)) {
            const double own = density * RESULT_DENSITY * (isIn(SOFT, name) ? 0.5 : 1);
            add(result, name, draw(*drawing, canvas, own), canvas, own, 1);
        } else {
            add(atlas, name, draw(*drawing, canvas, density), canvas, density, isIn(SAME_SIZE, name) ? 1 : unit);
        }
    }
    for (const auto name : WITH_TWIN) {
        const auto& [_, drawing, canvas] = piece(name);
        add(atlas, Text::join("White_", name), whitened(draw(*drawing, canvas, density)), canvas, density, unit);
    }
    // On an illusion's bomb, which is shown a little larger than a tile, the spiral turns on the bomb alone.
    const auto bomb = piece("Bomb_White.png");
    bomb.drawing->x = bomb.drawing->y = -5;
    bomb.drawing->setScale(1.1);
    const auto scene = make<Container>();
    scene->addChild(bomb.drawing);
    for (const auto& [name, drawing, canvas] : pieces) {
        if (!name.starts_with("Spiral")) continue;
        add(atlas, "Bomb" + name, cut(draw(*drawing, canvas, density), draw(*scene, canvas, density)), canvas, density, unit);
    }
    for (const auto& font : fonts::BOARD) addLetters(atlas, font, density);
    for (const auto& font : fonts::RESULT) addLetters(result, font, density);
    for (const auto& font : fonts::BOARD_AND_RESULT) addLetters(shared, font, density);

    for (const auto& [name, page] : {std::pair{"pieces", &atlas}, {"result", &result}, {"shared", &shared}}) {
        pugi::xml_document description;
        page->write(assets / folder, name, description.append_child("atlas"));
        save(description, assets / folder / Text::join(name, ".xml"));
    }
}

void makeFonts(const std::filesystem::path& assets) {
    // The letters of the gameplay fonts lie beside the pictures that they are seen with, so that a board is drawn in one go.
    pugi::xml_document gameplay, everywhere;
    auto list = gameplay.append_child("atlas");
    for (const auto& group : {std::span<const fonts::Font>(fonts::BOARD), {fonts::RESULT}, {fonts::BOARD_AND_RESULT}}) {
        for (const auto& font : group) describe(list, font);
    }
    save(gameplay, assets / "gameplay_fonts/gameplay_fonts.xml");

    Atlas atlas;
    auto description = everywhere.append_child("atlas");
    for (const auto& font : fonts::EVERYWHERE) addLetters(atlas, font, EDITIONS[1].density);
    atlas.write(assets / "fonts", "fonts", description);
    for (const auto& font : fonts::EVERYWHERE) describe(description, font);
    save(everywhere, assets / "fonts/fonts.xml");
}

}

int main(int count, char** words) try {
    if (count != 3) throw std::runtime_error("atlas PACKAGE PIECES.svg");
    Files::package = words[1];
    const auto assets = Files::package / "assets";
    const auto pieces = readPieces(words[2]);
    for (const auto& edition : EDITIONS) makePieces(assets, pieces, edition);
    makeFonts(assets);
} catch (const std::exception& error) {
    std::cerr << "atlas: " << error.what() << "\n";
    return 1;
}
