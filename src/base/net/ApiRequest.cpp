/*
 * Sends parameters in the address or, when that grows too long, as a form body, and reads the JSON
 * reply.
 */
#include "base/net/ApiRequest.h"

#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"

constexpr size_t LONGEST_ADDRESS = 7 * 1024;  // common servers stop at 8 KB

std::string ApiRequest::getTarget(std::string_view service) {
    std::string target(service);
    // Only the first slash changes: "a/b/c" becomes "a.b/c".
    if (const auto slash = target.find('/'); slash != target.npos) target[slash] = '.';
    return target;
}

Http::Request ApiRequest::encode(const std::string& address, const std::string& service, Value& parameters) {
    // This writes into the caller's own parameters, so both fields stay there afterwards.
    parameters.set("t", int64_t(Steps::date().milliseconds));
    if (!service.empty()) parameters.set("target_uri", getTarget(service));
    const auto whole = Http::withQuery(address, parameters);
    // Without a service the address is used at any length.
    if (whole.size() <= LONGEST_ADDRESS || service.empty()) return {whole};
    // Drops the separator that starts the query; "t" is set above, so the fields are never empty.
    const auto fields = Http::withQuery("", parameters).substr(1);
    return {address, Value::Bytes(fields.begin(), fields.end()), {"Content-Type: application/x-www-form-urlencoded"}};
}

Value ApiRequest::read(const std::string& body) {
    if (body.empty()) return Value::Object();
    auto reply = Json::read(body);
    if (reply.isNull()) throw std::runtime_error("Empty response");
    return reply;
}
