#pragma once
#include <string>

#include "runtime/audio/Mixer.h"
#include "runtime/time/Tween.h"

// Plays one piece of music without end, and effects that are started and left to finish; each can be switched off. Volumes run to 100.
class SoundManager : public Tweenable {
public:
    static SoundManager& getInstance();

    void init(int musicVolume = 100, int effectsVolume = 100);  // the first call counts

    // Music that is off goes on silently, and is heard again from where it has got to.
    bool isMusicOn() const { return musicOn; }
    void setMusicOn(bool on);
    bool isSoundOn() const { return soundOn; }
    void setSoundOn(bool on);

    // Volume -1 is that of all effects. A looping one repeats until pauseSoundFX.
    void playSound(std::string_view sound, int volume = -1, bool loop = false);
    void pauseSoundFX();

    void playMusic(std::string_view sound);
    void stopMusic(bool fade = false);
    void pauseSound();
    void unpauseSound();

    // The volume at which the music is heard: it moves while it fades.
    double get(Prop) const override { return heard; }
    void set(Prop, double volume) override;

private:
    void startMusic(double position);

    bool initialised = false, musicOn = true, soundOn = true, playing = false;
    int fullMusicVolume = 100, effectsVolume = 100;
    double heard = 100;
    std::string track;
    double pausePoint = 0;  // milliseconds
    Mixer::Effect latest, looping;
};
