/*
 * Links the rewarded video to the continue offer. The use is stored under a key made from the
 * date, and canUseRewardedContinue looks for that same key before another video is allowed.
 */
#include "game/level/result/LevelResultContinueUtil.h"

#include "base/language/LanguageData.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/level/result/LevelResultContinueData.h"
#include "game/level/result/LevelResultContinueView.h"
#include "game/level/result/LevelResultController.h"
#include "runtime/core/Text.h"
#include "runtime/time/LocalTime.h"

// Of this weekday in this month.
static std::string getDayKey() {
    const auto today = LocalTime::now();
    return Text::join(today.year, today.month, today.weekday);
}

void LevelResultContinueUtil::maskAsUsed() {
    SharedObjectPersist::getInstance().setData(getDayKey(), "true");
    if (const auto& offer = LevelResultController::getInstance().continueView) {
        offer->freeContinue();
    } else {
        // No offer is open to take the reward, so it is kept for the next price that getCostValue
        // works out.
        LevelResultContinueData::setWatchedVideo();
    }
}

// Compares with the very text that maskAsUsed writes; a key without an entry means that it is
// still free to use.
bool LevelResultContinueUtil::canUseRewardedContinue() { return SharedObjectPersist::getInstance().getData(getDayKey()) != Value("true"); }

std::string LevelResultContinueUtil::getPlays() {
    const auto words = Text::split(LanguageData::localize(LanguageKey::X_PLAYS), " ");
    // Takes the second word, "plays" from "[number] plays". A translation without a space gives an
    // empty text.
    return words.size() > 1 ? words[1] : "";
}
