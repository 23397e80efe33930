/*
 * Passes the profile's reads and writes on to SharedObjectPersist, and answers with a default
 * where nothing is stored. The default is not written back.
 */
#include "engine/storage/States.h"

#include "engine/storage/SharedObjectPersist.h"

Value States::getData(std::string_view key) {
    const auto stored = SharedObjectPersist::getInstance().getData(key);
    if (!stored.isNull()) return stored;
    if (key == USER_DATA_COINS) return 1000;
    if (key == USER_DATA_MAX_LEVEL) return 1;
    if (key == MAP_CURRENT_SECTION_ID) return "1";
    if (key.find(LEVEL_STARS) != key.npos) return 0;
    return {};
}

void States::setData(std::string_view key, Value value) { SharedObjectPersist::getInstance().setData(key, std::move(value)); }
