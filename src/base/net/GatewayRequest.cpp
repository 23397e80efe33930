/*
 * Sends a call to the gateway and repeats it until an answer can be decoded or the attempts run
 * out. build() encodes once and keeps the request, so each repeat sends the same content, time and
 * key included. onReply() then ends in the callback, in another send(), or in the error callback
 * followed by onGivenUp().
 */
#include "base/net/GatewayRequest.h"

#include "runtime/core/Log.h"

GatewayRequest::GatewayRequest(std::string address, std::string service, Value parameters, OnReply callback, int retryCount,
                               OnError errorCallback, std::string key)
    : address(std::move(address)),
      service(std::move(service)),
      key(std::move(key)),
      parameters(std::move(parameters)),
      callback(std::move(callback)),
      errorCallback(std::move(errorCallback)),
      retryCount(retryCount) {}

void GatewayRequest::build() {
    if (verbose) trace("[", kind(), " REQUEST] Requesting: ", kind() == std::string_view("API") ? address + " - " : "", service);
    request = encode();
    request.timeout = TIMEOUT;
    if (!key.empty()) request.headers.push_back("Idempotency-Key: " + key);
    send();
}

void GatewayRequest::send() { Http::send(request, {this, &GatewayRequest::onReply}); }

void GatewayRequest::onReply(const Http::Reply& reply) {
    auto message = reply.error;
    if (verbose && message == "Request timeout") {
        trace("[API Request] Request timed out");
    } else if (verbose && !message.empty()) {
        trace("[", kind(), " Request] IO error: ", message);
    } else if (verbose && reply.body.empty()) {
        trace("[", kind(), " Request] Response empty: ", service);
    }
    Value answer;
    // 401 waits for a sign-in, and 502 to 504 tell of a server that is away.
    bool isFault = reply.status >= 400 && reply.status <= 500 && reply.status != 401;
    // The status alone does not fail a call: without a transport error, a body that decodes is a
    // success.
    if (message.empty()) {
        try {
            answer = decode(reply.body);
        } catch (const std::exception& error) {
            message = error.what();
            // Overrides what the status said: after a 500 whose body fails to decode, only a
            // ServiceFault still counts as a fault.
            isFault = dynamic_cast<const ServiceFault*>(&error);
        }
    }
    if (message.empty()) {
        if (verbose) trace("[API REQUEST] Request complete:", address, "/", service);
        return callback(answer);
    }
    // retryCount counts all attempts, the first included. Counting from 0, a retryCount of 5
    // allows four repeats, as the fifth failure makes retries 5; with 1 there is no repeat. Faults
    // are repeated too, and at once.
    if (++retries < retryCount && Http::hasHost(address)) {
        if (verbose) trace("[", kind(), " REQUEST] Retrying: ", retries, " - ", service);
        return send();
    }
    if (verbose) trace("[", kind(), " REQUEST] Request error: ", service, " - ", message);
    RequestError error(message, address, service, parameters);
    error.isFault = isFault;
    errorCallback(error);
    onGivenUp();
}
