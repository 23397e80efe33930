#pragma once
#include "base/net/GatewayRequest.h"

// A call by HTTP: the parameters stand in the address, or go as a form when they are too many for it; the reply is JSON. Without a service
// the address itself is asked.
class ApiRequest : public GatewayRequest {
public:
    using GatewayRequest::GatewayRequest;

    // What such a call names its service: "Facebook.gifts" for "Facebook/gifts".
    static std::string getTarget(std::string_view service);
    // The caller's object, too, then has the time as "t" and the service as "target_uri".
    static Http::Request encode(const std::string& address, const std::string& service, Value& parameters);
    // No text at all is an empty object. Throws when there is nothing in it, or no JSON.
    static Value read(const std::string& body);

private:
    Http::Request encode() override { return encode(address, service, parameters); }
    Value decode(const std::string& body) const override { return read(body); }
    const char* kind() const override { return "API"; }
};
