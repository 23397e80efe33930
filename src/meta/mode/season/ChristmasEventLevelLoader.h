#pragma once
#include <string>

#include "runtime/core/Owner.h"

// Takes the player from the window of the seasonal event into one of its levels.
class ChristmasEventLevelLoader : public Owner {
public:
    static ChristmasEventLevelLoader& getInstance() { return single<ChristmasEventLevelLoader>(); }

    int currentLevelNumber = 0;  // from 1; never read
    std::string levelResource;   // "Valentines_007": the name of its record, and its id

    // When the level can't be had, the player is told, and the window stays.
    void startLevel(int number);
    static std::string getBackground(int number);  // the name of its movie

private:
    void onLoaded(bool isReady);

    bool isLoading = false;
};
