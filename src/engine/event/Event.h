#pragma once
#include <string_view>

// What one part of the game tells all others. Each class names its types as constants and carries what there is to know in plain fields.
struct Event {
    explicit Event(std::string_view type) : type(type) {}
    virtual ~Event() = default;

    std::string_view type;  // one of the constants
};
