#pragma once
#include <algorithm>

#include "runtime/value/Value.h"

// An offer that the server announces for a limited time.
struct SalesItemModel {
    static constexpr double LATEST_END = 1e14;  // milliseconds; a calendar can still show it

    explicit SalesItemModel(const Value& entry)
        : id(entry["id"].toText()),
          name(entry["name"].toText()),
          purchased(entry["purchased"].toText() == "true"),
          end{std::clamp(entry["end"].toNumber(), 0.0, LATEST_END)} {}

    std::string id;  // "spring"
    std::string name;
    bool purchased;
    Date end;
};
