#pragma once
#include <string_view>

// What the player can switch on and off.
namespace SoundType {
constexpr std::string_view MUSIC = "music";
constexpr std::string_view SOUND_FX = "sound_fx";
}
