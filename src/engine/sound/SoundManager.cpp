/*
 * Passes music and effects to the Mixer, turning volumes up to 100 into its range up to 1. The
 * music's volume is also the value that a fade moves, through get() and set().
 */
#include "engine/sound/SoundManager.h"

SoundManager& SoundManager::getInstance() { return single<SoundManager>(); }

void SoundManager::init(int musicVolume, int newEffectsVolume) {
    if (initialised) return;
    initialised = playing = true;
    fullMusicVolume = musicVolume;
    effectsVolume = newEffectsVolume;
    setMusicOn(true);
    setSoundOn(true);
}

void SoundManager::setMusicOn(bool on) {
    musicOn = on;
    set(Prop::value, on ? fullMusicVolume : 0);
}

void SoundManager::setSoundOn(bool on) {
    soundOn = on;
    if (on) return;
    // Stops the newest effect and the looping one; others that have started run out.
    Mixer::stopEffect(latest);
    pauseSoundFX();
}

void SoundManager::playSound(std::string_view sound, int volume, bool loop) {
    if (!soundOn) return;
    // A volume of 50 becomes 0.5, and -1 takes the common volume.
    latest = Mixer::playEffect(sound, (volume == -1 ? effectsVolume : volume) / 100.0, loop);
    if (loop) looping = latest;
}

void SoundManager::pauseSoundFX() { Mixer::stopEffect(looping); }

void SoundManager::playMusic(std::string_view sound) {
    track = sound;
    startMusic(0);
}

void SoundManager::startMusic(double position) {
    // A fade still running would pull the new music down and stop it at its end.
    stopTweens(*this);
    playing = true;
    heard = musicOn ? fullMusicVolume : 0;
    if (!track.empty()) Mixer::playMusic(track, heard / 100, position);
}

void SoundManager::stopMusic(bool fade) {
    playing = false;
    if (!fade) return Mixer::stopMusic();
    tween(refTo(this), 1).to(Prop::value, 0).ease(Ease::linear).then({this, [] { Mixer::stopMusic(); }});
}

void SoundManager::pauseSound() {
    // The position is read before the music stops, for unpauseSound() to start from.
    pausePoint = Mixer::musicPosition();
    stopMusic();
}

void SoundManager::unpauseSound() {
    if (!playing) startMusic(pausePoint);
}

void SoundManager::set(Prop, double volume) {
    // Kept because the tween and get() read the volume from here.
    heard = volume;
    Mixer::setMusicVolume(volume / 100);
}
