#include "app/MobileApplication.h"

#include "app/MobileActionController.h"
#include "base/analytics/MixpanelController.h"
#include "base/player/UserDataController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/LoopManager.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/MobileButtonEvent.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/sound/SoundController.h"
#include "engine/sound/SoundManager.h"
#include "engine/window/BackKey.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelQuitView.h"
#include "game/power/PowersController.h"
#include "game/tutorial/TutorialController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/mode/daily/DailyChallengeController.h"
#include "meta/notification/NotificationUtil.h"
#include "meta/notification/NotificationsController.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/store/transaction/TransactionData.h"
#include "runtime/device/Device.h"
#include "runtime/net/Http.h"
#include "runtime/time/Steps.h"

namespace {

constexpr double IDLE_LIMIT = 30 * 60 * 1000;  // milliseconds in the background
constexpr double SECONDS_TO_EXIT = 2;
constexpr double BACKGROUND_FPS = 4;  // nothing is drawn, but replies are still heard

std::string screen() { return ScreenManager::getInstance().getCurrentScreenId(); }

// A window of the store or of the social network lies over the game, and its player is still there.
bool isHeld() { return TransactionData::purchasing || SocialNetworkController::facebookRequest; }

bool mayQuitLevel() {
    const auto& levels = LevelController::getInstance();
    return levels.view && !LevelQuitView::isOpen && !TutorialController::getInstance().level && !levels.isLevelEnded;
}

}

void MobileApplication::build() {
    Device::framesPerSecond = Settings::FPS;
    Device::keepsAwake = true;
    Device::onDeactivate.add({this, &MobileApplication::onDeactivate});
    Device::onExiting.add({this, &MobileApplication::onDeactivate});
    Device::onActivate.add({this, &MobileApplication::onActivate});
    Steps::onDateJump.add({this, &MobileApplication::onDateJump});
    Device::onBackKey.add({this, &MobileApplication::onBackKey});
    Device::onLink.add({this, &MobileApplication::onLink});
}

void MobileApplication::onDeactivate() {
    SoundManager::getInstance().setMusicOn(false);
    Mixer::setMuted(true);  // an effect that loops would go on for as long as the game stands still
    Steps::displayStopped = Steps::inBackground = true;
    Device::framesPerSecond = BACKGROUND_FPS;
    rest();
}

// A purchase or a request holds the game awake. Its answer may come when the player has left from there.
void MobileApplication::rest() {
    if (Steps::paused) return;
    if (isHeld()) {
        nextRest.cancel();  // another window may have come over the first
        nextRest = timeout(1000, {this, &MobileApplication::rest});
        return;
    }
    Device::keepsAwake = false;
    if (screen().empty() && !SocialNetworkController::getInstance().connecting) {
        delayedCall(SECONDS_TO_EXIT, {this, Device::exit});
        return;
    }
    idleExit.cancel();
    idleExit = timeout(IDLE_LIMIT, {this, &MobileApplication::onIdle});
    NotificationUtil::create();
    LoopManager::getInstance().stop();
    SoundController::getInstance().stopMusic();
    Steps::paused = !screen().empty();
}

// A level that was left in the middle waits for as long as it takes.
void MobileApplication::onIdle() {
    if (screen() != Screen::GAME) Device::exit();
}

void MobileApplication::onActivate() {
    nextRest.cancel();
    SoundController::getInstance().readSwitches();
    Mixer::setMuted(false);
    Steps::displayStopped = Steps::inBackground = false;
    Device::framesPerSecond = Settings::FPS;
    // One that opened while the player was away finds the game stopped.
    if ((isHeld() && !Steps::paused) || screen().empty()) return;

    idleExit.cancel();
    LoopManager::getInstance().start();
    Device::keepsAwake = true;
    Steps::paused = false;
    delayedCall(1, {this, &MobileApplication::playMusic});
    updateHearts();
    NotificationsController::getInstance().cancelAllNotifications();
    MixpanelController::getInstance().initSession();
}

// Also when it is switched off: then it is silent, until it is switched on again.
void MobileApplication::playMusic() {
    auto& sound = SoundController::getInstance();
    if (screen() == Screen::MAP || DailyChallengeController::getInstance().view) return sound.playMainmenu();
    if (screen() == Screen::GAME && !LevelController::getInstance().isLevelEnded)
        sound.playGame(UserDataController::getInstance().model.maxLevel);
}

// Lives have come back meanwhile.
void MobileApplication::updateHearts() {
    auto& player = UserDataController::getInstance();
    if (!player.isLoaded) return;
    if (const int back = player.recharge(); back > 0)
        EventBroadcaster::broadcastEvent(UserInterfaceEvent(UserInterfaceEvent::UPDATE_VALUE, UserInterfaceType::HEART, back));
}

void MobileApplication::onDateJump() {
    if (screen().empty()) return;
    updateHearts();
    // The countdown to the next life has to follow, also when no whole life has come back.
    EventBroadcaster::broadcastEvent(UserInterfaceEvent(UserInterfaceEvent::UPDATE_VALUE, UserInterfaceType::HEART, 0));
}

void MobileApplication::onBackKey() {
    if (Steps::inBackground) return;  // the key is for the phone's own window, which lies above
    const bool isAnswered = BackKey::isBound() || PowersController::getInstance().cancelPowers();
    if (!isAnswered && screen() == Screen::MAP && MobileMapScreen::isEnable) make<LevelQuitView>(false);
    if (!isAnswered && screen() == Screen::GAME && mayQuitLevel()) make<LevelQuitView>(true);
    // An open window closes. The one above doesn't listen yet.
    EventBroadcaster::broadcastEvent(MobileButtonEvent(MobileButtonEvent::BACK));
}

// "runemeadow://redeem?id=SPRING"
void MobileApplication::onLink(const std::string& link) {
    const auto start = link.find("//");
    if (start == link.npos) return;
    const auto action = link.substr(start + 2, link.find('?', start) - start - 2);
    MobileActionController::getInstance().create(action, Http::queryOf(link));
}
