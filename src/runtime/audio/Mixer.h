#pragma once
#include <cstdint>
#include <filesystem>
#include <string_view>

// The loudspeaker: one piece of music and many effects at a time. Sounds go by the names of their files; volumes run from 0 to 1.
// Without a sound device everything is silent, and nobody has to care.
namespace Mixer {

// Opens the device and reads all effects of folder/effects into memory, so that each sounds in the frame that asks for it; a moment
// later they are there. Music is read from folder/music while it plays.
void open(const std::filesystem::path& folder);

// An effect that plays, or has played.
struct Effect {
    int channel = -1;
    uint32_t number = 0;
};
bool hasEffect(std::string_view name);
// The same effect may play several times at once. One that loops does so without a gap.
Effect playEffect(std::string_view name, double volume, bool loops = false);
void stopEffect(Effect effect);

// Round and round without a gap, from a position in milliseconds. It takes the place of other music.
void playMusic(std::string_view name, double volume, double position = 0);
void setMusicVolume(double volume);
double musicPosition();
void stopMusic();

// Everything plays on, unheard.
void setMuted(bool muted);

}
