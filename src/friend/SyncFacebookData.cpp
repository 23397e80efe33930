/*
 * Collects the locally saved points and stars of each level below the highest one into one Value
 * for the server.
 */
#include "friend/SyncFacebookData.h"

#include "data/States.h"
#include "runtime/core/Text.h"

Value SyncFacebookData::getMobileToFacebook() {
    const int maxLevel = States::getData(States::USER_DATA_MAX_LEVEL).toInt();
    Value::List stages;
    // The highest level itself is left out: a maxLevel of 4 gives stages 1, 2 and 3, while 0 or 1
    // gives an empty list.
    for (int level = 1; level < maxLevel; level++) {
        const auto points = States::getData(Text::join(States::LEVEL_MAX_POINTS, level));
        stages.push_back(Value::Object{{"stage", std::to_string(level)},
                                       {"points", points.isNull() ? Value(0) : points},
                                       {"stars", States::getData(Text::join(States::LEVEL_STARS, level))}});
    }
    return Value::Object{{"max_level", maxLevel}, {"stages", stages}};
}
