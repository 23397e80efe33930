#pragma once
#include <string_view>

// How a purchase from Amazon's store has ended.
namespace AmazonResponseType {

constexpr std::string_view SUCCESSFUL = "SUCCESSFUL";
constexpr std::string_view ALREADY_PURCHASED = "ALREADY_PURCHASED";  // paid before and not yet fulfilled
constexpr std::string_view FAILED = "FAILED";
constexpr std::string_view INVALID_SKU = "INVALID_SKU";
constexpr std::string_view NOT_SUPPORTED = "NOT_SUPPORTED";

}
