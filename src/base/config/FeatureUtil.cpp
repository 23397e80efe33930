/*
 * Keeps two lists of switches and answers whether a name is on.
 */
#include "base/config/FeatureUtil.h"

#include <algorithm>

FeatureUtil::Switches FeatureUtil::read(const Value& list) {
    Switches switches;
    for (const auto& feature : list.list()) switches.push_back({feature["name"].toText(), feature["status"] == Value("on")});
    return switches;
}

void FeatureUtil::setData(const Value& list) {
    const auto news = read(list);
    // Older switches stay behind the new, and still decide for names that the new list lacks.
    features.insert(features.begin(), news.begin(), news.end());
}

void FeatureUtil::setConfigured(const Value& list) { configured = read(list); }

bool FeatureUtil::isFeatureActive(std::string_view name) {
    for (const auto* const switches : {&features, &configured}) {
        const auto found = std::ranges::find(*switches, name, &FeatureItemModel::name);
        // An "off" in `features` hides an "on" in `configured`.
        if (found != switches->end()) return found->status;
    }
    return false;
}
