#pragma once
#include <optional>

#include "runtime/core/Callback.h"
#include "runtime/value/Value.h"

// How many levels there are, and more feature switches: from the server, else from the file config.json that ships.
class ConfigController : public Owner {
public:
    static ConfigController& getInstance() { return single<ConfigController>(); }

    // Calls back once, whatever comes of it.
    void init(const Callback& callback);
    // Goes on with the file; what the server says later no longer counts.
    void stopWaiting();

private:
    void apply(const Value& configuration);

    std::optional<Callback> onLoaded;  // while it waits
};
