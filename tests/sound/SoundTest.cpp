/*
 * Plays music and effects on a device that has no loudspeaker and compares the mixed samples with
 * the decoded files. An Ear opens the mixer and keeps the device paused except inside `listen`, so
 * what is heard depends on the calls made before and not on how fast the machine is. Volume fades
 * and the once-a-frame rule follow the Steps clock, which the tests move by hand. The sound
 * singletons outlive an Ear.
 */
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <atomic>
#include <cstring>
#include <map>
#include <thread>

#include "data/SoundController.h"
#include "engine/SoundManager.h"
#include "runtime/time/Steps.h"
#include "tests/support/Folder.h"

namespace {

namespace fs = std::filesystem;

using Samples = std::vector<int16_t>;    // left and right in turn, 44100 each a second
// SDL keeps number 1 for its older way of opening audio. The number holds while no other device is
// open.
constexpr SDL_AudioDeviceID DEVICE = 2;  // the first one opened

// What plays in place of the music, so that the test is short.
const std::map<std::string, std::string> MUSIC = {
    {"sMusicMenu", "sGoal"}, {"sMusicGame", "sStartLevel"}, {"sMusicBoss", "sLevelFail"}, {"sLoop", "sCounter"}};

// The sounds of the game, with short music, and what leaves the loudspeaker.
class Ear {
public:
    Ear() {
        fs::create_directories(folder / "music");
        fs::copy("assets/sound/effects", folder / "effects");
        for (const auto& [track, effect] : MUSIC) fs::copy(folder / "effects" / (effect + ".ogg"), folder / "music" / (track + ".ogg"));
        // Set before the mixer opens, since SDL chooses the driver at that moment.
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        Mixer::open(folder);
        SDL_PauseAudioDevice(DEVICE, 1);
        // The effects are not there yet when `open` returns; time and steps have to pass until
        // they can be used.
        while (!Mixer::hasEffect("sClick")) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Steps::advance(0.01);
        }
        // SDL calls this on its audio thread with the final mix. It takes a plain function, so the
        // Ear travels along as the user data.
        Mix_SetPostMix([](void* ear, uint8_t* bytes, int length) { static_cast<Ear*>(ear)->hear(bytes, size_t(length)); }, this);
    }
    // Closing the device ends the calls to `hear` before the members it writes to are gone.
    ~Ear() { Mix_CloseAudio(); }

    // What is heard of the next seconds. The sound stands still otherwise, however busy the machine.
    Samples listen(double seconds) {
        // The fields are reset while the device is paused, so the audio thread cannot be writing
        // to them.
        heard.clear();
        // Two samples for each moment: a tenth of a second is 8820. The mixer delivers whole
        // buffers, so somewhat more may come back.
        enough = size_t(seconds * 44100) * 2;
        isOver = false;
        SDL_PauseAudioDevice(DEVICE, 0);
        while (!isOver) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        // Pausing waits for a running callback, so `heard` can be copied afterwards.
        SDL_PauseAudioDevice(DEVICE, 1);
        return heard;
    }
    size_t longest = 0;  // samples that the mixer made at once

private:
    void hear(const uint8_t* bytes, size_t length) {
        longest = std::max(longest, length / 2);
        heard.resize(heard.size() + length / 2);
        std::memcpy(&*heard.end() - length / 2, bytes, length);
        isOver = heard.size() >= enough;
    }

    // Stands before `folder`, because members are made in this order and `folder` reads
    // Files::storage.
    StorageFolder home;
    const fs::path folder = Files::storage / "sound";
    Samples heard;
    size_t enough = 0;
    std::atomic<bool> isOver = false;
};

// Decoded into the format of the open mixer, so an Ear has to exist, and the samples can be
// compared one to one.
Samples file(const std::string& effect) {
    auto* chunk = Mix_LoadWAV(("assets/sound/effects/" + effect + ".ogg").c_str());
    Samples samples(chunk->alen / 2);
    std::memcpy(samples.data(), chunk->abuf, chunk->alen);
    Mix_FreeChunk(chunk);
    return samples;
}

// How much there is before the sound begins; all, when it is not there.
size_t before(const Samples& sound, const Samples& heard) {
    // Looks for the first 2000 samples, about 23 milliseconds, and wants them exactly equal: a
    // sound that is louder or mixed with another is not found.
    return size_t(std::search(heard.begin(), heard.end(), sound.begin(), sound.begin() + 2000) - heard.begin());
}

bool isSilent(const Samples& heard) {
    return std::all_of(heard.begin(), heard.end(), [](int sample) { return sample == 0; });
}

}

TEST(Sound, LoopsWithoutAGap) {
    Ear ear;
    const auto once = file("sCounter");
    struct {
        const char* what;
        double position;
        std::function<void()> play;
    } const cases[] = {{"music", 0, [] { Mixer::playMusic("sLoop", 1); }},
                       {"music from its middle", 0.25, [] { Mixer::playMusic("sLoop", 1, 250); }},
                       {"effect", 0, [] { Mixer::playEffect("sCounter", 1, true); }}};
    for (const auto& [what, position, play] : cases) {
        play();
        const auto heard = ear.listen(0.7);
        const size_t first = size_t(position * 44100) * 2;
        size_t wrong = 0;
        // The expected sample follows from the position in the file, modulo its length. A gap of a
        // single sample would shift all that follows and show as many wrong ones.
        for (size_t i = 0; i < heard.size(); i++) wrong += heard[i] != once[(first + i) % once.size()];
        EXPECT_EQ(wrong, 0u) << what;
        Mixer::stopMusic();
    }
}

TEST(Sound, EffectsBeginAtOnce) {
    Ear ear;
    const auto letter = file("sLetter1");
    ear.listen(0.1);
    Mixer::playEffect("sLetter1", 1);
    EXPECT_EQ(before(letter, ear.listen(0.1)), 0u);
    // Less than 1470 samples at once, so an effect waits for less than a sixtieth of a second.
    EXPECT_LT(ear.longest, 44100u * 2 / 60) << "the mixer works more than once a frame";
}

TEST(Sound, OnePieceOfMusicAtATime) {
    Ear ear;
    auto& sound = SoundController::getInstance();
    sound.init();
    // The cases build on each other. Music that plays is not replaced: the next piece begins after
    // `stopMusic`, and an empty text means that no track began.
    struct {
        std::function<void()> call;
        const char* begins;
    } const cases[] = {{[&] { sound.playMainmenu(); }, "sMusicMenu"},
                       {[&] { sound.playGame(21); }, ""},
                       {[&] { sound.stopMusic(); }, ""},
                       {[&] { sound.playGame(21); }, "sMusicGame"},
                       {[&] { sound.playMainmenu(); }, ""},
                       {[&] { sound.stopMusic(), sound.playGame(20); }, "sMusicBoss"}};
    for (const auto& [call, expected] : cases) {
        call();
        const auto heard = ear.listen(0.1);
        std::string begins;
        for (const auto& [track, effect] : MUSIC) {
            // Finds the beginnings of tracks. One that merely goes on is past its first samples
            // and does not appear.
            if (before(file(effect), heard) < heard.size()) begins += track;
        }
        EXPECT_EQ(begins, expected);
    }

    auto& player = SoundManager::getInstance();
    player.setMusicOn(false);
    EXPECT_TRUE(isSilent(ear.listen(0.1)));
    EXPECT_GT(Mixer::musicPosition(), 0) << "it goes on silently";
    player.setMusicOn(true);
    EXPECT_FALSE(isSilent(ear.listen(0.1)));

    const double position = Mixer::musicPosition();
    player.pauseSound();
    // While paused the position reads 0; afterwards the music goes on from where it was.
    EXPECT_EQ(Mixer::musicPosition(), 0);
    player.unpauseSound();
    EXPECT_GE(Mixer::musicPosition(), position);
    player.stopMusic(true);
    Steps::advance(0.9);
    // The fade takes about a second, so after .9 some ten percent are left, and after 1.1 the
    // music has stopped.
    EXPECT_NEAR(player.get(Prop::value), 10, 3);
    Steps::advance(0.2);
    EXPECT_EQ(Mixer::musicPosition(), 0);
}

TEST(Sound, AnEffectSoundsOnceAFrame) {
    Ear ear;
    auto& sound = SoundController::getInstance();
    sound.init();
    const auto click = file("sClick");

    // The second call falls into the same step and is dropped, and the unknown name does no harm.
    sound.playSoundFX("sClick");
    sound.playSoundFX("sClick");
    sound.playSoundFX("no such sound");
    auto heard = ear.listen(0.2);
    EXPECT_LT(before(click, heard), heard.size()) << "twice as loud, it would not be the same";
    // A new step lets the same effect sound again.
    Steps::advance(0.01);
    sound.playSoundFX("sClick");
    heard = ear.listen(0.2);
    EXPECT_LT(before(click, heard), heard.size());

    SoundManager::getInstance().playSound("sCounter", 100, true);
    SoundManager::getInstance().pauseSoundFX();
    SoundManager::getInstance().setSoundOn(false);
    Steps::advance(0.01);
    sound.playSoundFX("sClick");
    EXPECT_TRUE(isSilent(ear.listen(0.1)));
}
