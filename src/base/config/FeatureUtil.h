#pragma once
#include <string>
#include <vector>

#include "runtime/value/Value.h"

namespace FeatureKey {
constexpr std::string_view QUESTS = "quests";
constexpr std::string_view CHALLENGE_FRIENDS = "challenge_friends";
}

// Parts of the game that the server switches on and off.
struct FeatureUtil {
    static constexpr std::string_view CROSSPROMOTION = "crosspromotion";

    // Puts switches, [{name, status}], before those that are there. Only the status "on" is on.
    static void setData(const Value& list);

    // Those of the configuration, which stand behind all others, in place of an earlier configuration's.
    static void setConfigured(const Value& list);

    // The first switch of that very name decides; without one it is off.
    static bool isFeatureActive(std::string_view name);

private:
    struct FeatureItemModel {
        std::string name;
        bool status;
    };
    using Switches = std::vector<FeatureItemModel>;
    static Switches read(const Value& list);

    static inline Switches features, configured;
};
