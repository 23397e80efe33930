#pragma once
#include <optional>

#include "base/config/FeatureUtil.h"
#include "runtime/core/Callback.h"

class DatabaseManager;

// Asks the server for the feature switches, and remembers them for a start at which it doesn't answer.
class FeatureController : public Owner {
public:
    static FeatureController& getInstance() { return single<FeatureController>(); }

    // Calls back once, whatever comes of it.
    void init(DatabaseManager& database, const Callback& callback);
    // Goes on with the remembered ones, until the reply comes.
    void stopWaiting();

    bool isFeatureActive(std::string_view name) const { return FeatureUtil::isFeatureActive(name); }

private:
    void finish(const Value& features);

    DatabaseManager* database = nullptr;
    std::optional<Callback> onLoaded;  // while it waits
};
