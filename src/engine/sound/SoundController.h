#pragma once
#include <map>
#include <string>

#include "runtime/core/Owner.h"

// What the game sounds like: music by screen and level, effects by name.
class SoundController : public Owner {
public:
    static SoundController& getInstance();

    // A device without touch loads the menu's track from `menuAddress` before it plays it.
    void init(std::string menuAddress = "");

    // Music and effects are on, unless the player has switched them off.
    void readSwitches();

    // The same effect sounds once a frame, however many ask for it. One that loops ends with SoundManager::pauseSoundFX.
    void playSoundFX(const std::string& name, int volume = 100, bool loop = false);

    // Both do nothing while any music plays: stop it first.
    void playMainmenu();
    void playGame(int level) { play(level % 10 == 0 ? "sMusicBoss" : "sMusicGame"); }
    void stopMusic();
    // Asks again for the track that had to be loaded, unless it has been stopped since.
    void playCurrentMusic();

    std::map<std::string, double> playedAt;  // milliseconds, of each effect the last time

private:
    void play(std::string_view track);

    bool musicPlaying = false;
    std::string currentMusic;  // the name of its resource; on the phone always none
    std::string menuTrackAddress;
};
