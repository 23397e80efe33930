#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "runtime/vector/svg/Art.h"

typedef struct _PangoLayout PangoLayout;

namespace svg {

struct Font {
    std::string family = "Quicksand";
    double size = 16;
    int weight = 400;
    bool italic = false;
    double spacing = 0;  // more room between letters

    bool operator==(const Font&) const = default;
};

// A text laid out in one of the game's own fonts, in lines of which each begins at 0, 0 on its baseline.
class Letters {
public:
    // Breaks between words so that no line is wider than `wrapWidth`; 0: only where the text has line ends.
    Letters(const Font& font, std::string_view text, double wrapWidth = 0);

    int lines() const;
    double width(int line) const;
    double width() const;  // of the widest line
    Path path(int line) const;

    // Whether the game has this font, not just one that resembles it.
    static bool has(const Font& font);

    bool isForeign = false;  // it has letters that the game's fonts lack

private:
    double scale;  // from the layout's units
    Ref<PangoLayout> layout;
};

}
