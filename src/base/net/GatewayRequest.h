#pragma once
#include "base/net/RequestError.h"
#include "runtime/net/Http.h"

// One call of a service: an ApiRequest or an AmfRequest. make<…>() sends it; it tries again when that fails, and nobody has to keep it.
// Either the callback hears of it or the error callback, once.
class GatewayRequest : public Owner {
public:
    static constexpr double TIMEOUT = 5000;  // milliseconds for each attempt
    static constexpr int ATTEMPTS = 5;

    static inline bool verbose = false;  // a line in the log for whatever happens

    // With a `retryCount` of 0 there is one attempt, too. A call that writes has a `key`, by which the server knows a repeat.
    GatewayRequest(std::string address, std::string service, Value parameters = {}, OnReply callback = {}, int retryCount = ATTEMPTS,
                   OnError errorCallback = {}, std::string key = "");
    void build();

protected:
    // All attempts send the same.
    virtual Http::Request encode() = 0;
    // Throws when that is no answer.
    virtual Value decode(const std::string& body) const = 0;
    virtual void onGivenUp() {}
    virtual const char* kind() const = 0;  // for the log

    const std::string address, service, key;
    Value parameters;
    Http::Request request;

private:
    void send();
    void onReply(const Http::Reply& reply);

    const OnReply callback;
    const OnError errorCallback;
    const int retryCount;
    int retries = 0;
};
