#pragma once
#include "engine/loading/PondwickLogoView.h"
#include "engine/loading/PreloaderView.h"

// Starts the game: from the maker's logo to the map, or to the first level for a new player. No step holds the picture up; each ends by
// asking for the next one.
class MainAndroid : public Owner {
public:
    void build();

private:
    void initFiles();
    void initGameData();
    void onFeaturesLoaded();
    void onConfigLoaded();
    void startDisplay();
    void onRootReady();

    Ref<PondwickLogoView> logo;
    Ref<PreloaderView> preloader;
};
