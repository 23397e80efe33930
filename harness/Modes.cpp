/*
 * Lists the side modes, each with a name, a fitting highest level and a function that opens it
 * through the mode's controller.
 */
#include "harness/Modes.h"

#include "harness/Events.h"
#include "harness/Finger.h"
#include "meta/map/MapController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/mode/daily/DailyChallengeController.h"
#include "meta/mode/endless/VirividChallengeController.h"
#include "meta/mode/word/VirividChallengeButton.h"
#include "meta/mode/word/WordDayController.h"
#include "runtime/value/Value.h"

namespace {

void openWordChallenge() {
    WordDayController::getInstance().init();
    // The button is put on the map's content first, so the press by name below has something to
    // find; the map's screen must therefore exist.
    make<VirividChallengeButton>(*MapController::getInstance().screen->content);
    press("mcDailyChallengeButton");
}

void openEndlessChallenge() {
    VirividChallengeController::getInstance().setData({});
    VirividChallengeController::getInstance().enter();
}

}

// Built at the first call; the reference stays good afterwards.
const std::vector<NamedMode>& allModes() {
    static const std::vector<NamedMode> modes = {
        {"daily", 29, [] { DailyChallengeController::getInstance().enter(); }},
        {"word", 29, openWordChallenge},
        {"endless", 29, openEndlessChallenge},
        Events::versusMode(),
        Events::seasonMode(),
        Events::chestMode(),
    };
    return modes;
}
