/*
 * Turns something the player has done into a post for the social network. A public method fills
 * the bracketed placeholders of a localized text, and one helper adds the picture and the link
 * before handing the post on. Passing a level or a friend's points is also reported as an app
 * event after the post; a thank-you and the plain invitation are not.
 */
#include "meta/social/share/ShareController.h"

#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "engine/util/StringUtil.h"
#include "meta/social/friend/FacebookData.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "runtime/core/Text.h"

namespace {

FacebookRequestController& network() { return FacebookRequestController::getInstance(); }

// The query is appended as it stands, so a caller brings its own question mark. The picture is a
// bare file name, which is looked up under img/shares/ among the assets.
void post(const std::string& title, const std::string& text, std::string_view picture, const std::string& query = "") {
    network().share(title, text, Settings::socialAppAddress + query,
                    GameRequestController::assets().url(Text::join("img/shares/", picture)));
}

}

void ShareController::shareLevelPass(int level) {
    // Two levels go into the text: the one passed, and the player's highest, read from the user
    // data at this moment.
    const auto text = StringUtil::fill(
        LanguageData::localize(LanguageKey::AUTO_SHARE_LEVEL_PASS_DESCRIPTION),
        {{"[levelNumber]", Text::of(level)}, {"[myLevelNumber]", Text::of(UserDataController::getInstance().model.maxLevel)}});
    post(LanguageData::localize(LanguageKey::AUTO_SHARE_LEVEL_PASS), text, "share_pass_friend_level.jpg");
    network().sendAppEvent(FacebookData::SHARE, "level_pass");
}

void ShareController::sharePointsPass(const std::string& friendName, int level, int points, int friendPoints) {
    const auto title = StringUtil::fill(LanguageData::localize(LanguageKey::AUTO_SHARE_POINTS_PASS_RMW),
                                        {{"[levelNumber]", Text::of(level)}, {"[otherPlayerName]", friendName}});
    const auto text = StringUtil::fill(
        LanguageData::localize(LanguageKey::AUTO_SHARE_POINTS_PASS_DESCRIPTION),
        {{"[myPoints]", Text::of(points)}, {"[levelNumber]", Text::of(level)}, {"[friendPoints]", Text::of(friendPoints)}});
    // The only post whose link carries a level: for level 37 the address ends in "?stage_id=37".
    post(title, text, "share_pass_friend.jpg", Text::join("?stage_id=", level));
    network().sendAppEvent(FacebookData::SHARE, "points_pass");
}

void ShareController::shareThankYouUnlock(const std::string& friendName, int level) {
    const auto text = StringUtil::fill(LanguageData::localize(LanguageKey::AUTO_SHARE_THANK_YOU_UNLOCK_DESCRIPTION),
                                       {{"[levelNumber]", Text::of(level)}, {"[friendName]", friendName}});
    post(LanguageData::localize(LanguageKey::AUTO_SHARE_THANK_YOU_UNLOCK), text, "share_help_unlock.jpg");
}

void ShareController::askForShare() { post("", "", "ask_for_share.jpg"); }
