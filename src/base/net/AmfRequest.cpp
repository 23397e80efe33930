/*
 * Packs a service call into an AMF packet with one message, picks the result out of the reply, and
 * queues a keyed call once it is given up.
 */
#include "base/net/AmfRequest.h"

#include "base/net/SyncController.h"
#include "runtime/value/Amf.h"

Http::Request AmfRequest::encode(const std::string& address, const std::string& service, const Value& parameters) {
    // The list around the parameters is what onGivenUp unwraps with its last at(0).
    return {address, Amf::writePacket({service, "/1", Value::List{parameters}}), {"Content-Type: application/x-amf"}};
}

Http::Request AmfRequest::encode() {
    // Kept now, since another account may be open by the time onGivenUp stores the call.
    account = SyncController::getInstance().getOpenAccount();
    return encode(address, service, parameters);
}

Value AmfRequest::read(const std::string& body) {
    // Replies echo the "/1" sent by encode; messages with other targets are skipped.
    for (const auto& message : Amf::readPacket({body.begin(), body.end()})) {
        if (message.target == "/1/onResult") return message.body;
        if (message.target == "/1/onStatus") throw ServiceFault(message.body["code"].toText("onStatus"));
    }
    throw std::runtime_error("no result");
}

void AmfRequest::onGivenUp() {
    if (key.empty() || !Http::hasHost(address)) return;
    // As it was sent: the caller may have changed the object since.
    SyncController::getInstance().store({account, false, service, Amf::readPacket(request.body).at(0).body.at(0)}, key);
}
