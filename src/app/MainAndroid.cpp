#include "app/MainAndroid.h"

#include "config/Settings.h"
#include "data/LevelData.h"
#include "data/SharedObjectIDUtil.h"
#include "data/SharedObjectPersist.h"
#include "data/SoundController.h"
#include "engine/LoopManager.h"
#include "engine/SoundManager.h"
#include "engine/device/DeviceDisplayController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/device/ErrorController.h"
#include "engine/device/MobileUtil.h"
#include "engine/picture/PoolController.h"
#include "engine/util/StageUtil.h"
#include "engine/util/StringUtil.h"
#include "engine/window/GpuRoot.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelScaleUtil.h"
#include "game/word/MobileWordsController.h"
#include "game/word/WordsController.h"
#include "language/LanguageData.h"
#include "language/LanguageUtil.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"

namespace {

Container& classic() { return *Stage::get().classic; }

// The first of the player's languages that the game speaks, or English.
std::string bestLanguage() {
    const auto& known = LanguageData::SUPPORTED_LANGUAGES;
    for (const auto& language : Device::languages) {
        const auto code = language.substr(0, 2);
        if (std::find(known.begin(), known.end(), code) != known.end()) return code;
    }
    return "en";
}

// Tall screens have more room beside the board than their width tells.
void measureInterface() {
    const double width = StageUtil::STAGE_WIDTH, height = StageUtil::STAGE_HEIGHT, widest = 1.2;
    const double room = std::clamp(0.75 / (width / height), 1.0, widest);
    LevelScaleUtil::isWide = room == widest;
    LevelMaker::UI_SCALE_PCT = width / 480 * room;
}

void measureBoard() {
    constexpr double TILES_ACROSS = 7.5;
    LevelScaleUtil::init(TILES_ACROSS);
    LevelData::SCALE_GRID = int(LevelData::SCALE_GRID * LevelMaker::SCALE_PCT);
}

bool isOn(std::string_view key) {
    const auto stored = SharedObjectPersist::getInstance().getData(key);
    return stored.isNull() || StringUtil::stringToBoolean(stored.toText());
}

}

void MainAndroid::build() {
    trace("CURRENT VERSION: ", MobileUtil::getAppVersion());
    ErrorController::getInstance().init("android");
    DeviceDisplayController::init();
    logo = make<PondwickLogoView>(classic());
    delayedCall(Settings::TIME_STEP, {this, &MainAndroid::initFiles});
}

void MainAndroid::initFiles() {
    StageUtil::init(Stage::get());
    measureInterface();
    measureBoard();
    SharedObjectPersist::getInstance().init(SharedObjectIDUtil::getID(true));
    DeviceNetController::getInstance().init();
    const auto chosen = SharedObjectPersist::getInstance().getData("language").toText();
    LanguageData::LANGUAGE = chosen.empty() ? bestLanguage() : chosen;
    delayedCall(Settings::TIME_STEP, {this, &MainAndroid::initGameData});
}

void MainAndroid::initGameData() {
    PoolController::getInstance().init();
    MobileWordsController::getInstance().init(LanguageData::LANGUAGE);
    onFeaturesLoaded();
}

void MainAndroid::onFeaturesLoaded() {
    LoopManager::getInstance().start();
    SoundController::getInstance().init();
    SoundManager::getInstance().setMusicOn(isOn("isMusicOn"));
    SoundManager::getInstance().setSoundOn(isOn("isSoundOn"));
    onConfigLoaded();
}

void MainAndroid::onConfigLoaded() {
    LanguageUtil::init();
    startDisplay();
}

void MainAndroid::startDisplay() {
    WordsController::getInstance().loadList();
    logo->destroy();
    preloader = make<PreloaderView>(classic());
    Stage::get().gpu->addChild(make<GpuRoot>());
    delayedCall(Settings::TIME_STEP, {this, &MainAndroid::onRootReady});
}

void MainAndroid::onRootReady() { preloader->updateBar(); }
