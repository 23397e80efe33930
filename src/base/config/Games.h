#pragma once
#include <string_view>

// The sibling games that this one tells of.
namespace Games {
constexpr std::string_view QUILLBROOK = "quillbrook";
constexpr std::string_view BRACKENFORD = "brackenford";
}
