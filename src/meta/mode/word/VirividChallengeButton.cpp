/*
 * Puts the button of the daily challenge on the left edge of the map and opens the challenge's
 * window on a press. isOffered() decides whether the player gets it.
 */
#include "meta/mode/word/VirividChallengeButton.h"

#include "base/config/ABTestController.h"
#include "base/player/UserDataController.h"
#include "meta/mode/word/VirividChallengeUtil.h"
#include "meta/mode/word/VirividChallengeView.h"
#include "meta/mode/word/WordDayController.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

bool VirividChallengeButton::isOffered() {
    constexpr int FIRST_LEVEL = 23;
    const auto& day = WordDayController::getInstance().model;
    // `day` may be empty, so it is tested before it is read. Level 23 is enough, 22 is not, and
    // the test group is asked for only when all else holds.
    return day && !day->received && UserDataController::getInstance().model.maxLevel >= FIRST_LEVEL &&
           ABTestController::getInstance().getTestGroup("NewDailyChallengeTest") == "B";
}

void VirividChallengeButton::build() {
    show("mcDailyChallengeButton", {this, [] { make<VirividChallengeView>(); }});
    content->text("$text").setMarkup(Text::upper(VirividChallengeUtil::getTitle()));
    addToLeftEdge(map);
}
