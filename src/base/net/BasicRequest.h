#pragma once
#include "base/net/IRequestDataReceiver.h"
#include "base/net/RequestError.h"
#include "runtime/net/Http.h"

// One attempt at a service of the gateway, and no more; make<…>() sends it. Its caller hears once, of the reply or of the failure, after
// 30 seconds at the latest.
class BasicRequest : public Owner {
public:
    // With `showsLoader`, "Loading..." covers the screen meanwhile. By the `key` the server knows a repeat.
    BasicRequest(std::string service, Value parameters, OnReply callback = {}, OnError errorCallback = {}, bool showsLoader = false,
                 Ref<IRequestDataReceiver> receiver = {}, std::string key = "");
    void build();

protected:
    virtual Http::Request encode() = 0;
    virtual Value decode(const std::string& body) const = 0;  // throws when that is no answer
    virtual bool isRefused(const Value&) const { return false; }

    const std::string service, address, key;
    Value parameters;

private:
    void onReply(const Http::Reply& reply);
    void tell(const Http::Reply& reply);

    const OnReply callback;
    const OnError errorCallback;
    const bool showsLoader;
    const Ref<IRequestDataReceiver> receiver;
};

// By remoting. The parameters also get the time, as "t".
class BasicAMFRequest : public BasicRequest {
public:
    using BasicRequest::BasicRequest;

private:
    Http::Request encode() override;
    Value decode(const std::string& body) const override;
};

// By HTTP. The server can refuse it with a message, which the bus hears.
class BasicPHPRequest : public BasicRequest {
public:
    using BasicRequest::BasicRequest;

private:
    Http::Request encode() override;
    Value decode(const std::string& body) const override;
    bool isRefused(const Value& reply) const override;
};
