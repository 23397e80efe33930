#pragma once
#include "runtime/display/DisplayObject.h"

// A text in a clip, in the font, colour and alignment that the artist gave it, inside the box that lies beside it in the drawing.
// Too long a text shrinks; it breaks into lines where the box has room for two.
class ClipText : public DisplayObject {
public:
    void setText(std::string_view plain);
    // "<br>" begins a new line, whatever its case.
    void setMarkup(std::string_view text);
    const std::string& text() const;
    void setColor(uint32_t color);
    void setSize(double size);

    // The box follows the words, from its left edge or from its middle, instead of shrinking them.
    enum AutoSize { none, left, center };
    void setAutoSize(AutoSize mode);

    // The size of the words themselves, in the clip's units.
    double textWidth() const;
    double textHeight() const;

    // These change the box, not the letters.
    void setWidth(double width) override;
    void setHeight(double height) override;
};
