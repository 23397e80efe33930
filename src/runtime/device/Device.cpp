/*
 * Tells which languages the environment names and whether the system has a network card in use.
 * Both network questions go through the same list of cards, read afresh at each call. A watch,
 * made once, keeps the last answer and calls Device::onNetwork when a new look gives another one.
 */
#include "runtime/device/Device.h"

#include <ifaddrs.h>
#include <net/if.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "runtime/time/Calls.h"

std::vector<std::string> Device::systemLanguages() {
    std::vector<std::string> found;
    for (const char* name : {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(name);
        for (const auto& entry : Text::split(value ? value : "", ":")) {
            // Cuts at the first dot or at sign, so "sr_RS@latin" becomes "sr-RS"; an entry with
            // neither stays whole.
            const auto language = Text::replace(entry.substr(0, entry.find_first_of(".@")), "_", "-");  // pt_BR.UTF-8
            if (!language.empty() && language != "C" && language != "POSIX") found.push_back(language);
        }
        // A variable that is unset or names only "C" leaves the list empty, and the next one is
        // asked.
        if (!found.empty()) return found;
    }
    return {"en"};
}

namespace {

// The names of those that are up, without loopback. None when the system doesn't tell.
std::optional<std::vector<std::string>> getNetworkCards() {
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return {};
    std::vector<std::string> names;
    for (const auto* card = all; card; card = card->ifa_next) {
        const bool isUp = (card->ifa_flags & IFF_UP) && (card->ifa_flags & IFF_RUNNING), isLoopback = card->ifa_flags & IFF_LOOPBACK;
        // The system lists a card once for each of its addresses, so a name can come up twice.
        if (isUp && !isLoopback) names.emplace_back(card->ifa_name);
    }
    freeifaddrs(all);
    return names;
}

struct NetworkWatch : Owner {
    bool known = Device::hasNetwork();

    void build() { timeout(1000, {this, &NetworkWatch::look}); }

    void look() {
        // Each look orders the next one.
        build();
        const bool now = Device::hasNetwork();
        if (std::exchange(known, now) != now) Device::onNetwork.call(now);
    }
};

}

bool Device::hasNetwork() {
    if (network) return *network;
    const auto cards = getNetworkCards();
    return !cards || !cards->empty();  // where nobody knows, requests find out
}

bool Device::hasWirelessNetwork() {
    const auto isWireless = [](const std::string& card) {
        std::error_code ignored;
        return std::filesystem::exists("/sys/class/net/" + card + "/wireless", ignored);
    };
    const auto cards = getNetworkCards();
    return cards && std::ranges::any_of(*cards, isWireless);
}

// The static local makes the watch at the first call; later calls change nothing.
void Device::watchNetwork() { static const auto watch = make<NetworkWatch>(); }
