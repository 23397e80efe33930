#include "meta/mode/season/ChristmasEventLevelModel.h"

#include <algorithm>

namespace {

// Numbers come from outside: none may be so large that counting on fails.
int count(const Value& value) { return std::clamp(value.toInt(), 0, 1'000'000); }

}

ChristmasEventLevelModel::ChristmasEventLevelModel(const Value& record)
    : id(record["level_id"].toText()), number(count(record["level_id"])), wins(count(record["wins"])), losses(count(record["losses"])) {}
