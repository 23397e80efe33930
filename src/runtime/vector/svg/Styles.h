#pragma once
#include "runtime/vector/svg/Letters.h"
#include "runtime/vector/svg/Shapes.h"

namespace svg {

// What an element hands down to those inside.
struct Style {
    Brush brush;
    Font font;
    double anchor = 0;
    uint32_t color = 0;
    bool clipEvenOdd = false;

    bool operator==(const Style&) const = default;
};

// What is an element's alone.
struct Own {
    double opacity = 1;
    bool hidden = false;
    std::string clip;  // the id of its clip path
};

// Reads colours, pens and fonts.
class Styles {
public:
    Styles(Document& document, Shapes& shapes) : document(document), shapes(shapes) {}

    Style styleOf(Node node, const Style& outer, Own& own);

private:
    void set(Style& style, Own& own, std::string_view property, std::string_view value);
    Paint paint(std::string_view value, const Style& style);
    Ref<const Gradient> gradient(const std::string& id);

    Document& document;
    Shapes& shapes;
    std::unordered_map<std::string, Ref<const Gradient>> gradients;
};

}
