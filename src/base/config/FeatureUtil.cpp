#include "base/config/FeatureUtil.h"

#include <algorithm>

void FeatureUtil::setData(const Value& list) {
    for (const auto& feature : list.list()) features.push_back({feature["name"].toText(), feature["status"] == Value("on")});
}

bool FeatureUtil::isFeatureActive(std::string_view name) {
    const auto found = std::find_if(features.begin(), features.end(), [&](auto& feature) { return feature.name == name; });
    return found != features.end() && found->status;
}
