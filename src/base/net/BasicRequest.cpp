/*
 * Sends one request to the gateway and passes its outcome to a reply callback or an error
 * callback, and to a receiver if there is one. build() encodes through the subclass and hands
 * onReply to Http; there tell() sorts the outcome, and the loader goes away only after the
 * callbacks have run. The subclasses differ in how they encode and decode, and in what counts as a
 * refusal.
 */
#include "base/net/BasicRequest.h"

#include "base/config/Configuration.h"
#include "base/config/GameState.h"
#include "base/net/AmfRequest.h"
#include "base/net/ApiRequest.h"
#include "base/net/RequestErrorEvent.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "runtime/core/Log.h"
#include "runtime/time/Steps.h"

BasicRequest::BasicRequest(std::string service, Value parameters, OnReply callback, OnError errorCallback, bool showsLoader,
                           Ref<IRequestDataReceiver> receiver, std::string key)
    : service(std::move(service)),
      address(Configuration::api().gateway()),
      key(std::move(key)),
      parameters(std::move(parameters)),
      callback(std::move(callback)),
      errorCallback(std::move(errorCallback)),
      showsLoader(showsLoader),
      receiver(std::move(receiver)) {}

// In a local test nothing is sent, so no loader appears and neither the callbacks nor the receiver
// hear anything.
void BasicRequest::build() {
    if (GameState::isLocalTest()) return;
    if (showsLoader) EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::SHOW_DATA_LOADER));
    auto request = encode();
    if (!key.empty()) request.headers.push_back("Idempotency-Key: " + key);
    Http::send(std::move(request), {this, &BasicRequest::onReply});
}

void BasicRequest::onReply(const Http::Reply& reply) {
    tell(reply);
    if (showsLoader) EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
}

void BasicRequest::tell(const Http::Reply& reply) {
    // Read before the callbacks run, so a receiver that ends during one of them still hears this
    // outcome.
    const bool listens = receiver && !receiver->hasEnded();
    auto message = reply.error;
    Value answer;
    try {
        if (message.empty()) answer = decode(reply.body);
    } catch (const std::exception& error) {
        message = error.what();
    }
    // The answer is examined only when transport and decoding went well. `refused` is kept apart
    // from `message` because a refusal may have an empty text, and would then pass for a success
    // below.
    const bool refused = message.empty() && isRefused(answer);
    if (refused) {
        message = answer["message"].toText();
        // A true "bypass" keeps the refusal off the bus; the error callback and the receiver still
        // get it.
        if (!answer["bypass"].toBool()) EventBroadcaster::broadcastEvent(RequestErrorEvent(RequestErrorEvent::ERROR_TYPE_0, message));
    }
    if (message.empty() && !refused) {
        callback(answer);
        if (listens) receiver->receiveReturn(service, answer, nullptr);
        return;
    }
    trace("[REQUEST] ", service, ": ", message);
    errorCallback(RequestError(message, address, service, parameters));
    const RequestErrorData error{message, address, reply.body};
    if (listens && refused) {
        receiver->receivePondwickEngineError(service, answer, &error);
    } else if (listens) {
        receiver->receiveReturn(service, {}, &error);
    }
}

Http::Request BasicAMFRequest::encode() {
    // Set on the member itself, so a RequestError made later has "t" among its parameters too.
    parameters.set("t", Steps::date().milliseconds);
    return AmfRequest::encode(address, service, parameters);
}

Value BasicAMFRequest::decode(const std::string& body) const { return AmfRequest::read(body); }

Http::Request BasicPHPRequest::encode() { return ApiRequest::encode(address, service, parameters); }

Value BasicPHPRequest::decode(const std::string& body) const { return ApiRequest::read(body); }

bool BasicPHPRequest::isRefused(const Value& reply) const { return reply["type"] == "0"; }
