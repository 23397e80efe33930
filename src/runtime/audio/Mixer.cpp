/*
 * Plays sounds through SDL_mixer and sends the finished mix through a Limiter. open() comes first:
 * it sets up the device and the channels, while a second thread reads the effects. Until they are
 * handed over, or without a device, the map is empty and playing an effect does nothing. Calls
 * that break a sound off set limiter.isCut, and the limiter then smooths the jump in its next
 * piece.
 */
#include "runtime/audio/Mixer.h"

#include <SDL_hints.h>
#include <SDL_mixer.h>

#include <cmath>
#include <map>
#include <string>
#include <thread>
#include <utility>

#include "runtime/audio/Limiter.h"
#include "runtime/core/Log.h"
#include "runtime/time/Steps.h"

namespace {

constexpr int SPEAKERS = 2, CHANNELS = 32;
constexpr int CHUNK = 512;  // 12 ms: shorter than a frame

std::filesystem::path musicFolder;
using Effects = std::map<std::string, Mix_Chunk*, std::less<>>;
auto& effects = *new Effects;     // never freed: the mixer may still play them
// Tells an old handle from a new sound: if channel 3 played number 5 and now plays 9, stopping {3,
// 5} has no effect.
uint32_t numbers[CHANNELS] = {};  // which effect was the last on each channel
uint32_t played = 0;
Mix_Music* music = nullptr;
auto& limiter = *new Limiter;

// SDL_mixer's full volume is 128, so 0.5 becomes 64.
int level(double volume) { return int(std::lround(volume * MIX_MAX_VOLUME)); }

}

void Mixer::open(const std::filesystem::path& folder) {
    Mix_Init(MIX_INIT_OGG);
    // ALSA would fill the terminal with complaints. A sound server may still have a loudspeaker elsewhere.
    if (!std::filesystem::exists("/dev/snd")) SDL_SetHint(SDL_HINT_AUDIODRIVER, "pulseaudio,pipewire");
    // Floats, for they add up without being cut off. SDL converts them to whatever the device wants.
    if (Mix_OpenAudioDevice(Limiter::RATE, AUDIO_F32SYS, SPEAKERS, CHUNK, nullptr, 0) != 0)
        return trace("[SOUND] no device: ", Mix_GetError());
    Mix_AllocateChannels(CHANNELS);
    const auto onMixed = [](int, void* mix, int bytes, void*) {
        // A Sample is two floats, 8 bytes: 4096 bytes make 512 samples.
        limiter.apply({static_cast<Limiter::Sample*>(mix), size_t(bytes) / sizeof(Limiter::Sample)});
    };
    Mix_RegisterEffect(MIX_CHANNEL_POST, onMixed, nullptr, nullptr);
    musicFolder = folder / "music";

    // A tenth of a second's work, while the game starts.
    static const std::jthread reader([folder] {
        Effects read;
        // With an error code, a missing folder gives no files instead of an exception.
        std::error_code none;
        for (const auto& file : std::filesystem::directory_iterator(folder / "effects", none)) {
            if (auto* effect = Mix_LoadWAV(file.path().c_str()))
                read[file.path().stem()] = effect;
            else
                trace("[SOUND] ", file.path().filename().string(), " can't be read");
        }
        // The thread fills a map of its own; the shared one changes only in the posted step.
        Steps::post([read = std::move(read)] { effects = read; });
    });
}

bool Mixer::hasEffect(std::string_view name) { return effects.find(name) != effects.end(); }

Mixer::Effect Mixer::playEffect(std::string_view name, double volume, bool loops) {
    const auto found = effects.find(name);
    if (found == effects.end()) return {};
    // Takes any free channel. When all 32 are busy the new effect is dropped, and none that plays
    // is cut off.
    const int channel = Mix_GroupAvailable(-1);
    if (channel < 0) return {};
    // A channel keeps the volume of its previous sound, so it is set each time.
    Mix_Volume(channel, level(volume));
    Mix_PlayChannel(channel, found->second, loops ? -1 : 0);
    return {channel, numbers[channel] = ++played};
}

void Mixer::stopEffect(Effect effect) {
    if (effect.channel < 0 || numbers[effect.channel] != effect.number || !Mix_Playing(effect.channel)) return;
    Mix_HaltChannel(effect.channel);
    limiter.isCut = true;
}

void Mixer::playMusic(std::string_view name, double volume, double position) {
    stopMusic();
    if (musicFolder.empty()) return;
    const auto file = musicFolder / (std::string(name) + ".ogg");
    music = Mix_LoadMUS(file.c_str());
    if (!music) return trace("[SOUND] ", file.filename().string(), ": ", Mix_GetError());
    Mix_VolumeMusic(level(volume));
    // -1 repeats without end, and SDL_mixer wants seconds: 1500 becomes 1.5.
    Mix_FadeInMusicPos(music, -1, 0, position / 1000);
}

void Mixer::setMusicVolume(double volume) {
    // Mix_VolumeMusic returns the volume from before, so only a real change is smoothed.
    if (music && Mix_VolumeMusic(level(volume)) != level(volume)) limiter.isCut = true;
}

double Mixer::musicPosition() { return music ? Mix_GetMusicPosition(music) * 1000 : 0; }

void Mixer::stopMusic() {
    if (!music) return;
    Mix_HaltMusic();
    limiter.isCut = true;
    Mix_FreeMusic(std::exchange(music, nullptr));
}

void Mixer::setMuted(bool muted) {
    if (limiter.isMuted.exchange(muted) != muted) limiter.isCut = true;
}
