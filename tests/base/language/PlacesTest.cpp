/*
 * Writes the game's texts into the drawings they belong to, in each supported language, and checks
 * that they neither shrink nor lack a letter. PLACES lists drawings and texts; the test walks it
 * once per language, splits a row into its alternatives and hands each to written(), which turns
 * keys and placeholders into final words. The current language is shared state and has to be set
 * before written() looks anything up. A missing clip or text ends the test, while a text that does
 * not fit is reported and the walk goes on.
 */
#include <gtest/gtest.h>

#include "base/language/LanguageController.h"
#include "base/language/LanguageData.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

// A clip, perhaps its frame, and what the game writes into one of its texts.
struct Place {
    // The clip may carry a frame number behind a blank, as in "mcRatings 2". The text is a path,
    // so "$cancel.$text" is the $text inside $cancel. The words are alternatives divided by " | ",
    // which the test measures one at a time.
    std::string clip, text, words;
    // When false, line breaks in the translation are turned into blanks before the text is
    // measured. Rows that leave this out keep their breaks.
    bool keepsBreaks = true;
};
// A text has to have a row here to be measured. Keys stand in braces and are looked up in the
// language being tested. Words without braces, such as "188,888" or the four ways to say "plays
// left", are measured as they stand in every language. The same clip and text may come up in
// several rows, as with mcTutorialMobile, where the alternatives would make one very long line.
const Place PLACES[] = {
    // Loading
    {"mcPreloader", "$text", "{loading}..."},
    {"mcLoadingTips", "$text", "{loading}..."},
    {"mcLoadingScreen", "$text", "{loading}..."},
    {"mcConnectionError", "$title", "{failed_to_connect_rmw}"},
    {"mcConnectionError", "$description", "{check_connection_rmw}"},
    {"mcConnectionError", "$cancel.$text", "{to_continue}"},
    {"mcUpdateVersion", "$title", "{update_app_title}"},
    {"mcUpdateVersion", "$description", "{update_app_desc}"},
    {"mcUpdateVersion", "$play.$text", "{update_now}"},

    // Map, top bar, friends beneath the windows
    {"mcComingSoon", "$text_01", "{new_levels}"},
    {"mcComingSoon", "$text_02", "{coming_soon}"},
    {"mcLanguageButton", "$text", "{language}"},
    {"mcLanguageItem", "$text", "{language}"},
    {"mcRanking", "$title", "{ranking_title}"},
    {"mcRanking", "$loading", "{loading}..."},
    {"mcRankingItem", "$points", "188,888"},
    {"mcFacebookConnectButton", "$text", "{connect} | {request_friends_permission}"},

    // A level: before, during, after
    {"mcLevelDetail", "$level", "{stage} 2000"},
    {"mcLevelDetail", "$goalTitle", "{goal}"},
    {"mcLevelDetail", "$description",
     "{find_x_words_of_y_letters} | {bring_x_hats_to_the_bottom} | {remove_x_green_letters} | {leave_owl_with_no_energy}"},
    {"mcLevelDetail", "$description_big",
     "{match_x_consonants} and {remove_x_illusions} | {remove_x_blue_letters} and {find_x_words_of_y_letters}"},
    {"mcLevelDetail", "$booster", "{booster_help}"},
    {"mcLevelDetail", "$play.$text", "{play}"},
    {"mcLevelGoal", "$text",
     "{find_x_words_of_y_letters} | {occupy_all_tiles_with_moss} | {remove_x_green_letters} | {leave_owl_with_no_energy}"},
    {"mcLevelGoal", "$text_big", "{match_x_consonants} and {remove_x_illusions} | {remove_x_blue_letters} and {find_x_words_of_y_letters}"},
    {"mcLevelDataMoves", "$text", "plays left | jugadas | coups | Züge"},
    {"mcCompliment", "$text", "{compliment_unbelievable} | {compliment_fantastic} | {compliment_excellent} | {compliment_awesome}"},
    {"mcTutorialMobile", "$text",
     "{tutorial_001_1_rmw} | {tutorial_001_2_rmw} | {tutorial_001_3_rmw} | {tutorial_002_1_rmw} | {tutorial_002_2_rmw}"},
    {"mcTutorialMobile", "$text",
     "{tutorial_002_3_rmw} | {tutorial_004_1_rmw} | {tutorial_004_2_rmw} | {tutorial_009_1_rmw} | {tutorial_010_1_rmw}"},
    {"mcTutorialMobile", "$text",
     "{tutorial_011_1_rmw} | {tutorial_018_1_rmw} | {tutorial_021_1_rmw} | {tutorial_023_1_rmw} | {tutorial_041_1_rmw}"},
    {"mcLevelResultWin", "$text", "{level_completed} | {challenge_completed_rmw}"},
    {"mcResultLost", "$goal_text", "{lost_cheer}"},
    {"mcResultLost", "$booster", "{booster_help}"},
    {"mcResultLostOwl", "$booster", "{booster_help}"},
    {"mcLevelResultContinue", "$level", "{no_plays_left} | {oops_bomb_exploded} | {no_time_left}"},
    {"mcLevelResultContinue", "$message", "{you_have_only_x_goals_left}"},
    {"mcLevelResultContinue", "$end.$text", "{finish}"},
    {"mcQuit", "$title", "{quit_title}"},
    {"mcQuit", "$description", "{quit}"},
    {"mcQuit", "$hint", "{quit_hint}"},
    {"mcQuit", "$cancel.$text", "{cancel}"},
    {"mcChapterComplete", "$title", "{chapter_completed_rmw}"},
    {"mcChapterComplete", "$description", "{finished_all_levels_rmw}"},

    // Store and packs
    {"mcMobileGoldWarning", "$text", "{gold_warning_text}", false},
    {"mcStore", "$title", "{buy_gold}"},
    {"mcStore", "$friends", "Mariana{friend_already_bought} | 12{friends_already_bought}"},
    {"mcStoreItem", "$popular.$text", "{more_popular}"},
    {"mcStoreItem", "$best_value.$text", "{best_value}"},
    {"mcStarterPackButton", "$text", "{starter_pack}"},
    {"mcSuperPackButton", "$text", "{super_pack}"},
    {"mcChampionsPackButton", "$text", "{champions_pack}"},
    {"mcStarterPack", "$title", "{starter_pack_lower}"},
    {"mcStarterPack", "$description_01", "{bars}"},
    {"mcStarterPack", "$description_02", "{power_shuffle_rmw}"},
    {"mcStarterPack", "$description_03", "{power_hammer}"},
    {"mcStarterPack", "$buy.$text", "{buy}"},
    {"mcGenericPack", "$title", "{super_pack_lower} | {champions_pack_lower}"},
    {"mcGenericPack", "$description_01", "{bars}"},
    {"mcGenericPack", "$description_02", "{power_shuffle_rmw}"},
    {"mcGenericPack", "$description_03", "{power_hammer}"},
    {"mcGenericPack", "$description_04", "{power_wand}"},
    {"mcGenericPack", "$buy.$text", "{buy}"},

    // Lives, prizes, quests
    {"mcHeartsBuy", "$title", "{lives}"},
    {"mcHeartsBuy", "$recharge", "{recharge_lives}"},
    {"mcHeartsBuy", "$ask", "{unlock_ask}"},
    {"mcHeartsBuy", "$ask_button.$text", "{lives}"},
    {"mcReward", "$level", "{prize}"},
    {"mcReward", "$title", "{you_won_}"},
    {"mcReward", "$amount", "600 {bars} | {already_claimed_prize} | {prize_has_expired}"},
    {"mcReward", "$play.$text", "{to_continue}"},
    {"mcDaily", "$title", "{daily_prize}"},
    {"mcDaily", "$subtitle", "{daily_prize_description}"},
    {"mcDaily", "$day_01.$gold_bars", "{bars}"},
    {"mcDaily", "$day_05.$gold_bars", "{mystery_box}"},
    {"mcDaily", "$button.$text", "{to_continue}"},
    {"mcRatings 1", "$description", "{do_you_like_this_game}"},
    {"mcRatings 1", "$ok.$text", "{yes}"},
    {"mcRatings 1", "$cancel.$text", "{no}"},
    {"mcRatings 2", "$title", "{i_like_it}"},
    {"mcRatings 2", "$description", "{would_you_give_us_5_star_rating}"},
    {"mcRatings 2", "$cancel.$text", "{not_now}"},
    {"mcRatings 3", "$description", "{wouldYouRecomendUs}"},
    {"mcRatings 3", "$ok.$text", "{share}"},
    {"mcNewGame", "$title", "{keep_playing} | {try_another_game}"},
    {"mcNewGame", "$play.$text", "{play}"},
    {"mcQuests", "$title", "{quests_title}"},
    {"mcQuests", "$empty_01.$text", "{moreQuestsSoon}"},
    {"mcQuestItem", "$prize", "{quests_prize}"},
    {"mcQuestItem 2", "$collect.$text", "{quests_collect}"},
    {"mcWinNotification", "$text", "{quests_completed}"},

    // Friends
    {"mcFacebookConnect", "$title", "{playWithFriends}"},
    {"mcFacebookConnect", "$description", "{weWillNeverPost}"},
    {"mcFacebookConnect", "$text1", "{comparaScore}"},
    {"mcFacebookConnect", "$text2", "{get100Gold}"},
    {"mcFacebookConnect", "$text3", "{helpEachOther}"},
    {"mcFacebookConnect", "$play.$text", "{connect}"},
    {"mcInbox", "$title", "{inbox}"},
    {"mcInbox", "$send_all.$text", "{accept_all}"},
    {"mcInboxItem", "$title", "{help_friends} | {heart_received} | {need_help}"},
    {"mcInboxItem", "$description", "{need_heart} | {friend_sent_life} | {help_me}"},
    {"mcInboxItem", "$buy.$text", "{help} | {accept}"},
    {"mcInvite", "$title", "{invite_title} | {send_lives}"},
    {"mcInvite", "$send.$text", "{invite} | {send}"},
    {"mcFriendPassPoints", "$title", "{you_beat_a_friend}"},
    {"mcFriendPassPoints", "$friends", "{pass_level_x_friends_behind}"},
    {"mcFriendPassPoints", "$button.$text", "{notify}"},

    // Offers
    {"mcDailySpinWheel", "$title", "{dailyspin_title}"},
    {"mcDailySpinWheel", "$button.$text1", "{dailyspin_spin}"},
    {"mcDailySpinWheel", "$button.$text2", "{dailyspin_onefree}"},
    {"mcDailySpinReward", "$share.$text", "{dailyspin_collect}"},
    {"mcPowerPromotion", "$title", "{promotion}"},
    {"mcPowerPromotion", "$description", "{power_description_wand_rmw} | {booster_description_bomb}", false},
    {"mcStorePromotion", "$gold", "{bars}"},
    {"mcStoreDeal", "$title", "{daily_deal_rmw}"},
    {"mcStoreDeal", "$amount", "{infinite_lives_rmw}"},
    {"mcStoreDeal", "$gold", "{infinite_lives_today_rmw}"},
    {"mcWordDayOver", "$text", "{daily_deal_rmw}"},

    // Daily challenge
    {"mcDailyChallengeNewButton", "$text", "{dailyChallengeTitle}"},
    {"mcDallyChallenge", "$description", "{dailyChallengeDescription}"},
    {"mcDallyChallenge", "$play.$text", "{play}"},
    {"mcDallyChallengeResult", "$description", "{dailyChallengeCompleteDescription}"},
    {"mcDailyChallengeRuzuContinue", "$description", "{dailyChallengeContinueDescription}"},
};

// "{buy}" becomes the text of that key; what is filled in later, "[number]", a usual number, name or purpose.
std::string written(std::string words) {
    // Each round replaces the first brace still there. In "600 {bars}" at is 4 and end is 9, so
    // the key is the 4 characters from 5 on, and 6 characters are replaced. The search begins at
    // the front again, so a key inside a translation is looked up as well; a translation that
    // contained its own key would keep the loop going for ever.
    for (size_t at; (at = words.find('{')) != std::string::npos;) {
        const size_t end = words.find('}', at);
        words.replace(at, end + 1 - at, LanguageData::localize(words.substr(at + 1, end - at - 1)));
    }
    // This has to come after the keys, because the rows of PLACES hold no square brackets: they
    // come out of the translations. A placeholder inside a text that is filled in here gets its
    // turn in a later round.
    for (size_t at; (at = words.find('[')) != std::string::npos;) {
        const size_t end = words.find(']', at);
        // The brackets stay part of it, so the comparisons below include them and its size covers
        // the whole placeholder.
        const auto what = words.substr(at, end + 1 - at);
        // The exact names are tried first. For the rest, find gives npos when there is no "Name",
        // and npos is larger than the size, so the comparison holds just for a hit: [friendName]
        // would become Mariana, while [number] becomes 12.
        words.replace(at, what.size(),
                      what == "[action]"                ? LanguageData::localize(LanguageKey::GOLD_WARNING_HEARTS)
                      : what == "[goal]"                ? LanguageData::localize(LanguageKey::GREEN_LETTERS)
                      : what.find("Name") < what.size() ? "Mariana"
                                                        : "12");
    }
    return words;
}

}

TEST(Language, FitsTheDrawings) {
    // The path is relative, so the result depends on the directory the tests are started from.
    Files::package = "build/package";
    auto& art = ClipLibrary::app();
    for (const auto language : LanguageData::SUPPORTED_LANGUAGES) {
        // written() depends on the language set here, so this comes before the walk through the
        // rows.
        LanguageController::init(std::string(language));
        for (const auto& place : PLACES) {
            // "mcRatings 2" gives two parts, a name without a blank gives one.
            const auto name = Text::split(place.clip, " ");
            // ASSERT leaves the whole test, since the lines below cannot do without the clip. The
            // remaining rows and languages are then not looked at.
            ASSERT_TRUE(art.has(name[0])) << place.clip;
            const auto clip = art.create(name[0]);
            // The frame is chosen before the child is looked up, because the frames are asked for
            // different texts: PLACES wants a $title in frame 2 of mcRatings but not in 1 or 3.
            // std::stoi throws if no number follows the blank.
            if (name.size() > 1) clip->goToAndStop(std::stoi(name[1]));
            ASSERT_TRUE(clip->hasChild(place.text)) << place.clip << " " << place.text;
            auto& text = clip->text(place.text);
            // Done once per row, outside the loop over the alternatives: a width of 200 becomes
            // 220. Inside that loop it would grow again with each alternative, to 242 for the
            // second, and later ones would be measured too kindly.
            text.setWidth(text.width() * 1.1);  // what is a little too long may shrink a little
            // The split comes before the keys are replaced, so a " | " within a translation does
            // not cut it in two.
            for (const auto& words : Text::split(place.words, " | ")) {
                // Lasts until the end of this round, so a failure in either expectation names the
                // language, the place and the finished words.
                SCOPED_TRACE(Text::join(language, " ", place.clip, " ", place.text, ": ", written(words)));
                // The breaks are replaced after written() has run, since they come with the
                // translations and not with the rows.
                text.setMarkup(place.keepsBreaks ? written(words) : Text::replace(written(words), "<br>", " "));
                // EXPECT goes on after a failure, so a single run lists the misfits of all
                // languages.
                EXPECT_FALSE(text.isShrunk());
                EXPECT_TRUE(text.hasAllLetters());
            }
        }
    }
}
