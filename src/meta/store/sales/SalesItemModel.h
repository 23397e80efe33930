#pragma once
#include "runtime/value/Value.h"

// An offer that the server announces for a limited time.
struct SalesItemModel {
    explicit SalesItemModel(const Value& entry)
        : id(entry["id"].toText()),
          name(entry["name"].toText()),
          purchased(entry["purchased"].toText() == "true"),
          end{entry["end"].toNumber()} {}

    std::string id;  // "spring"
    std::string name;
    bool purchased;
    Date end;
};
