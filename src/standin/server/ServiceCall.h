#pragma once
#include "standin/server/ServerState.h"

// Thrown by a service: nothing of the call is kept, and the reply is {error, code, success: "false"}. Only NOT_SIGNED_IN is an
// HTTP status instead: such a call has not been answered, and may come again.
struct Refusal : std::runtime_error {
    static constexpr int MAKES_NO_SENSE = 400, NOT_SIGNED_IN = 401, NOT_FOUND = 404;

    explicit Refusal(const std::string& reason, int code = MAKES_NO_SENSE) : std::runtime_error(reason), code(code) {}
    int code;
};

// A call as its service sees it. All that the service does is one transaction.
struct ServiceCall {
    ServerState& server;
    Value parameters;                    // over HTTP they are all texts
    std::optional<Account> caller = {};  // none: a guest
    std::string newCookie = {};          // goes out with the reply
    std::string key = {};                // a call that comes again has the same

    // Not an account's call that has lost its session: those have keys, and wait until they are confirmed.
    bool isGuests() const { return !caller && key.empty(); }

    // The caller; refuses a guest.
    const Account& player() const;
    // Everybody else who plays: in this social network all are friends.
    std::vector<Account> friends() const;
    // By either id; refuses when there is no such friend.
    Account friendOf(const Value& id) const;

    // The parameter "data" as a record, also where it has travelled as a text.
    Value data() const;
    // A parameter as a list: over HTTP a list of one arrives as its only element.
    Value::List listOf(std::string_view parameter) const;
};
