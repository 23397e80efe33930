/*
 * Puts the listed texts of each supported language into their places in the drawings and checks
 * that they fit and that their letters can be drawn. The table names a clip, the path of a text in
 * it and the keys shown there. Package and language must be set before a clip is made and a key is
 * looked up.
 */
#include <gtest/gtest.h>

#include "language/LanguageController.h"
#include "language/LanguageData.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

// Every text in the drawing where the game shows it.
TEST(Language, FitsTheDrawings) {
    struct Place {
        // Dots lead from child to child: $cancel.$text is the text inside $cancel.
        const char *clip, *text;
        std::vector<std::string_view> keys;
    };
    const std::vector<Place> places = {
        {"mcConnectionError", "$title", {"failed_to_connect_rmw"}},
        {"mcConnectionError", "$description", {"check_connection_rmw"}},
        {"mcConnectionError", "$cancel.$text", {"to_continue"}},
        {"mcUpdateVersion", "$title", {"update_app_title"}},
        {"mcUpdateVersion", "$description", {"update_app_desc"}},
        {"mcUpdateVersion", "$play.$text", {"update_now"}},
        {"mcPreloader", "$text", {"loading"}},
        {"mcLoadingScreen", "$text", {"loading"}},
        {"mcLevelDetail", "$goalTitle", {"goal"}},
        {"mcLevelDetail", "$booster", {"booster_help"}},
        {"mcLevelDetail", "$play.$text", {"play"}},
        {"mcLevelDetail",
         "$description",
         {"find_x_words_of_y_letters", "bring_x_hats_to_the_bottom", "match_x_consonants", "remove_x_green_letters",
          "leave_owl_with_no_energy", "occupy_all_tiles_with_moss", "break_the_boxes", "remove_x_illusions"}},
        {"mcRanking", "$title", {"ranking_title"}},
        {"mcRanking", "$loading", {"loading"}},
    };
    Files::package = "build/package";
    for (const auto language : LanguageData::SUPPORTED_LANGUAGES) {
        LanguageController::init(std::string(language));
        for (const auto& [name, child, keys] : places) {
            // A new clip for each place, so that no text from another language remains in it.
            const auto clip = ClipLibrary::app().create(name);
            ASSERT_TRUE(clip) << name;
            for (const auto key : keys) {
                auto words = LanguageData::localize(key);
                // Both marks become two digits, so that the width is checked with a number in
                // place and not with the mark.
                for (const auto number : {"[number]", "[wordsize]"}) words = Text::replace(words, number, "12");
                auto& text = clip->text(child);
                text.setMarkup(words);
                EXPECT_FALSE(text.isShrunk()) << language << " " << name << " " << child << ": " << words;
                EXPECT_TRUE(text.hasAllLetters()) << language << " " << words;
            }
        }
    }
}
