/*
 * Decides which music and effects may start, and leaves the playing to the SoundManager. One flag,
 * `musicPlaying`, lets a track start only after the previous one was stopped. The menu's track may
 * need a load first; its completion leads back into playMainmenu(), which then finds it.
 */
#include "engine/sound/SoundController.h"

#include "engine/device/DeviceUtil.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceLoader.h"
#include "engine/resource/ResourceManager.h"
#include "engine/sound/SoundManager.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/util/StringUtil.h"
#include "runtime/time/Steps.h"

SoundController& SoundController::getInstance() { return single<SoundController>(); }

void SoundController::init(std::string menuAddress) {
    menuTrackAddress = std::move(menuAddress);
    SoundManager::getInstance().init();
}

void SoundController::readSwitches() {
    const auto isOn = [](std::string_view key) {
        // A switch that was never saved counts as on.
        return StringUtil::stringToBoolean(SharedObjectPersist::getInstance().getData(key).toText("true"));
    };
    SoundManager::getInstance().setMusicOn(isOn("isMusicOn"));
    SoundManager::getInstance().setSoundOn(isOn("isSoundOn"));
}

void SoundController::playSoundFX(const std::string& name, int volume, bool loop) {
    const auto [last, isFirst] = playedAt.try_emplace(name, Steps::now());
    // A new entry already holds the present time, so without `isFirst` an effect's very first
    // sound would be taken for a repeat.
    if (!isFirst && last->second == Steps::now()) return;
    last->second = Steps::now();
    SoundManager::getInstance().playSound(name, volume, loop);
}

void SoundController::playMainmenu() {
    if (musicPlaying) return;
    if (DeviceUtil::isTouch || ResourceManager::getInstance().exists(Resource::SOUND_MAINMENU)) return play("sMusicMenu");
    currentMusic = Resource::SOUND_MAINMENU;
    // Nothing plays yet and `musicPlaying` stays false, so the call on completion gets through.
    ResourceLoader::load(currentMusic, menuTrackAddress, {this, &SoundController::playCurrentMusic});
}

void SoundController::playCurrentMusic() {
    if (currentMusic == Resource::SOUND_MAINMENU) playMainmenu();
}

void SoundController::play(std::string_view track) {
    if (musicPlaying) return;
    musicPlaying = true;
    SoundManager::getInstance().playMusic(track);
}

void SoundController::stopMusic() {
    musicPlaying = false;
    // Makes a load that is still under way end in silence, since playCurrentMusic() compares this
    // name.
    currentMusic.clear();
    SoundManager::getInstance().stopMusic();
}
