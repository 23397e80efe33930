#pragma once
#include <string_view>

// The sibling games that this one tells of.
namespace Games {

constexpr std::string_view QUILLBROOK = "quillbrook";
constexpr std::string_view BRACKENFORD = "brackenford";

// Whether the game advertises them: the switch is on, and there is a link.
bool isPromoted();
// Through the service that counts installs; `campaign` tells it where the player tapped.
void openLink(std::string_view campaign);

}
