/*
 * Loads one SVG file, indexes its elements by id, and follows references between them; after a
 * failed load the document is left empty and root() finds nothing.
 */
#include "runtime/vector/svg/Document.h"

#include <algorithm>
#include <filesystem>

#include "runtime/core/Text.h"

using std::string_view;

namespace svg {

Document::Document(const std::string& path, Complain complain)
    : name(std::filesystem::path(path).filename()), complain(std::move(complain)) {
    const auto result = file.load_file(path.c_str(), pugi::parse_default | pugi::parse_ws_pcdata_single);
    if (result && root() && index(root())) return;
    // The parameter of this name has been moved into the member, so `this` is needed.
    this->complain(Text::join(name, ": ", result ? "no drawing in it" : result.description()));
    file.reset();  // of a broken file a part may have been read
}

void Document::report(const std::string& what) { complain(Text::join(name, ": ", reading, " ", what)); }

bool Document::index(Node node, int level) {
    // Of two elements with the same id the first in the file keeps it.
    if (const auto id = node.attribute("id")) ids.emplace(id.value(), node);
    return level < 200 && std::all_of(node.begin(), node.end(), [&](Node child) { return index(child, level + 1); });
}

Node Document::target(Node use) {
    const string_view reference = use.attribute("xlink:href") ? use.attribute("xlink:href").value() : use.attribute("href").value();
    if (reference.empty()) return {};
    // Drops the first character: "#star" is looked up as "star".
    const auto found = ids.find(std::string(reference.substr(1)));
    if (reference.front() == '#' && found != ids.end()) return found->second;
    report(Text::join("refers to ", reference, ", which is not there"));
    return {};
}

}
