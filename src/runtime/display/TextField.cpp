/*
 * Lays out text with a bitmap font and paints it letter by letter. `layout` does the work and
 * keeps its result in `laid` until the text, font, box, size or flags change; bounds, contents and
 * painting read from there. Letters are first placed along lines in the font's own units, and only
 * when the widest line is known are they scaled and aligned.
 */
#include "runtime/display/TextField.h"

#include "runtime/core/Text.h"

namespace {

char32_t nextLetter(const std::string& text, size_t& at) {
    const auto first = uint8_t(text[at++]);
    // The first byte tells how many follow: for C3 A9 it is one, and 3 << 6 | 0x29 gives E9. Text
    // that ends inside a letter stops the loop early.
    int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : 0;
    char32_t letter = more == 3 ? first & 7 : more == 2 ? first & 15 : more == 1 ? first & 31 : first;
    for (; more > 0 && at < text.size(); more--) letter = letter << 6 | (uint8_t(text[at++]) & 63);
    return letter;
}

}

TextField::TextField(double boxWidth, double boxHeight, std::string text, std::string font, double size, uint32_t color)
    : boxWidth(boxWidth), boxHeight(boxHeight), text(std::move(text)), font(std::move(font)), size(size), color(color) {}

const TextField::Layout& TextField::layout() const {
    // One number for five settings, so that one comparison covers them. The colour is left out, as
    // it moves no letter.
    const int flags = across | down << 2 | shrinks << 4 | growsAcross << 5 | growsDown << 6;
    if (laid.text == text && laid.font == font && laid.boxWidth == boxWidth && laid.boxHeight == boxHeight && laid.size == size &&
        laid.flags == flags) {
        return laid;
    }
    laid = {text, font, boxWidth, boxHeight, size, flags, {}, {}, {}};
    const auto& letters = BitmapFont::get(font);
    if (letters.size <= 0) return laid;

    // Lines first, at the font's own size; then they are scaled and put in their places.
    struct Line {
        size_t first, end;
        double width;
    };
    std::vector<Line> lines;
    std::vector<std::pair<const BitmapFont::Glyph*, double>> placed;
    double pen = 0, widest = 0;
    size_t first = 0;
    const auto breakLine = [&] {
        lines.push_back({first, placed.size(), pen});
        widest = std::max(widest, pen);
        first = placed.size();
        pen = 0;
    };
    char32_t before = 0;
    for (size_t at = 0; at < text.size();) {
        const char32_t letter = nextLetter(text, at);
        if (letter == '\n') {
            breakLine();
            before = 0;
            continue;
        }
        const auto& glyph = letters.glyph(letter);
        // `before` stays as it was, so the letters on both sides are still kerned as a pair.
        if (!glyph.texture && glyph.advance == 0) continue;
        if (const auto pair = letters.kerning.find({before, letter}); pair != letters.kerning.end()) pen += pair->second;
        placed.emplace_back(&glyph, pen);
        pen += glyph.advance;
        before = letter;
    }
    // The last line has no line break behind it; an empty text still counts as one line.
    breakLine();

    double scale = size / letters.size;
    const double lineHeight = letters.lineHeight;
    if (shrinks && widest > 0) {
        if (!growsAcross) scale = std::min(scale, boxWidth / widest);
        if (!growsDown) scale = std::min(scale, boxHeight / (lineHeight * double(lines.size())));
    }
    const double textWidth = widest * scale, textHeight = lineHeight * double(lines.size()) * scale;
    laid.box = {0, 0, growsAcross ? textWidth : boxWidth, growsDown ? textHeight : boxHeight};

    // The room is negative where text is larger than its box: 140 in 100 gives -20 in the middle,
    // so it sticks out equally on both sides.
    const auto offset = [](Align align, double room) { return align == begin ? 0 : align == middle ? room / 2 : room; };
    double top = offset(down, laid.box.height - textHeight);
    for (const auto& line : lines) {
        const double left = offset(across, laid.box.width - line.width * scale);
        laid.bounds = laid.bounds.with({left, top, line.width * scale, lineHeight * scale});
        for (size_t i = line.first; i < line.end; i++) {
            const auto& [glyph, x] = placed[i];
            if (!glyph->texture) continue;
            const auto& picture = *glyph->texture;
            laid.letters.push_back(
                {&picture, {left + (x + glyph->x) * scale, top + glyph->y * scale, picture.width * scale, picture.height * scale}});
        }
        top += lineHeight * scale;
    }
    return laid;
}

Rect TextField::textBounds() const { return layout().bounds; }

Rect TextField::contents() const { return layout().box; }

void TextField::set(Prop prop, double value) {
    if (prop == Prop::color) {
        color = uint32_t(value);
    } else {
        DisplayObject::set(prop, value);
    }
}

void TextField::paint(Painter& painter, const Look& look) const {
    for (const auto& letter : layout().letters) painter.picture(*letter.texture, letter.area, look, color);
}
