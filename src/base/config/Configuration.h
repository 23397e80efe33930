#pragma once
#include "base/config/Servers.h"

// Which build of the game this is, and where its servers are.
struct Configuration {
    static constexpr std::string_view environment() { return "live"; }
    static constexpr std::string_view platform() { return "android"; }

    static Api api() { return Api{environment()}; }
    static Assets assets() { return Assets{environment()}; }
    static Sections sections() { return Sections{environment()}; }
};
