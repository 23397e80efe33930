/*
 * Turns a request into a service name with parameters, and a reply into the body of its response.
 * read() goes by the Content-Type: a remoting packet must hold exactly one call, and anything else
 * is read from the address and a form. It notes which it was in isRemoting, and encode() answers
 * in the matching format.
 */
#include "standin/server/GatewayCall.h"

#include "runtime/core/Text.h"
#include "runtime/value/Amf.h"
#include "runtime/value/Json.h"

namespace {
constexpr size_t LONGEST_KEY = 200;
}

std::string pathOf(const Http::Request& request) {
    // The query is cut off first, so a slash or "://" inside it cannot be taken for part of the
    // path.
    const auto address = request.address.substr(0, request.address.find('?'));
    const auto scheme = address.find("://");
    const auto start = address.find('/', scheme == address.npos ? 0 : scheme + 3);
    return start == address.npos ? "/" : address.substr(start);
}

std::string headerOf(const Http::Request& request, std::string_view name) {
    const auto isSameLetter = [](unsigned char one, unsigned char other) { return std::tolower(one) == std::tolower(other); };
    for (const std::string_view header : request.headers) {
        const auto colon = header.find(':');
        if (colon == header.npos || !std::ranges::equal(header.substr(0, colon), name, isSameLetter)) continue;
        // When nothing but spaces follows the colon, the search gives npos; the min makes that an
        // empty value where substr would throw.
        return std::string(header.substr(std::min(header.find_first_not_of(' ', colon + 1), header.size())));
    }
    return "";
}

bool GatewayCall::isFor(const Http::Request& request) { return pathOf(request) == "/gateway"; }

GatewayCall GatewayCall::read(const Http::Request& request) {
    const auto key = headerOf(request, "Idempotency-Key");
    if (key.size() > LONGEST_KEY) throw std::runtime_error("the key is too long");

    if (headerOf(request, "Content-Type").starts_with("application/x-amf")) {
        const auto messages = Amf::readPacket(request.body);
        if (messages.size() != 1) throw std::runtime_error("a packet holds one call");
        return {messages.front().target, messages.front().body.at(0), true, key};
    }

    auto parameters = Http::queryOf(request.address);
    // The question mark lets the parser for addresses read the form too. Its fields replace those
    // of the same name in the address.
    const auto form = Http::queryOf("?" + std::string(request.body.begin(), request.body.end()));
    for (const auto& [name, value] : form.object()) {
        if (!name.empty()) parameters.set(name, value);
    }
    auto service = parameters["target_uri"].toText();
    if (service.empty()) throw std::runtime_error("no service is named");
    // Only the first dot changes: "Link.create" becomes "Link/create", as the services are listed.
    if (const auto dot = service.find('.'); dot != service.npos) service[dot] = '/';
    return {service, parameters, false, key};
}

std::string GatewayCall::encode(const Value& reply) const {
    if (!isRemoting) return Json::write(reply);
    const auto packet = Amf::writePacket({"/1/onResult", "null", reply});
    return {packet.begin(), packet.end()};
}
