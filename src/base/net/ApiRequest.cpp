#include "base/net/ApiRequest.h"

#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"

Http::Request ApiRequest::encode(const std::string& address, const std::string& service, Value& parameters) {
    parameters.set("t", int64_t(Steps::date().milliseconds));
    if (!service.empty()) {
        auto target = service;
        if (const auto slash = target.find('/'); slash != target.npos) target[slash] = '.';
        parameters.set("target_uri", target);
    }
    return {Http::withQuery(address, parameters)};
}

Value ApiRequest::read(const std::string& body) {
    if (body.empty()) return Value::Object();
    auto reply = Json::read(body);
    if (reply.isNull()) throw std::runtime_error("Empty response");
    return reply;
}
