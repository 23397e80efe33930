#pragma once
#include <array>
#include <map>
#include <unordered_map>

#include "runtime/display/Texture.h"

// Letters drawn in advance, with their own colours. All of a font lie on one page.
struct BitmapFont {
    struct Glyph {
        Ref<Texture> texture;  // none for the blank
        double x = 0, y = 0;   // from the pen and the line's top to the picture
        double advance = 0;
    };

    std::string name;
    double size = 0, lineHeight = 0;  // the size at which the pictures have their own
    std::map<std::pair<char32_t, char32_t>, double> kerning;

    // A letter that the font lacks has neither picture nor advance.
    const Glyph& glyph(char32_t letter) const { return letter < plain.size() ? plain[letter] : rareGlyph(letter); }
    void setGlyph(char32_t letter, Glyph glyph) { (letter < plain.size() ? plain[letter] : rare[letter]) = std::move(glyph); }

    // The font of that name, or an empty one and a line in the log.
    static const BitmapFont& get(const std::string& name);
    static void add(BitmapFont font);

private:
    const Glyph& rareGlyph(char32_t letter) const;
    static std::unordered_map<std::string, BitmapFont>& all();

    std::array<Glyph, 128> plain;  // every tile asks in every frame
    std::unordered_map<char32_t, Glyph> rare;
};
