#pragma once
#include <string>
#include <vector>

#include "runtime/value/Value.h"

// Experiments, each with the variant that somebody was given.
struct ABTestModel {
    struct ABTestItemModel {
        std::string id, group;
    };
    std::vector<ABTestItemModel> tests;

    // Adds [{id, group}].
    void deserialize(const Value& list) {
        for (const auto& test : list.list()) tests.push_back({test["id"].toText(), test["group"].toText()});
    }

    // Empty when there is none.
    std::string getGroup(std::string_view id) const {
        for (const auto& test : tests) {
            if (test.id == id) return test.group;
        }
        return "";
    }
};
