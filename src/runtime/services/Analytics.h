#pragma once
#include "runtime/core/CallList.h"
#include "runtime/value/Value.h"

// A client of an outside service that counts what happens in the game. What can be told, each service names itself.
class Analytics : public Owner {
public:
    struct Account {
        std::string key, secret;
    };

    // `ready` hears, once and later, whether the service takes events now.
    virtual void start(const Account& account, const Value& details, CallbackWith<bool> ready = {}) = 0;
    // `arrived` hears, once and later, whether it did.
    virtual void send(std::string_view what, const Value& details, CallbackWith<bool> arrived = {}) = 0;

    // By which the service knows this installation.
    virtual std::string installId() const = 0;
    // Where the player heard of the game, as JSON. It may come at any time, and more than once.
    CallList<const std::string&> onOrigin;
};

// Stands in for any of them. It takes everything, and writes it down where somebody wants to read it.
class AnalyticsStandIn : public Analytics {
public:
    // Gets a line of JSON for each event, without keys; none: nothing is written.
    static inline std::string file;

    explicit AnalyticsStandIn(std::string_view service) : service(service) {}

    // Without a key there is no service.
    void start(const Account& account, const Value& details, CallbackWith<bool> ready = {}) override;
    void send(std::string_view what, const Value& details, CallbackWith<bool> arrived = {}) override;
    std::string installId() const override { return "stand-in"; }

private:
    void write(std::string_view what, const Value& details) const;

    const std::string service;
};
