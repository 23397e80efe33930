#include "base/config/Servers.h"

#include "engine/device/Settings.h"
#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"

namespace {

// Requests carry the player's access token: only this very machine is asked without encryption.
std::string addressOf(std::string_view host, std::string_view environment) {
    if (const auto scheme = host.find("://"); scheme != host.npos) host.remove_prefix(scheme + 3);
    const auto name = host.substr(0, host.starts_with('[') ? host.find(']') + 1 : host.find_first_of(":/"));
    const bool isHere = name == "localhost" || name == "127.0.0.1" || name == "[::1]";
    return Text::join(isHere ? "http://" : "https://", Text::replace(std::string(host), "*", environment));
}

std::string manifestAt(const std::string& address) { return Text::join(address, ".json?_=", int64_t(Steps::date().milliseconds)); }

}

std::string Api::base() const { return addressOf(environment == "staging" ? Settings::stagingApiHost : Settings::apiHost, environment); }

std::string Assets::base() const { return addressOf(Settings::assetHost, environment); }
std::string Assets::manifest(std::string_view resource) const { return manifestAt(url(Text::join("dist/", resource))); }

std::string Sections::base() const { return addressOf(Settings::sectionHost, environment) + "/"; }
std::string Sections::manifest(std::string_view resource) const { return manifestAt(url(resource)); }
