/*
 * Listens to the mixed output sample by sample and compares it with the decoded effect files, so a
 * gap, a delay or a change in loudness shows as a mismatch. sounds() lays out a folder in which
 * short effects play the part of music, file() decodes one effect for reference, before() looks
 * for it in what was heard, and isSilent() allows for the time in which a stopped sound dies away.
 * The tests set up their Ear before they play or decode anything.
 */
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <cstring>
#include <map>

#include "engine/device/DeviceUtil.h"
#include "engine/sound/SoundController.h"
#include "engine/sound/SoundManager.h"
#include "harness/Ear.h"
#include "runtime/audio/Limiter.h"
#include "runtime/time/Steps.h"
#include "tests/support/Guest.h"

namespace {

namespace fs = std::filesystem;

using Samples = Ear::Samples;
constexpr int GLIDE = 2 * Ear::RATE / 100;  // in which what has been stopped dies away

// What plays in place of the music, so that the test is short.
const std::map<std::string, std::string> MUSIC = {
    {"sMusicMenu", "sGoal"}, {"sMusicGame", "sStartLevel"}, {"sMusicBoss", "sLevelFail"}, {"sLoop", "sCounter"}};

// The sounds of the game, with short music.
fs::path sounds() {
    static const StorageFolder home;
    fs::create_directories(home.path / "music");
    fs::copy("assets/sound/effects", home.path / "effects");
    for (const auto& [track, effect] : MUSIC) fs::copy(home.path / "effects" / (effect + ".ogg"), home.path / "music" / (track + ".ogg"));
    return home.path;
}

Samples file(const std::string& effect) {
    // Mix_LoadWAV converts to the format of the opened device, so the samples can be compared with
    // the output directly; alen counts bytes, not samples.
    auto* chunk = Mix_LoadWAV(("assets/sound/effects/" + effect + ".ogg").c_str());
    Samples samples(chunk->alen / sizeof(float));
    std::memcpy(samples.data(), chunk->abuf, chunk->alen);
    Mix_FreeChunk(chunk);
    return samples;
}

// How much there is before the sound begins; all, when it is not there.
size_t before(const Samples& sound, const Samples& heard) {
    // Matches 2000 samples from GLIDE on and then takes GLIDE off again, so the very start of the
    // sound needn't match. The sound must have at least GLIDE + 2000 samples.
    const auto found = std::search(heard.begin(), heard.end(), sound.begin() + GLIDE, sound.begin() + GLIDE + 2000);
    return size_t(found - heard.begin()) - (found == heard.end() ? 0 : GLIDE);
}

bool isSilent(const Samples& heard) {
    return std::all_of(heard.begin() + GLIDE, heard.end(), [](float sample) { return sample == 0; });
}

}

TEST(Sound, LoopsWithoutAGap) {
    Ear ear(sounds());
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
        // Samples lie in stereo pairs: 0.25 seconds is frame 11025, so index 22050; the remainder
        // below wraps round at the end of the file.
        const size_t first = size_t(position * 44100) * 2;
        size_t wrong = 0;
        for (size_t i = 0; i < heard.size(); i++) wrong += heard[i] != once[(first + i) % once.size()];
        EXPECT_EQ(wrong, 0u) << what;
        Mixer::stopMusic();
        // Lets the stopped music die away before the next case begins.
        ear.listen(0.01);
    }
}

TEST(Sound, EffectsBeginAtOnce) {
    Ear ear(sounds());
    const auto letter = file("sLetter1");
    ear.listen(0.1);
    Mixer::playEffect("sLetter1", 1);
    EXPECT_EQ(before(letter, ear.listen(0.1)), 0u);
    // 44100 * 2 / 60 is 1470 samples, a sixtieth of a second.
    EXPECT_LT(ear.longest, 44100u * 2 / 60) << "the mixer works more than once a frame";
}

TEST(Sound, OnePieceOfMusicAtATime) {
    Ear ear(sounds());
    auto& sound = SoundController::getInstance();
    sound.init("sound/menu.svg");
    struct {
        std::function<void()> call;
        // The track whose start is heard after the call; empty when nothing begins anew, as when
        // music is asked for while another piece plays.
        const char* begins;
    } const cases[] = {{[&] { sound.playMainmenu(); }, "sMusicMenu"},
                       {[&] { sound.playGame(21); }, ""},
                       {[&] { sound.stopMusic(); }, ""},
                       {[&] { sound.playGame(21); }, "sMusicGame"},
                       {[&] { sound.playMainmenu(); }, ""},
                       {[&] { sound.stopMusic(), sound.playGame(20); }, "sMusicBoss"},
                       {[&] { sound.stopMusic(), DeviceUtil::isTouch = false, sound.playMainmenu(); }, ""},
                       {[&] { Steps::advance(0.1), DeviceUtil::isTouch = true; }, "sMusicMenu"}};
    for (const auto& [call, expected] : cases) {
        call();
        const auto heard = ear.listen(0.1);
        std::string begins;
        for (const auto& [track, effect] : MUSIC) {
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
    // A pause reads as position 0, but the place is remembered for unpauseSound().
    EXPECT_EQ(Mixer::musicPosition(), 0);
    player.unpauseSound();
    EXPECT_GE(Mixer::musicPosition(), position);
    player.stopMusic(true);
    Steps::advance(0.9);
    // The music fades over about a second: after 0.9 the value is near 10, and 0.2 later it has
    // stopped.
    EXPECT_NEAR(player.get(Prop::value), 10, 3);
    Steps::advance(0.2);
    EXPECT_EQ(Mixer::musicPosition(), 0);
}

TEST(Sound, AnEffectSoundsOnceAFrame) {
    Ear ear(sounds());
    auto& sound = SoundController::getInstance();
    sound.init();
    const auto click = file("sClick");

    sound.playSoundFX("sClick");
    // The second call in the same frame is dropped; two clicks on top of each other would double
    // the samples and not match.
    sound.playSoundFX("sClick");
    sound.playSoundFX("no such sound");
    auto heard = ear.listen(0.2);
    EXPECT_LT(before(click, heard), heard.size()) << "twice as loud, it would not be the same";
    Steps::advance(0.01);
    sound.playSoundFX("sClick");
    heard = ear.listen(0.2);
    EXPECT_LT(before(click, heard), heard.size());

    SoundManager::getInstance().playSound("sCounter", 100, true);
    SoundManager::getInstance().pauseSoundFX();
    // The running loop is paused and new effects are turned off, so silence proves both.
    SoundManager::getInstance().setSoundOn(false);
    Steps::advance(0.01);
    sound.playSoundFX("sClick");
    EXPECT_TRUE(isSilent(ear.listen(0.1)));
}

TEST(Sound, AChainOfBlastsIsNeverCutOff) {
    Ear ear(sounds());
    for (const auto* effect :
         {"sLetter5", "sWordCorrect", "sPieceMatch", "sPieceSpecial1", "sBoxBreak", "sLimo", "sHat", "sFireworksExplosion"}) {
        // Sixteen effects at once drive the sum up to the limiter.
        for (int i = 0; i < 2; i++) Mixer::playEffect(effect, 1);
    }
    const auto heard = ear.listen(2);
    const auto isAtTop = [](float sample) { return std::abs(sample) > Limiter::LOUDEST - 1e-4; };
    EXPECT_NEAR(std::abs(std::ranges::max(heard, {}, [](float sample) { return std::abs(sample); })), Limiter::LOUDEST, 1e-4);
    // Many samples at the very top would mean that the waves were cut flat instead of turned down.
    EXPECT_LT(std::ranges::count_if(heard, isAtTop), 40) << "the waves keep their tips";

    Mixer::playEffect("sLetter1", 1);
    EXPECT_EQ(before(file("sLetter1"), ear.listen(0.1)), 0u) << "afterwards all is as loud as before";
}

TEST(Sound, StopsWithoutACrack) {
    Ear ear(sounds());
    // The plus turns each lambda into a plain function pointer, so that the list has a single
    // type.
    for (const auto stop : {+[] { Mixer::stopMusic(); }, +[] { Mixer::setMusicVolume(0); }, +[] { Mixer::setMuted(true); }}) {
        Mixer::playMusic("sMusicMenu", 1);
        // Waits for a left sample of at least 0.1, since a sudden stop near zero would make no
        // jump to be found.
        float left = 0;
        while (std::abs(left) < 0.1) left = ear.listen(0.01).end()[-2];
        stop();
        const auto heard = ear.listen(0.05);
        // Goes through the left channel; std::exchange hands over the previous sample and keeps
        // this one for the next comparison.
        for (size_t i = 0; i < heard.size(); i += 2) ASSERT_NEAR(heard[i], std::exchange(left, heard[i]), 0.005);
        EXPECT_TRUE(isSilent(heard));
    }
}

TEST(Sound, FollowsTheGameIntoTheBackground) {
    Guest(7).play([] {
        Ear ear("assets/sound");
        SoundManager::getInstance().playSound("sCounter", 100, true);
        Device::onDeactivate.call();
        Steps::advance(2);
        EXPECT_TRUE(isSilent(ear.listen(0.6))) << "points that were being counted don't tick on";

        Device::onActivate.call();
        EXPECT_FALSE(isSilent(ear.listen(0.2)));
        // Only the effect was heard until here, for pausing it leaves silence; the music returns
        // about a second later.
        SoundManager::getInstance().pauseSoundFX();
        EXPECT_TRUE(isSilent(ear.listen(0.1)));
        Steps::advance(1.1);
        EXPECT_FALSE(isSilent(ear.listen(0.5))) << "the music is back";
    });
}
