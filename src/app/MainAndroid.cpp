/*
 * Starts the game as a chain of short steps, in which each step asks for its successor through a
 * delayed call, a direct call or a callback given to a loader. Two limits keep a slow server from
 * holding the chain up: serverLimit spans switches and configuration, and the login gets a
 * patience of its own. The order matters: the stage is measured before scales are taken from it,
 * the saved store is opened before the language is read, and the player is known before the first
 * screen is chosen. Once the game runs, signInAgain() repeats on its own timer.
 */
#include "app/MainAndroid.h"

#include "app/MCFiles.h"
#include "app/MobileApplication.h"
#include "app/PlayerLogin.h"
#include "base/analytics/AppsFlyerController.h"
#include "base/analytics/GameAnalyticsController.h"
#include "base/analytics/MixpanelController.h"
#include "base/config/ConfigController.h"
#include "base/config/Configuration.h"
#include "base/config/FeatureController.h"
#include "base/config/GameUtil.h"
#include "base/config/LevelData.h"
#include "base/config/NocacheUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/language/LanguageController.h"
#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "base/net/MobileRequestController.h"
#include "base/net/SyncController.h"
#include "base/player/Ledger.h"
#include "base/player/UserDataController.h"
#include "engine/LoopManager.h"
#include "engine/device/DeviceDisplayController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/device/DeviceUtil.h"
#include "engine/device/ErrorController.h"
#include "engine/device/MobileUtil.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/PreloaderEvent.h"
#include "engine/event/ScreenEvent.h"
#include "engine/log/FirebugLog.h"
#include "engine/log/ScreenDebugView.h"
#include "engine/picture/BitmapDataUtil.h"
#include "engine/picture/PoolController.h"
#include "engine/resource/Resource.h"
#include "engine/screen/MainScreenController.h"
#include "engine/screen/Screen.h"
#include "engine/sound/SoundController.h"
#include "engine/storage/SharedObjectIDUtil.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "engine/util/StageUtil.h"
#include "engine/window/GpuRoot.h"
#include "game/booster/BoosterController.h"
#include "game/level/board/LevelMaker.h"
#include "game/level/board/LevelScaleUtil.h"
#include "game/level/flow/GameController.h"
#include "game/level/flow/GameScreen.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelUtil.h"
#include "game/word/LanguageUtil.h"
#include "game/word/MobileWordsController.h"
#include "game/word/WordsController.h"
#include "meta/account/LocalData.h"
#include "meta/account/SavedDataUpdate.h"
#include "meta/account/UserDataLoaderHelper.h"
#include "meta/loading/DataLoaderView.h"
#include "meta/loading/DataLoderController.h"
#include "meta/map/AssetController.h"
#include "meta/map/MapController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/MobileSections.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionManager.h"
#include "meta/notification/NotificationsController.h"
#include "meta/quest/QuestController.h"
#include "meta/reward/RewardsController.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/GiftController.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/social/invite/InviteController.h"
#include "meta/social/ranking/RankingController.h"
#include "meta/store/amazon/AmazonMarketController.h"
#include "meta/store/transaction/AndroidMarketController.h"
#include "meta/store/transaction/GooglePlayController.h"
#include "meta/store/transaction/TransactionController.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/display/Stage.h"
#include "runtime/display/Worker.h"
#include "runtime/time/Calls.h"

namespace {

// Seconds that the player waits for the server: for its switches and configuration together, and then for the login. Its answers are
// still heard later.
constexpr double SETTINGS_PATIENCE = 2, LOGIN_PATIENCE = 3;
constexpr double NEXT_SIGN_IN = 60;  // seconds, while the server is away or lacks changes of somebody's account

Container& classic() { return *Stage::get().classic; }

bool isOnline() { return DeviceNetController::getInstance().hasInternet(); }

// The first of the player's languages that the game speaks, or English.
std::string bestLanguage() {
    std::string spoken;
    for (const auto& language : Device::languages) spoken += " " + language;
    trace("supported langs:", spoken);
    const auto& known = LanguageData::SUPPORTED_LANGUAGES;
    for (const auto& language : Device::languages) {
        // Two letters decide, so "de-AT" is looked up as "de"; a shorter entry is taken whole.
        const auto code = language.substr(0, 2);
        trace("TRYING LANGUAGE: ", code);
        if (std::find(known.begin(), known.end(), code) == known.end()) continue;
        trace("BEST LANGUAGE: ", code);
        return code;
    }
    return "en";
}

// A new game keeps the one that it was asked for; else it follows the phone's until the player chooses.
void chooseLanguage() {
    auto& store = SharedObjectPersist::getInstance();
    // Both have to be missing: a saved level without a saved language belongs to a game that was
    // played before, and that one goes on following the phone.
    const bool isNew = store.getData("language").isNull() && store.getData(States::USER_DATA_MAX_LEVEL).isNull();
    if (isNew && !Settings::language.empty()) store.setData("language", bestLanguage());
    // The fallback is not stored here, so the phone is asked again at the next start. As an
    // argument it is worked out even when a language is saved.
    LanguageController::setLanguage(store.getData("language").toText(bestLanguage()));
}

// Tall screens have more room beside the board than their width tells.
void measureInterface() {
    const double width = StageUtil::STAGE_WIDTH, height = StageUtil::STAGE_HEIGHT, widest = 1.2;
    // A stage of 3:4 or wider gets 1. One of 600 by 920 gets 0.75 / 0.652 = 1.15, and 720 by 1280
    // would get 1.33 but is held at 1.2.
    const double room = std::clamp(0.75 / (width / height), 1.0, widest);
    // Comparing doubles for equality works here because clamp returns the bound itself. It is
    // reached once the width is 0.625 of the height or less.
    LevelScaleUtil::isWide = room == widest;
    // For 720 by 1280 this is 720 / 480 * 1.2 = 1.8.
    LevelMaker::UI_SCALE_PCT = width / 480 * room;
}

void measureBoard() {
    constexpr double TILES_ACROSS = 7.5;
    LevelScaleUtil::init(TILES_ACROSS);
    // The grid is scaled in place, so this may run only once per start: a second run would scale
    // the scaled value. The fraction is dropped, so that a grid of 60 at a scale of 1.33 would
    // become 79.
    LevelData::SCALE_GRID = int(LevelData::SCALE_GRID * LevelMaker::SCALE_PCT);
    trace("[GAME] piece scale: ", LevelMaker::SCALE_PCT);
}

// Pictures are as dense as the screen, and never so small that the stage would show it.
void measurePictures() {
    ScreenDebugView::addText("[MAIN] Set scaling");
    // 480 dpi gives 2.4; at 240 dpi and below it stays at 1.2.
    const double dense = std::max(DeviceDisplayController::dpi * 1.2 / 240, 1.2);
    // The width wins on large screens of low density: 1520 pixels at 240 dpi need 2.0, not 1.2.
    BitmapDataUtil::SCALE = std::max(dense, StageUtil::STAGE_WIDTH / 760.0);
    ScreenDebugView::addText("[MAIN] Loading bitmap data");
    BitmapDataUtil::init();
}

// While it is still to be found out who plays. Most often that is whoever played last, and the map is read by then.
void readPictures() {
    measurePictures();
    MCFiles::init();
    // Taken from the device, as the login has not run yet. If another account turns up,
    // initializeGame() reads ahead again for that one.
    const int level = States::getData(States::USER_DATA_MAX_LEVEL).toInt();
    if (level > 1) SectionManager::getInstance().readAhead(level);
}

// The services that count players and what they do.
void introducePlayer() {
    auto& analytics = MixpanelController::getInstance();
    // Asked once, before the calls below, so that both uses get the same answer whatever those
    // calls store.
    const bool isNew = States::getData(States::USER_DEVICE_ID).isNull();
    // A guest is counted but not identified: the flag is set only by a login that the server has
    // accepted.
    if (!isNew && RankingGlobal::hasFacebookData) {
        analytics.identify(UserDataController::getInstance().model.id);
        const auto& friends = FriendsController::getInstance().model;
        analytics.setUserProperties(friends ? friends->playing : 0);
    }
    analytics.registerGame();
    if (isNew) analytics.install();
    AppsFlyerController::getInstance().init(Settings::attributionKey);
    analytics.registerDefaultData();
    analytics.initSession();
}

// The levels of the section where the player is.
void readSection() { SectionController::getInstance().getSection(Value(MapController::getInstance().model.currentSectionID).toInt(1)); }

}

bool MainAndroid::isIphoneX() { return DeviceDisplayController::isIphoneX(); }

void MainAndroid::build() {
    trace("CURRENT VERSION: ", MobileUtil::getAppVersion());
    FirebugLog::enabled = false;
    GooglePlayController::getInstance().init();
    ErrorController::getInstance().init(std::string(Configuration::platform()));
    make<MobileApplication>();
    DeviceDisplayController::init();
    logo = make<PondwickLogoView>(classic());
    // The stage is measured only in the next step, so nothing above may depend on its size.
    delayedCall(Settings::TIME_STEP, {this, &MainAndroid::initFiles});
}

void MainAndroid::initFiles() {
    StageUtil::init(Stage::get());
    // Reads the stage's width and height, and so has to follow StageUtil::init(). It also sets
    // isWide before measureBoard() initialises the scales.
    measureInterface();
    measureBoard();
    SharedObjectPersist::getInstance().init(SharedObjectIDUtil::getID(true));
    DeviceNetController::getInstance().init();
    // Reads and writes the store that was opened above, and settles the language that
    // initGameData() hands to the words.
    chooseLanguage();
    NocacheUtil::init({}, {});
    delayedCall(Settings::TIME_STEP, {this, &MainAndroid::initGameData});
}

void MainAndroid::initGameData() {
    PoolController::getInstance().init();
    SocialNetworkController::getInstance().init();
    MobileWordsController::getInstance().init(LanguageData::LANGUAGE);
    // Set before either request and cancelled in onConfigLoaded(), so that the two share one limit
    // of 2 * 1000 milliseconds. Unlike delayedCall(), timeout() doesn't count in seconds.
    serverLimit = timeout(SETTINGS_PATIENCE * 1000, {this, &MainAndroid::onServerSilent});
    if (!isOnline()) return onFeaturesLoaded();
    FeatureController::getInstance().init(database, {this, &MainAndroid::onFeaturesLoaded});
}

// Starts no step itself. It may fire while either the switches or the configuration are awaited,
// so both controllers are told to stop waiting. The flag then takes the patience from the login as
// well.
void MainAndroid::onServerSilent() {
    trace("[MAIN] going on without the server");
    isServerSilent = true;
    FeatureController::getInstance().stopWaiting();
    ConfigController::getInstance().stopWaiting();
}

void MainAndroid::onFeaturesLoaded() {
    NocacheUtil::setDailyCache();
    SyncController::getInstance().init(database);
    SavedDataUpdate::run();
    MobileSections::init();
    LoopManager::getInstance().start();
    RankingGlobal::hasRanking = true;
    // Stays false until PlayerLogin has a good reply. Guests and signInAgain() are told apart by
    // it.
    RankingGlobal::hasFacebookData = false;
    GiftController::getInstance().init();
    InviteController::getInstance().init();
    SoundController::getInstance().init(NocacheUtil::getCacheUrl(Configuration::assets().sound(Resource::SOUND_MAINMENU)));
    SoundController::getInstance().readSwitches();
    // Added before init(), so that levels announced while the configuration loads are not missed.
    ConfigController::getInstance().onMoreLevels.add({this, &UserDataLoaderHelper::loadMoreLevels});
    ConfigController::getInstance().init({this, &MainAndroid::onConfigLoaded});
}

void MainAndroid::onConfigLoaded() {
    serverLimit.cancel();
    ScreenDebugView::addText("[MAIN] init display");
    LanguageUtil::init();
    WordsController::getInstance().loadList();
    preloader = make<PreloaderView>(classic());
    Stage::get().gpu->addChild(make<GpuRoot>());
    ScreenDebugView::addText(Text::join("[MAIN] stage ", StageUtil::STAGE_WIDTH, "x", StageUtil::STAGE_HEIGHT));
    delayedCall(Settings::TIME_STEP, {this, &MainAndroid::onRootReady});
}

void MainAndroid::onRootReady() {
    preloader->updateBar();
    initPlatform();
    readPictures();
    delayedCall(0.1, {this, &MainAndroid::checkPlayer});
}

void MainAndroid::initPlatform() {
    ScreenDebugView::addText("[MAIN] init platform");
    GameUtil::platform = "ANDROID";
    NotificationsController::getInstance().init();
    MobileRequestController::getInstance().init();
    if (DeviceUtil::isAmazon) {
        AmazonMarketController::getInstance().create();
    } else {
        AndroidMarketController::getInstance().create();
    }
    GameAnalyticsController::getInstance().init();
}

void MainAndroid::checkPlayer() {
    // The callback keeps its own reference to the logo, which therefore lives until the worker is
    // done.
    Worker::whenDone([logo = logo] { logo->destroy(); });  // from above the loading screen, which is whole by then
    if (isOnline()) {
        // initializeGame() is called when the account is there, or earlier with the data on the
        // device. The patience counts only from the moment the social network has answered;
        // connecting to it has a separate limit. With 0 the player goes on almost at once and the
        // login continues behind the game.
        make<PlayerLogin>(Callback(this, &MainAndroid::initializeGame), CallbackWith<double>(preloader, &PreloaderView::updateBar),
                          isServerSilent ? 0 : LOGIN_PATIENCE);
    } else {
        // Without a login nobody else loads the data on the device, which initializeGame() relies
        // on.
        LocalData::init();
        delayedCall(0.1, {this, &MainAndroid::initializeGame});
    }
}

// A login that takes long comes here again, when the guest is already playing.
void MainAndroid::initializeGame() {
    if (std::exchange(gameInitialized, true)) return;
    ScreenDebugView::addText("[MAIN] init game");
    DataLoderController::getInstance().init(classic(), make<DataLoaderView>());
    Ledger::payLeftovers();
    RewardsController::getInstance().init();
    TransactionController::getInstance().init();
    BoosterController::getInstance().init();
    QuestController::getInstance().init();
    // Both ways into signInAgain() open only here, because until now the login at the start does
    // the same work.
    DeviceNetController::getInstance().onReconnect.add({this, &MainAndroid::signInAgain});
    nextSignIn = delayedCall(NEXT_SIGN_IN, {this, &MainAndroid::signInAgain});
    introducePlayer();
    const auto& player = UserDataController::getInstance().model;
    if (player.maxLevel > 1) {
        // The player may be another than the one whose saved level readPictures() went by.
        SectionManager::getInstance().readAhead(player.prevLevel);
    } else {
        GameController::getInstance().loadPictures();  // the first screen is a level
    }
    preloader->updateBar();
    loadSection();
}

// What an account has played goes out only in its session. The server may have been away at the start, or have forgotten the session since.
// Nobody is asked to sign in for that.
void MainAndroid::signInAgain() {
    // A reconnect can come while the timer still runs. Without the cancel each one would add a
    // further chain of calls. The next call is set before the checks, so the attempts go on
    // whichever way this one ends.
    nextSignIn.cancel();
    nextSignIn = delayedCall(NEXT_SIGN_IN, {this, &MainAndroid::signInAgain});
    const auto& network = SocialNetworkController::getInstance();
    const bool isSigningIn = LocalData::loadingFacebook || FacebookConnectUtil::isConnecting();
    if (Ledger::getAccount().empty() || isSigningIn || !network.isConnected()) return;
    auto& queue = SyncController::getInstance();
    if (!RankingGlobal::hasFacebookData) {
        // Nothing is left to start or to show progress for, hence the empty callbacks.
        // LocalData::loadingFacebook keeps a second login from starting beside one that is still
        // connecting.
        make<PlayerLogin>(Callback(), CallbackWith<double>());
    } else if (queue.isStuck()) {
        // The account is already loaded, so only the token is sent again, and the waiting changes
        // follow once it is accepted. After a failure the next attempt comes with the timer.
        GameRequestController::getInstance().saveToken(network.getFacebookToken().toText(), {&queue, &SyncController::flushData}, {});
    }
}

void MainAndroid::loadSection() {
    AssetController::getInstance().loadDefaultAssets();
    preloader->updateBar();
    ScreenDebugView::addText("[MAIN] load sections");
    LevelUtil::adjust();
    readSection();
    preloader->updateBar();
    delayedCall(Settings::TIME_STEP, {this, &MainAndroid::initScreen});
}

void MainAndroid::initScreen() {
    // Registered before any screen is shown, so that the end of the loading screen can't go
    // unheard.
    EventBroadcaster::addEventListener(PreloaderEvent::DESTROY, this, &MainAndroid::onReady);
    auto& screens = MainScreenController::getInstance();
    screens.init(classic());
    screens.addScreen(std::make_shared<MobileMapScreen>(), MapController::getInstance());
    screens.addScreen(std::make_shared<GameScreen>(), GameController::getInstance());
    UserInterfaceController::getInstance().init();
    delayedCall(Settings::TIME_STEP, {this, &MainAndroid::showFirstScreen});
}

void MainAndroid::showFirstScreen() {
    const bool isNewPlayer = UserDataController::getInstance().model.maxLevel == 1;
    if (isNewPlayer) {
        auto& levels = LevelController::getInstance();
        // The level is loaded before the change of screen is broadcast below, and currentLevelID
        // is read only after that.
        levels.loadLevel(levels.model.getIDByNumber(1));
        RankingController::getInstance().loadRankingByLevelID(levels.currentLevelID);  // no window does, before this level
        AppsFlyerController::getInstance().trackEvent(AppsFlyerEventData::LEVEL_001_START, "", true);
    }
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, isNewPlayer ? Screen::GAME : Screen::MAP));
}

void MainAndroid::onReady() {
    // Heard once: a later event of this kind must not report the start again.
    EventBroadcaster::removeEventListener(PreloaderEvent::DESTROY, this, &MainAndroid::onReady);
    Worker::whenDone([] { trace("[MAIN] ready"); });  // when the loading screen has gone
}
