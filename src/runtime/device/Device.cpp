#include "runtime/device/Device.h"

#include <ifaddrs.h>
#include <net/if.h>

#include <cstdlib>

#include "runtime/time/Calls.h"

std::vector<std::string> Device::systemLanguages() {
    std::vector<std::string> found;
    for (const char* name : {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(name);
        for (const auto& entry : Text::split(value ? value : "", ":")) {
            const auto language = Text::replace(entry.substr(0, entry.find_first_of(".@")), "_", "-");  // pt_BR.UTF-8
            if (!language.empty() && language != "C" && language != "POSIX") found.push_back(language);
        }
        if (!found.empty()) return found;
    }
    return {"en"};
}

bool Device::hasNetwork() {
    if (network) return *network;
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return true;  // nobody knows: let requests find out
    bool found = false;
    for (const auto* card = all; card; card = card->ifa_next) {
        const bool isUp = (card->ifa_flags & IFF_UP) && (card->ifa_flags & IFF_RUNNING), isLoopback = card->ifa_flags & IFF_LOOPBACK;
        found = found || (isUp && !isLoopback);
    }
    freeifaddrs(all);
    return found;
}

namespace {

struct NetworkWatch : Owner {
    bool known = Device::hasNetwork();

    void build() { timeout(1000, {this, &NetworkWatch::look}); }

    void look() {
        build();
        const bool now = Device::hasNetwork();
        if (std::exchange(known, now) != now) Device::onNetwork.call(now);
    }
};

}

void Device::watchNetwork() { static const auto watch = make<NetworkWatch>(); }
