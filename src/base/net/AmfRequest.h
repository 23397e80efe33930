#pragma once
#include "base/net/GatewayRequest.h"

// A remoting call. When one that writes can't be delivered, it waits in the SyncController's queue.
class AmfRequest : public GatewayRequest {
public:
    using GatewayRequest::GatewayRequest;

    static Http::Request encode(const std::string& address, const std::string& service, const Value& parameters);
    // The result, which may be nothing. Throws when the server reports a failure, or when this is no answer.
    static Value read(const std::string& body);

protected:
    void onGivenUp() override;

private:
    Http::Request encode() override;
    Value decode(const std::string& body) const override { return read(body); }
    const char* kind() const override { return "AMF"; }

    std::string account;  // that was signed in when it was sent
};
