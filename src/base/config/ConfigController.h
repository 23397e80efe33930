#pragma once
#include <optional>

#include "runtime/core/CallList.h"
#include "runtime/value/Value.h"

// How many levels there are, and more feature switches: from the server, else what it said last, else from the file config.json that ships.
class ConfigController : public Owner {
public:
    static ConfigController& getInstance() { return single<ConfigController>(); }

    // Calls back once, whatever comes of it.
    void init(const Callback& callback);
    // Goes on without the server. What it says later still counts, but takes away no level that the player may have seen.
    void stopWaiting();
    CallList<int> onMoreLevels;  // by such a late reply; hears how many there were

private:
    void onReply(const Value& reply);
    void finish(const Value& configuration);

    std::optional<Callback> onLoaded;  // while it waits
};
