#pragma once
#include "config/FeatureUtil.h"
#include "runtime/core/Callback.h"

class DatabaseManager;

// Asks the server for the feature switches, and remembers them for a start at which it doesn't answer.
class FeatureController : public Owner {
public:
    static FeatureController& getInstance() { return single<FeatureController>(); }

    // Calls back once, whatever comes of it.
    void init(DatabaseManager& database, const Callback& callback);

    bool isFeatureActive(std::string_view name) const { return FeatureUtil::isFeatureActive(name); }
};
