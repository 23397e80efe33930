/*
 * Keeps the fonts in one table by name, made at first use, and finds the letters that lie outside
 * a font's plain array.
 */
#include "runtime/display/BitmapFont.h"

#include "runtime/core/Log.h"

std::unordered_map<std::string, BitmapFont>& BitmapFont::all() {
    static std::unordered_map<std::string, BitmapFont> fonts;
    return fonts;
}

// A missing font is stored as an empty one, so the log hears of each name once. A later add()
// fills that same entry, and references to it see the new font.
const BitmapFont& BitmapFont::get(const std::string& name) {
    const auto [found, missing] = all().try_emplace(name);
    if (missing) trace("[FONT] no font ", name);
    return found->second;
}

const BitmapFont::Glyph& BitmapFont::rareGlyph(char32_t letter) const {
    static const Glyph none;
    const auto found = rare.find(letter);
    return found == rare.end() ? none : found->second;
}

void BitmapFont::add(BitmapFont font) {
    const auto name = font.name;
    all().insert_or_assign(name, std::move(font));
}
