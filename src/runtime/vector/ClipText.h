#pragma once
#include <optional>

#include "runtime/vector/Drawing.h"

namespace svg {
struct TextModel;
}

// A text in a clip, in the font, colour and alignment that the artist gave it, inside the box that lies beside it in the drawing.
// Too long a text shrinks; it breaks into lines where the box has room for two.
class ClipText : public Drawing {
public:
    explicit ClipText(Ref<const svg::TextModel> model = nullptr);

    void setText(std::string_view plain);
    // "<br>" begins a new line, whatever its case. Other tags are left out; words from outside have to be escaped.
    void setMarkup(std::string_view text);
    const std::string& text() const { return words; }
    void setColor(uint32_t color);
    void setOutline(uint32_t color, double reach);  // so far beyond the letters
    void setSize(double size);

    // The box follows the words, from its left edge or from its middle, instead of shrinking them. Where they break into lines, only
    // its height does.
    enum AutoSize { none, left, center };
    void setAutoSize(AutoSize mode);

    // The size of the words themselves, in the clip's units.
    double textWidth() const;
    double textHeight() const;
    // Whether the words had to shrink, and whether their font has all of their letters.
    bool isShrunk() const;
    bool hasAllLetters() const;

    // These change the box, not the letters.
    void setWidth(double width) override;
    void setHeight(double height) override;
    Rect contents() const override { return {0, 0, boxWidth, boxHeight}; }

protected:
    const Ref<const svg::Art>& art() const override;

private:
    struct Layout {
        Ref<const svg::Art> art;
        double width = 0, height = 0, size = 0;
        bool hasAllLetters = true;
    };
    const Layout& layout() const;
    bool hasRoomForTwo() const;
    void changed();

    Ref<const svg::TextModel> model;
    std::string words;
    double size, boxWidth, boxHeight;
    bool wraps;
    std::optional<uint32_t> color, outline;
    double outlineReach = 0;
    AutoSize autoSize = none;
    mutable std::optional<Layout> laid;
};
