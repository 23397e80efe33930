#pragma once
#include <string>
#include <vector>

#include "runtime/core/Callback.h"
#include "runtime/value/Value.h"

// Asks servers. Whoever asks goes on at once, and is told exactly once on a later step.
namespace Http {

struct Request {
    std::string address;
    Value::Bytes body = {};  // makes it a POST
    std::vector<std::string> headers = {};
    double timeout = 30'000;  // milliseconds of run time
    size_t mostBytes = 32 << 20;
};

struct Reply {
    std::string error = {};  // what went wrong on the way, a status of 400 or more included
    int status = 0;
    std::string body = {};
};

// A request under way. Copies are the same; one that is over does nothing.
class Call {
public:
    void cancel();
    int id = 0;
};

Call send(Request request, CallbackWith<const Reply&> callback);

// The address with the members of an object behind it: a list gives one pair for each element, an object its JSON.
std::string withQuery(std::string address, const Value& parameters);
// What stands behind the "?" of an address, as texts; a list where a name comes several times.
Value queryOf(std::string_view address);
// Settings leave hosts empty. A request without one gives up on the next step.
bool hasHost(std::string_view address);

// Who brings requests to their servers.
class Carrier {
public:
    virtual ~Carrier() = default;
    // Tells the reply by answer(), at any time. Nobody minds one that comes too late, or twice.
    virtual void send(int id, const Request& request) = 0;
    virtual void cancel(int) {}
};
inline Ref<Carrier> carrier;  // none: the network

// Any thread may call this.
void answer(int id, Reply reply);

}
