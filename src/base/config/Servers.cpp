/*
 * Builds the addresses of the three kinds of servers from host settings. A host may be written
 * with or without a scheme; addressOf() drops what is there and chooses its own, plain only for
 * this machine. A "*" in the host gives way to the environment, so one setting can serve several.
 * Addresses of manifests also get the present time.
 */
#include "base/config/Servers.h"

#include "engine/device/Settings.h"
#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"

namespace {

std::string_view withoutScheme(std::string_view host) {
    const auto scheme = host.find("://");
    return scheme == host.npos ? host : host.substr(scheme + 3);
}

// The cast makes the time a whole number, without a fraction in the address.
std::string manifestAt(const std::string& address) { return Text::join(address, ".json?_=", int64_t(Steps::date().milliseconds)); }

}

bool isOnThisMachine(std::string_view setting) {
    const auto host = withoutScheme(setting);
    // Cuts off port and path: "localhost:8080/x" becomes "localhost". An IPv6 host has colons of
    // its own, so it is cut behind the bracket: "[::1]:80" becomes "[::1]". If the closing bracket
    // is missing, npos + 1 wraps to 0 and the empty name matches nothing.
    const auto name = host.substr(0, host.starts_with('[') ? host.find(']') + 1 : host.find_first_of(":/"));
    return name == "localhost" || name == "127.0.0.1" || name == "[::1]";
}

std::string addressOf(std::string_view host, std::string_view environment) {
    return Text::join(isOnThisMachine(host) ? "http://" : "https://", Text::replace(std::string(withoutScheme(host)), "*", environment));
}

// Staging has a host setting of its own; all other environments share one, told apart by its "*".
std::string Api::base() const { return addressOf(environment == "staging" ? Settings::stagingApiHost : Settings::apiHost, environment); }

std::string Assets::base() const { return addressOf(Settings::assetHost, environment); }
std::string Assets::manifest(std::string_view resource) const { return manifestAt(url(Text::join("dist/", resource))); }

// Ends in a slash, unlike the other two bases, because url() appends the resource directly.
std::string Sections::base() const { return addressOf(Settings::sectionHost, environment) + "/"; }
std::string Sections::manifest(std::string_view resource) const { return manifestAt(url(resource)); }
