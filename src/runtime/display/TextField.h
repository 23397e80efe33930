#pragma once
#include "runtime/display/BitmapFont.h"
#include "runtime/display/DisplayObject.h"

// A text in a bitmap font, laid out in a box. Set the fields, and it follows.
class TextField : public DisplayObject {
public:
    enum Align { begin, middle, end };

    TextField(double boxWidth, double boxHeight, std::string text, std::string font, double size, uint32_t color = 0xFFFFFF);

    double boxWidth, boxHeight;
    std::string text, font;
    double size;
    uint32_t color;
    Align across = middle, down = middle;
    bool shrinks = false;                         // smaller, until it fits the box
    bool growsAcross = false, growsDown = false;  // the box follows the text instead

    // The box that the letters cover, in its own coordinates.
    Rect textBounds() const;

    Rect contents() const override;
    double get(Prop prop) const override { return prop == Prop::color ? color : DisplayObject::get(prop); }
    void set(Prop prop, double value) override;

protected:
    void paint(Painter& painter, const Look& look) const override;

private:
    struct Letter {
        const Texture* texture;
        Rect area;
    };
    struct Layout {
        // What it was made from.
        std::string text, font;
        double boxWidth = -1, boxHeight = -1, size = 0;
        int flags = 0;

        std::vector<Letter> letters;
        Rect bounds, box;
    };
    const Layout& layout() const;

    mutable Layout laid;
};
