/*
 * A click runs flip(), which changes the music or sound flag in SoundManager, stores it, reports
 * it and redraws the clip. No on/off state is kept here: isOn() asks SoundManager anew, so what is
 * stored and drawn is what the manager holds after the change.
 */
#include "desktop/bar/UserInterfaceSoundObject.h"

#include "base/analytics/MixpanelController.h"
#include "base/net/GameRequestController.h"
#include "engine/sound/SoundController.h"
#include "engine/sound/SoundManager.h"
#include "engine/sound/SoundType.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/util/StringUtil.h"
#include "runtime/vector/Clip.h"

void UserInterfaceSoundObject::build() {
    // The constructor passes an empty callback, and createButton() hands onClick on to the button,
    // so this has to come first.
    onClick = {this, &UserInterfaceSoundObject::flip};
    createButton();
    refresh();
}

bool UserInterfaceSoundObject::isOn() const {
    return kind == SoundType::MUSIC ? SoundManager::getInstance().isMusicOn() : SoundManager::getInstance().isSoundOn();
}

void UserInterfaceSoundObject::flip() {
    auto& sounds = SoundManager::getInstance();
    const bool isMusic = kind == SoundType::MUSIC;
    isMusic ? sounds.setMusicOn(!isOn()) : sounds.setSoundOn(!isOn());
    if (isMusic && isOn()) SoundController::getInstance().playCurrentMusic();
    SharedObjectPersist::getInstance().setData(isMusic ? "isMusicOn" : "isSoundOn", StringUtil::booleanToString(isOn()));
    GameRequestController::getInstance().sendMusicSfxMetric(sounds.isMusicOn(), sounds.isSoundOn());
    refresh();
}

void UserInterfaceSoundObject::refresh() {
    MixpanelController::getInstance().updateSound(kind, isOn());
    content->goToAndStop(isOn() ? 1 : 2);
    content->child("$bg").alpha = isOn() ? 1 : 0.8;
}
