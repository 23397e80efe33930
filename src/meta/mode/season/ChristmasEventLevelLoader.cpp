/*
 * Turns a level number into a download order and, once that is done, swaps the event's window for
 * the game screen. One download runs at a time, guarded by isLoading, which onLoaded lowers
 * whatever the outcome.
 */
#include "meta/mode/season/ChristmasEventLevelLoader.h"

#include "engine/resource/Resource.h"
#include "engine/util/NumberUtil.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/mode/LevelDownload.h"
#include "meta/mode/ModeUtil.h"
#include "meta/mode/season/ChristmasEventController.h"
#include "runtime/core/Text.h"

namespace {

constexpr int LEVELS_A_CHAPTER = 10;  // each has a background of its own, and the owl at its end

}

void ChristmasEventLevelLoader::startLevel(int number) {
    if (std::exchange(isLoading, true)) return;
    currentLevelNumber = number;
    levelResource = Text::join("Valentines_", NumberUtil::getTextByNumber(number, 100));
    // Level 12 becomes "Valentines_012" with the number 812 and the second background.
    LevelDownload::Order order{.id = levelResource,
                               .number = ChristmasEventController::LEVEL_OFFSET + number,
                               .file = "events/" + levelResource,
                               .movies = {},
                               .background = getBackground(number)};
    // Only levels 10 and 20 need the extra movie.
    if (number % LEVELS_A_CHAPTER == 0) order.movies.emplace_back(Resource::OWLS);
    make<LevelDownload>(order, CallbackWith<bool>{this, &ChristmasEventLevelLoader::onLoaded});
}

std::string ChristmasEventLevelLoader::getBackground(int number) {
    return Text::join(Resource::GAME, "Valentine", number <= LEVELS_A_CHAPTER ? 1 : 2);
}

void ChristmasEventLevelLoader::onLoaded(bool isReady) {
    isLoading = false;
    auto& event = ChristmasEventController::getInstance();
    if (!event.view) return;  // its time has run out meanwhile
    if (!isReady) return ConnectionCheckerController::getInstance().showView(true);
    // The window goes without sliding, as part of the change of screens.
    ModeUtil::showGameScreen({&event, [&event] { event.hide(false); }});
}
