/*
 * Prints lines to stderr if their tag is wanted, and gives each to the listener, if there is one,
 * whatever the filter says.
 */
#include "runtime/core/Log.h"

#include <algorithm>
#include <cstdio>

namespace {

bool showsAll = true;
std::vector<std::string> shownTags;  // in capitals

bool isShown(std::string_view line) {
    if (showsAll) return true;
    // "[SOUND] no device" has the tag SOUND.
    const auto tag = line.starts_with('[') ? Text::upper(line.substr(1, line.find(']') - 1)) : "";
    return std::ranges::find(shownTags, tag) != shownTags.end();
}

}

void showTraces(std::string_view which) {
    showsAll = which == "on";
    // "off" simply becomes the tag OFF, which hides lines with other tags.
    shownTags = Text::split(Text::upper(which), ",");
}

void traceLine(const std::string& line) {
    if (isShown(line)) std::fprintf(stderr, "%s\n", line.c_str());
    if (traceListener) traceListener(line);
}
