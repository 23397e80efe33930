#pragma once
#include "engine/storage/DatabaseManager.h"
#include "meta/loading/PondwickLogoView.h"
#include "meta/loading/PreloaderView.h"
#include "runtime/time/Calls.h"

// Starts the game: from the maker's logo to the map, or to the first level for a new player. No step holds the picture up; each ends by
// asking for the next one.
class MainAndroid : public Owner {
public:
    void build();

    static bool isIphoneX();

private:
    void initFiles();
    void initGameData();
    void onServerSilent();
    void onFeaturesLoaded();
    void onConfigLoaded();
    void onRootReady();
    void initPlatform();
    void checkPlayer();
    void initializeGame();
    void signInAgain();
    void loadSection();
    void initScreen();
    void showFirstScreen();
    void onReady();

    DatabaseManager database;
    Ref<PondwickLogoView> logo;
    Ref<PreloaderView> preloader;
    TimedCall serverLimit, nextSignIn;
    bool isServerSilent = false;
    bool gameInitialized = false;
};
