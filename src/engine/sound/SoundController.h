#pragma once
#include <map>
#include <string>

#include "runtime/core/Owner.h"

// What the game sounds like: music by screen and level, effects by name.
class SoundController : public Owner {
public:
    static SoundController& getInstance();

    void init();

    // Music and effects are on, unless the player has switched them off.
    void readSwitches();

    // The same effect sounds once a frame, however many ask for it. One that loops ends with SoundManager::pauseSoundFX.
    void playSoundFX(const std::string& name, int volume = 100, bool loop = false);

    // Both do nothing while any music plays: stop it first.
    void playMainmenu() { play("sMusicMenu"); }
    void playGame(int level) { play(level % 10 == 0 ? "sMusicBoss" : "sMusicGame"); }
    void stopMusic();

    std::map<std::string, double> playedAt;  // milliseconds, of each effect the last time

private:
    void play(std::string_view track);

    bool musicPlaying = false;
};
