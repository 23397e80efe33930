/*
 * Sorts elements by node type, tag and inkscape:label, keeping no state of its own. An element
 * without a label reads as an empty text, so it is neither named, nor a frame, nor a box.
 */
#include "runtime/vector/svg/Node.h"

#include <algorithm>
#include <set>

#include "runtime/vector/svg/Scanner.h"

using std::string_view;

namespace svg {

string_view label(Node node) { return node.attribute("inkscape:label").value(); }

bool isGroup(Node node) {
    const string_view tag = node.name();
    return tag == "g" || tag == "svg" || tag == "symbol" || tag == "a";
}

bool isNamed(Node node) { return label(node).starts_with('$'); }

bool isFrame(Node node) {
    const auto name = label(node);
    // all_of is true for an empty text, so without the check for one, every unlabelled group would
    // count as a frame.
    return isGroup(node) && !name.empty() &&
           (name.front() == '#' || std::all_of(name.begin(), name.end(), [](char c) { return c >= '0' && c <= '9'; }));
}

bool hasFrames(Node node) {
    return std::any_of(node.begin(), node.end(), [](Node child) { return isFrame(child); });
}

bool isBox(Node node) { return isNamed(node) && label(node).ends_with(".box"); }

bool isSilent(Node node) {
    static const std::set<string_view> SILENT = {"defs",     "title",  "desc",   "metadata", "linearGradient", "radialGradient",
                                                 "clipPath", "symbol", "filter", "mask",     "pattern",        "marker"};
    const string_view tag = node.name();
    // Texts and comments between elements are silent by their type, the editor's own tags by the
    // colon of their prefix.
    return node.type() != pugi::node_element || SILENT.contains(tag) || tag.find(':') != string_view::npos;
}

double length(Node node, const char* attribute, double otherwise) { return length(node.attribute(attribute).value(), otherwise); }

}
