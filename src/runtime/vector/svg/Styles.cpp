/*
 * Turns an element's attributes and its style text into a Style, which the elements inside start
 * from, and an Own, which stays with the element. styleOf() copies the outer style and feeds the
 * properties to set(); colours go on to paint(), and a url() there leads to gradient(). Gradients
 * are built when first asked for and then kept by id. Unknown colours, missing gradients and some
 * undrawable properties are reported to the document, and reading goes on.
 */
#include "runtime/vector/svg/Styles.h"

#include <algorithm>

#include "runtime/core/Text.h"
#include "runtime/vector/svg/Scanner.h"

using std::string_view;

namespace svg {

// Plain attributes go first and the declarations in style after them, so that on a clash the
// declaration wins. Names that set() doesn't know, such as id, pass without effect.
Style Styles::styleOf(Node node, const Style& outer, Own& own) {
    Style style = outer;
    for (const auto attribute : node.attributes()) {
        if (string_view(attribute.name()) != "style") set(style, own, attribute.name(), attribute.value());
    }
    string_view rest = node.attribute("style").value();
    while (!rest.empty()) {
        const auto one = rest.substr(0, rest.find(';'));
        // The last declaration may have no ';' to drop: for "fill:red" the size is 8, and min(9,
        // 8) keeps remove_prefix() within the text.
        rest.remove_prefix(std::min(one.size() + 1, rest.size()));
        const size_t colon = one.find(':');
        if (colon != string_view::npos) set(style, own, trimmed(one.substr(0, colon)), trimmed(one.substr(colon + 1)));
    }
    return style;
}

void Styles::set(Style& style, Own& own, string_view property, string_view value) {
    auto& brush = style.brush;
    auto& pen = brush.pen;
    if (value == "inherit") return;
    if (property == "fill") {
        brush.fill = paint(value, style);
    } else if (property == "stroke") {
        brush.stroke = paint(value, style);
    } else if (property == "stroke-width") {
        pen.width = length(value, 1);
    } else if (property == "fill-opacity") {
        brush.fillOpacity = std::clamp(length(value, 1), 0.0, 1.0);
    } else if (property == "stroke-opacity") {
        brush.strokeOpacity = std::clamp(length(value, 1), 0.0, 1.0);
    } else if (property == "opacity") {
        own.opacity = std::clamp(length(value, 1), 0.0, 1.0);
    } else if (property == "stroke-linejoin") {
        pen.join = value == "round" ? CAIRO_LINE_JOIN_ROUND : value == "bevel" ? CAIRO_LINE_JOIN_BEVEL : CAIRO_LINE_JOIN_MITER;
    } else if (property == "stroke-linecap") {
        pen.cap = value == "round" ? CAIRO_LINE_CAP_ROUND : value == "square" ? CAIRO_LINE_CAP_SQUARE : CAIRO_LINE_CAP_BUTT;
    } else if (property == "paint-order") {
        // The stroke goes first when it is named before the fill or without it. In "fill stroke"
        // they are found at 5 and 0, which gives false; "normal" names neither.
        const auto stroke = value.find("stroke"), fill = value.find("fill");
        brush.strokeFirst = stroke != string_view::npos && (fill == string_view::npos || stroke < fill);
    } else if (property == "display" || property == "visibility") {
        // Once hidden, an element stays hidden: a later "visible" doesn't undo it.
        own.hidden = own.hidden || value == "none" || value == "hidden";
    } else if (property == "clip-path") {
        const size_t from = value.find('#');
        // In "url(#hole)" the '#' is at 4 and the ')' at 9, so 9 - 4 - 1 = 4 characters are taken:
        // hole. A value without '#', such as none, leaves no clip.
        own.clip = from == string_view::npos ? "" : value.substr(from + 1, value.find_first_of("'\")", from) - from - 1);
    } else if (property == "fill-rule") {
        brush.evenOdd = value == "evenodd";
    } else if (property == "clip-rule") {
        style.clipEvenOdd = value == "evenodd";
    } else if (property == "stroke-miterlimit") {
        pen.miter = length(value, 4);
    } else if (property == "stroke-dashoffset") {
        pen.dashOffset = length(value);
    } else if (property == "stroke-dasharray") {
        pen.dashes.clear();
        Scanner scanner(value);
        double sum = 0;
        for (double dash; scanner.number(dash); sum += dash, scanner.word()) pen.dashes.push_back(dash);
        // Cairo refuses a pattern of nothing but zeros and puts its context into an error state,
        // so such a list becomes a solid line.
        if (sum <= 0) pen.dashes.clear();
    } else if (property == "color") {
        style.color = paint(value, style).color.value_or(0);
    } else if (property == "font-family") {
        const auto first = trimmed(value.substr(0, value.find(',')));
        // Only the first family counts: "'Open Sans', serif" gives Open Sans. The size check keeps
        // size() - 2 from wrapping around on a lone quote.
        const bool quoted = first.size() > 1 && (first.front() == '\'' || first.front() == '"');
        style.font.family = quoted ? first.substr(1, first.size() - 2) : first;
    } else if (property == "font-size") {
        style.font.size = length(value, style.font.size);
    } else if (property == "font-weight") {
        style.font.weight = value == "normal" ? 400 : value == "bold" ? 700 : int(length(value, 400));
    } else if (property == "font-style") {
        style.font.italic = value != "normal";
    } else if (property == "letter-spacing") {
        style.font.spacing = length(value);
    } else if (property == "text-anchor") {
        style.anchor = value == "middle" ? .5 : value == "end" ? 1 : 0;
    } else if (property == "filter" || property == "mask" || property == "mix-blend-mode" || property.starts_with("marker")) {
        if (value != "none" && value != "normal") document.report(Text::join("uses ", property, ", which the game can't draw"));
    }
}

// The result holds a colour or a gradient, or neither for none. A value that fits no form falls
// through to the end, where it is reported and becomes black.
Paint Styles::paint(string_view value, const Style& style) {
    value = trimmed(value);
    if (value == "none" || value == "transparent") return {};
    if (value == "currentColor") return {style.color, nullptr};
    if (value.starts_with("url(")) {
        const auto id = value.substr(4, value.find(')') - 4);
        // Unwraps the id in steps: url("#sky") leaves sky" after the '#', and the search for a
        // quote then cuts the last character off.
        const auto bare = id.find('#') == string_view::npos ? id : id.substr(id.find('#') + 1);
        return {{}, gradient(std::string(bare.substr(0, bare.find_first_of("'\""))))};
    }
    if (value.starts_with('#')) {
        uint32_t digits = 0;
        const auto [end, error] = std::from_chars(value.data() + 1, value.data() + value.size(), digits, 16);
        if (error == std::errc() && end == value.data() + value.size() && value.size() == 7) return {digits, nullptr};
        // Multiplying by 0x11, shifted to the right byte, doubles a digit: #f80 gives 15 *
        // 0x110000 = 0xFF0000 and 8 * 0x1100 = 0x8800, together 0xFF8800.
        if (error == std::errc() && value.size() == 4)
            return {(digits >> 8 & 15) * 0x110000 | (digits >> 4 & 15) * 0x1100 | (digits & 15) * 0x11, nullptr};
    }
    if (value.starts_with("rgb(")) {
        Scanner scanner(value.substr(4));
        double parts[3];
        if (scanner.number(parts[0]) && scanner.number(parts[1]) && scanner.number(parts[2])) {
            return {uint32_t(parts[0]) << 16 | uint32_t(parts[1]) << 8 | uint32_t(parts[2]), nullptr};
        }
    }
    static constexpr std::pair<string_view, uint32_t> NAMES[] = {
        {"black", 0},         {"white", 0xFFFFFF}, {"red", 0xFF0000},     {"green", 0x008000},  {"blue", 0x0000FF},
        {"yellow", 0xFFFF00}, {"gray", 0x808080},  {"grey", 0x808080},    {"orange", 0xFFA500}, {"purple", 0x800080},
        {"silver", 0xC0C0C0}, {"brown", 0xA52A2A}, {"magenta", 0xFF00FF}, {"cyan", 0x00FFFF},   {"pink", 0xFFC0CB}};
    for (const auto& [name, color] : NAMES) {
        if (value == name) return {color, nullptr};
    }
    document.report(Text::join("has an unknown colour: ", value));
    return {0u, nullptr};
}

Ref<const Gradient> Styles::gradient(const std::string& id) {
    if (const auto known = gradients.find(id); known != gradients.end()) return known->second;
    // The empty entry is stored before anything is read. An id that is no gradient is thus
    // reported once and later found as null, and a stop colour that points back at its own
    // gradient finds this entry instead of recursing without end.
    auto& made = gradients[id];
    const auto node = document.ids.contains(id) ? document.ids[id] : Node();
    const string_view tag = node.name();
    if (tag != "linearGradient" && tag != "radialGradient") {
        document.report(Text::join("paints with ", id, ", which is no gradient"));
        return nullptr;
    }
    std::vector<Node> chain;  // what one doesn't say, the next one may
    // The limit of ten ends a chain of references that runs in a circle.
    for (auto next = node; next && chain.size() < 10; next = document.target(next)) chain.push_back(next);
    const auto value = [&](const char* attribute) -> string_view {
        for (const auto link : chain) {
            if (const auto found = link.attribute(attribute)) return found.value();
        }
        return {};
    };
    auto read = std::make_shared<Gradient>();
    read->round = tag == "radialGradient";
    read->inUserSpace = value("gradientUnits") == "userSpaceOnUse";
    read->matrix = shapes.transform(std::string(value("gradientTransform")).c_str());
    const auto spread = value("spreadMethod");
    read->extend = spread == "repeat" ? CAIRO_EXTEND_REPEAT : spread == "reflect" ? CAIRO_EXTEND_REFLECT : CAIRO_EXTEND_PAD;
    read->x1 = length(value("x1"), 0);
    read->y1 = length(value("y1"), 0);
    read->x2 = length(value("x2"), 1);
    read->y2 = length(value("y2"), 0);
    read->cx = length(value("cx"), .5);
    read->cy = length(value("cy"), .5);
    read->r = length(value("r"), .5);
    // The focus falls back on the centre, so cx and cy must be read before it.
    read->fx = length(value("fx"), read->cx);
    read->fy = length(value("fy"), read->cy);
    for (const auto link : chain) {
        for (const auto stop : link.children("stop")) {
            Gradient::Stop look;
            // Places don't run backwards: after a stop at 0.6, one at 0.4 is moved up to 0.6. As
            // no place exceeds 1, the lower bound can't pass the upper one, which clamp()
            // requires.
            look.place = std::clamp(length(stop, "offset"), read->stops.empty() ? 0 : read->stops.back().place, 1.0);
            const auto set = [&](string_view property, string_view is) {
                if (property == "stop-color") look.color = paint(is, {}).color.value_or(0);
                if (property == "stop-opacity") look.opacity = length(is, 1);
            };
            for (const auto attribute : stop.attributes()) set(attribute.name(), attribute.value());
            for (const auto& pair : Text::split(stop.attribute("style").value(), ";")) {
                const size_t colon = pair.find(':');
                if (colon != std::string::npos)
                    set(trimmed(string_view(pair).substr(0, colon)), trimmed(string_view(pair).substr(colon + 1)));
            }
            read->stops.push_back(look);
        }
        // Stops aren't merged: the first gradient in the chain that has some supplies them all.
        if (!read->stops.empty()) break;
    }
    // The reference still holds if reading the stops added other gradients, since unordered_map
    // doesn't move its elements when it grows.
    return made = read;
}

}
