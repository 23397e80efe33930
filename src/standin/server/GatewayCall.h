#pragma once
#include "runtime/net/Http.h"

// A call of the gateway as it comes over the wire: in the address, as a form, or as a remoting packet.
struct GatewayCall {
    static bool isFor(const Http::Request& request);
    // Throws a std::runtime_error when the request is damaged.
    static GatewayCall read(const Http::Request& request);

    // The body of its reply.
    std::string encode(const Value& reply) const;

    std::string service;
    Value parameters;
    bool isRemoting = false;
    std::string key = {};  // the header Idempotency-Key: a call that comes again has the same
};

// "/gateway" of "http://host/gateway?t=1".
std::string pathOf(const Http::Request& request);
// The value of a header, whatever the case of its name; empty when there is none.
std::string headerOf(const Http::Request& request, std::string_view name);
