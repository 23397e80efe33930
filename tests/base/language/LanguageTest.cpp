/*
 * Checks how the game picks a language and finds its texts, and then the texts themselves. The
 * first tests drive `LanguageController` and read the outcome from the static members of
 * `LanguageData`, which keep their values from one test to the next, so a test sets the language
 * or data it depends on. The later ones go round the controller: `textsOf` loads the tables,
 * `forEachText` puts each text through a rule, and `widthOf` measures it in a real font. Paths are
 * relative, so the tests must run from the project's root.
 */
#include <gtest/gtest.h>
#include <pango/pangocairo.h>

#include <fstream>
#include <set>

#include "base/language/JapaneseFontUtil.h"
#include "base/language/LanguageController.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageDefault.h"
#include "base/language/LanguageGenderUtil.h"
#include "base/language/RussianFontUtil.h"
#include "engine/util/NumberUtil.h"
#include "harness/Folder.h"
#include "meta/reward/daily/DailyRewardData.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "runtime/vector/svg/Letters.h"

namespace {

const char* const LANGUAGES[] = {"pt", "en", "es", "fr", "de"};

// A file that can't be opened fails the test but doesn't stop it: the caller goes on with an empty
// string.
std::string read(const std::string& file) {
    std::ifstream stream(file);
    EXPECT_TRUE(stream) << file;
    return {std::istreambuf_iterator<char>(stream), {}};
}

// Loads a table at its first use and keeps it for all later tests. Portuguese is there from the
// beginning, as it comes from code and not from a file. The references handed out stay valid,
// since a `std::map` doesn't move its entries when it grows.
const Value& textsOf(const std::string& language) {
    static std::map<std::string, Value> tables = {{"pt", LanguageDefault::data()}};
    Value& table = tables[language];
    if (table.isNull()) table = Json::read(read(Text::join("assets/json/language/language_", language, ".json")));
    return table;
}

// Calls `check` with every text of every language.
void forEachText(const std::function<void(const std::string& language, const std::string& key, const std::string& text)>& check) {
    for (const std::string language : LANGUAGES) {
        for (const auto& [key, text] : textsOf(language).object()) {
            SCOPED_TRACE(Text::join(language, " ", key, ": ", text.toText()));
            check(language, key, text.toText());
        }
    }
}

// How wide words are in the game's own fonts, in the units of `size`.
double widthOf(const std::string& text, const char* font, double size) {
    // Nothing is drawn; the one-pixel surface is there because Pango needs a Cairo context to lay
    // text out.
    const auto surface = cairo_image_surface_create(CAIRO_FORMAT_A8, 1, 1);
    const auto cairo = cairo_create(surface);
    const auto layout = pango_cairo_create_layout(cairo);
    const auto description = pango_font_description_from_string(font);
    // Measures at a size of 100 and scales down at the end, so that rounding to whole pixels
    // weighs little. A text 250 wide at 100 is 250 * 40 / 100 = 100 wide at size 40. Pango counts
    // in units of 1/PANGO_SCALE, hence the factor here and the division in the result.
    pango_font_description_set_absolute_size(description, 100 * PANGO_SCALE);
    pango_layout_set_font_description(layout, description);
    pango_layout_set_text(layout, text.c_str(), -1);
    int width = 0;
    pango_layout_get_size(layout, &width, nullptr);
    pango_font_description_free(description);
    g_object_unref(layout);
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    return width * size / 100 / PANGO_SCALE;
}

// Both fonts must be installed: Pango silently takes another for one that it can't find, and the
// widths would then be those of the wrong font.
const char *const TITLE = "Dosis ExtraBold", *const RUNNING = "Quicksand Bold";

}

TEST(Language, TakesOnlyCodesThatItKnows) {
    // A region behind "_" or "-" is cut off, and what remains must match exactly: "PT" in capitals
    // is as unknown as "ru" and becomes "en". `FULL_LANGUAGE` keeps the code just as it was asked
    // for.
    const std::map<std::string, std::string> codes = {{"pt_BR", "pt"}, {"de", "de"}, {"fr-CA", "fr"},
                                                      {"PT", "en"},    {"ru", "en"}, {"", "en"}};
    for (const auto& [asked, taken] : codes) {
        LanguageController::setLanguage(asked);
        EXPECT_EQ(LanguageData::LANGUAGE, taken);
        EXPECT_EQ(LanguageData::FULL_LANGUAGE, asked);
    }
    LanguageController::setLanguage("es-MX");
    // Hands in the very string that the call sets, which must come through unharmed.
    LanguageController::setLanguage(LanguageData::FULL_LANGUAGE);
    EXPECT_EQ(LanguageData::FULL_LANGUAGE, "es-MX");
}

TEST(Language, ShowsWhichTextIsMissing) {
    // Counts on no texts having been set so far: without any data a key gives an empty text, not
    // its name in brackets.
    EXPECT_EQ(LanguageData::localize(LanguageKey::BUY), "");

    LanguageController::setData(Value::Object{{"buy", "Koop"}, {"free", ""}, {"tutorial_041_2_rmw", "Hoeden!"}});
    EXPECT_EQ(LanguageData::localize(LanguageKey::BUY), "Koop");
    EXPECT_EQ(LanguageData::localize(LanguageKey::FREE), "");
    // A key that the data lacks shows its name in brackets, while one with an empty text, such as
    // "free" above, stays empty. Lessons differ: a missing step gives an empty text. Their steps
    // count from 0, so `getTutorial(41, 1)` reads "tutorial_041_2_rmw".
    EXPECT_EQ(LanguageData::localize(LanguageKey::CHEST_TILE), "[chest_title]");
    EXPECT_EQ(LanguageData::localize({}), "");
    EXPECT_EQ(LanguageData::DATA->getTutorial(41, 1), "Hoeden!");
    EXPECT_EQ(LanguageData::DATA->getTutorial(41, 0), "");

    // Without an argument the Portuguese texts return, so the three made-up ones don't reach the
    // tests that follow.
    LanguageController::setData();
    EXPECT_EQ(LanguageData::localize(LanguageKey::BUY), "Comprar");
}

TEST(Language, IsPortugueseWhereAFileIsMissingOrDamaged) {
    StorageFolder home;
    const auto file = Files::storage / "json/language/language_fr.json";
    // Each call runs `init` again, so it meets the file as it is at that moment: absent, cut off
    // in the middle, then whole. The language is "fr" each time, even while the texts are
    // Portuguese.
    const auto buy = [] {
        LanguageController::init("fr");
        EXPECT_EQ(LanguageData::LANGUAGE, "fr");
        return LanguageData::localize(LanguageKey::BUY);
    };
    EXPECT_EQ(buy(), "Comprar");
    Files::write(file, R"({"buy": "Ach)");
    EXPECT_EQ(buy(), "Comprar");
    Files::write(file, R"({"buy": "Acheter"})");
    EXPECT_EQ(buy(), "Acheter");
}

TEST(Language, GroupsDigitsAsItsReadersDo) {
    struct {
        const char *language, *digits, *grouped;
    } const cases[] = {{"en", "1234567", "1,234,567"}, {"en", "1000", "1,000"}, {"en", "999", "999"},
                       {"pt_BR", "100000", "100.000"}, {"de", "1000", "1.000"}, {"fr", "1000", "1\u00a0000"}};
    for (const auto& [language, digits, grouped] : cases) {
        LanguageController::setLanguage(language);
        EXPECT_EQ(NumberUtil::round(digits), grouped) << language;
    }
}

TEST(Language, KnowsWhichArticleAPowerTakes) {
    for (const std::string language : LANGUAGES) {
        LanguageController::setLanguage(language);
        EXPECT_EQ(LanguageGenderUtil::isMale("VARINHA"), language != "pt" && language != "es");
        EXPECT_TRUE(LanguageGenderUtil::isMale("MARTELO"));
        EXPECT_TRUE(LanguageGenderUtil::isMale(""));
    }
}

TEST(Language, NamesTheDayInTheLanguageOfTheMoment) {
    // The language is an argument here, so it doesn't matter which one the tests before have left
    // set.
    EXPECT_EQ(DailyRewardData::getDayByID(6, "en"), "Saturday");
    EXPECT_EQ(DailyRewardData::getDayByID(6, "de"), "Samstag");
}

TEST(Language, EveryKeyHasItsTextInEveryLanguage) {
    std::set<std::string> keys;
    // Takes the keys from the source of the constants: in a line that starts with "inline
    // constexpr", the part between the first two quotes is the key. A constant must therefore
    // stand on one line with its text, or `at(1)` throws.
    for (const auto& line : Text::split(read("src/base/language/LanguageKey.h"), "\n")) {
        const auto parts = Text::split(line, "\"");
        if (line.starts_with("inline constexpr")) keys.insert(parts.at(1));
    }
    EXPECT_GE(keys.size(), 384u);

    for (const std::string language : LANGUAGES) {
        std::set<std::string> found;
        for (const auto& [name, text] : textsOf(language).object()) {
            // An empty text counts as missing. As the sets must be equal, a key that only a
            // language file has fails as well.
            if (!text.toText().empty()) found.insert(name);
        }
        if (language == "pt") found.insert("christmas_gift_description_6");  // the one that Portuguese does without
        EXPECT_EQ(found, keys) << language;
    }
}

TEST(Language, HoldsWhatIsFilledInExactlyOnce) {
    // A text that isn't listed must hold no placeholder, so a new one has to be entered here. The
    // multiset counts repeats, so a placeholder used twice in a text fails too.
    const std::map<std::string, std::multiset<std::string>> filledIn = {
        {"letter_x", {"[letter]"}},
        {"letters_x", {"[letter]"}},
        {"match_x_pieces", {"[number]"}},
        {"match_letter_x_times", {"[number]", "[letter]"}},
        {"match_x_vowels", {"[number]"}},
        {"match_x_consonants", {"[number]"}},
        {"find_x_words", {"[number]"}},
        {"find_x_words_of_y_letters", {"[number]", "[wordsize]"}},
        {"bring_x_hats_to_the_bottom", {"[number]"}},
        {"remove_x_blue_letters", {"[number]"}},
        {"remove_x_green_letters", {"[number]"}},
        {"remove_x_illusions", {"[number]"}},
        {"reach_x_points", {"[number]"}},
        {"you_have_only_one_goal_left", {"[amount]", "[goal]"}},
        {"you_have_only_x_goals_left", {"[amount]", "[goal]"}},
        {"x_plays", {"[number]"}},
        {"x_seconds_rmw", {"[number]"}},
        {"star_score_singular", {"[number]"}},
        {"star_score_plural", {"[number]"}},
        {"unlocks_on_level_x_rmw", {"[number]"}},
        {"watch_description2", {"[value]"}},
        {"gold_warning_text", {"[number]", "[action]"}},
        {"gold_warning_text_one", {"[number]", "[action]"}},
        {"chest_title", {"[number]", "[total]"}},
        {"chest_description", {"[level]"}},
        {"need_heart", {"[friendName]"}},
        {"friend_sent_life", {"[friendName]"}},
        {"help_me", {"[userName]"}},
        {"sent_you_request", {"[userName]"}},
        {"name_help_you", {"[fromName]"}},
        {"pass_level_x_friend_behind", {"[levelModel]"}},
        {"pass_level_x_friends_behind", {"[friendsAmount]", "[levelModel]"}},
        {"challenge_friends_challenging", {"[friendName]"}},
        {"challenge_friends_waiting", {"[friendName]"}},
        {"challenge_friends_loss", {"[friendName]"}},
        {"challenge_friends_win", {"[friendName]"}},
        {"christmas_gift_description_4", {"[friend]"}},
        {"christmas_share_title", {"[friendName]"}},
        {"auto_share_points_pass_rmw", {"[otherPlayerName]", "[levelNumber]"}},
        {"auto_share_points_pass_description", {"[myPoints]", "[levelNumber]", "[friendPoints]"}},
        {"auto_share_level_pass_description", {"[levelNumber]", "[myLevelNumber]"}},
        {"auto_share_thank_you_unlock_description", {"[friendName]", "[levelNumber]"}},
        {"auto_share_word_rmw", {"[size]"}},
        {"auto_share_pass_friend", {"[friend]", "[level]"}},
        {"auto_share_win_friend", {"[friend]", "[level]"}},
        {"auto_share_power", {"[powerName]", "[levelID]"}},
        {"auto_share_help_given", {"[friendName]"}},
        {"auto_share_explode", {"[size]", "[gameName]"}},
        {"auto_share_explode_description", {"[size]"}},
        {"auto_share_level_finished_description", {"[levelNumber]", "[points]", "[stars]", "[textStar]"}},
        {"auto_share_level_finished_description_2", {"[levelNumber]", "[points]", "[stars]", "[textStar]", "[gameName]"}},
        {"rmw_biggest_word", {"[page]"}},
    };
    forEachText([&](auto&, auto& key, auto& text) {
        std::multiset<std::string> found;
        const auto parts = Text::split(text, "[");
        // What stands before the first "[" is skipped, hence the start at 1. "Level [level] of
        // [total]" splits into "Level ", "level] of " and "total]", and cutting each at "]" gives
        // "[level]" and "[total]".
        for (size_t i = 1; i < parts.size(); i++) found.insert("[" + Text::split(parts[i], "]")[0] + "]");
        const auto expected = filledIn.find(key);
        EXPECT_EQ(found, expected == filledIn.end() ? std::multiset<std::string>() : expected->second);
    });
}

// Callers join texts, cut them into words and look for line breaks.
TEST(Language, KeepsTheFormThatCallersRelyOn) {
    const std::set<std::string> capitals = {"free",       "free_gold",    "goal",         "gold_warning_friends", "gold_warning_hearts",
                                            "best_value", "more_popular", "starter_pack", "super_pack",           "champions_pack"};
    const std::set<std::string> blankBehind = {"loading_words_",        "unlocks_on_level__rmw", "more_in", "you_surpassed_",
                                               "gold_warning_continue", "gold_warning_get",      "_of_"};
    const std::set<std::string> bought = {"friend_already_bought", "friends_already_bought"};
    const std::set<std::string> onBoard = {"short", "duplicate", "incorrect",   "max",      "points",
                                           "stage", "loading",   "to_continue", "try_again"};
    const std::set<std::string> blankLine = {"auto_share_points_pass_description", "auto_share_level_pass_description"};

    forEachText([&](auto& language, auto& key, auto& text) {
        // Line breaks go first, because `Text::upper` would turn "<br>" into "<BR>" and no text
        // with a break could pass.
        const auto words = Text::replace(text, "<br>", " ");
        if (capitals.contains(key) || key.starts_with("compliment_")) {
            EXPECT_EQ(words, Text::upper(words));
        }
        // Compares both ways: the listed texts must end in a blank, and no other text may. The
        // checks below work alike.
        EXPECT_EQ(text.ends_with(' '), blankBehind.contains(key));
        const bool breaksBefore = bought.contains(key) && (language == "fr" || language == "de");
        EXPECT_EQ(text.starts_with("<br>"), breaksBefore);
        EXPECT_EQ(text.starts_with(' '), key == "_of_" || key == "_friends" || (bought.contains(key) && !breaksBefore));
        EXPECT_EQ(text.find("\n\n") != std::string::npos, blankLine.contains(key));
        EXPECT_EQ(text.find("<BR>") != std::string::npos, key == "you_won_");
        // Four parts mean three breaks at most. The "<BR>" of "you_won_" is not counted, as the
        // split looks for small letters.
        EXPECT_LE(Text::split(text, "<br>").size(), 4u);
        // The fonts of the board have letters and blanks.
        if (onBoard.contains(key)) {
            EXPECT_EQ(text.find_first_of("0123456789<>:?!()"), std::string::npos);
            // Needs a search of its own: in UTF-8 this blank is two bytes, and `find_first_of`
            // compares single ones.
            EXPECT_EQ(text.find("\u00a0"), std::string::npos);
        }
        EXPECT_EQ(text.find("  "), std::string::npos) << "two blanks";

        // French puts a blank before these marks, one at which no line ends; Spanish opens what it closes.
        if (language == "fr" && key != "booster_help") {
            // Looks at each mark by itself, so in "?!" the second mark would need a no-break space
            // of its own.
            for (size_t at = 0; (at = text.find_first_of("!?:", at)) != std::string::npos; at++) {
                EXPECT_TRUE(text.substr(0, at).ends_with("\u00a0"));
            }
        }
        if (language == "es") {
            // Equal numbers of parts mean equal numbers of marks. Only the count is compared, not
            // where the marks stand.
            EXPECT_EQ(Text::split(text, "!").size(), Text::split(text, "¡").size());
            EXPECT_EQ(Text::split(text, "?").size(), Text::split(text, "¿").size());
        }
    });

    for (const std::string language : LANGUAGES) {
        SCOPED_TRACE(language);
        const auto text = [&](std::string_view key) { return textsOf(language)[key].toText(); };
        for (const std::string pack : {"starter_pack", "super_pack", "champions_pack"}) {
            EXPECT_EQ(Text::split(text(pack), "<br>").size(), 2u);
            // The hyphenated break has to go first: "AB-<br>CD" becomes "ABCD", where the other
            // order would leave "AB- CD".
            const auto oneLine = Text::replace(Text::replace(text(pack), "-<br>", ""), "<br>", " ");
            EXPECT_EQ(oneLine, Text::upper(text(pack + "_lower")));
        }
        for (const std::string power : {"hint_rmw", "shuffle_rmw", "wand_rmw", "rainbow_rmw", "switch_rmw", "hammer"}) {
            // The keys of the names mostly lack the "_rmw" that those of the descriptions have:
            // "power_description_wand_rmw" belongs to "power_wand". Shuffle and rainbow keep it in
            // both.
            const auto name = power == "shuffle_rmw" || power == "rainbow_rmw" ? power : Text::replace(power, "_rmw", "");
            EXPECT_TRUE(text("power_description_" + power)
                            .starts_with(Text::upper(text("power_" + name)) + (language == "fr" ? "\u00a0: " : ": ")));
        }
        const auto help = Text::split(text("booster_help"), " ");
        // The no-break space is no place to split at, so the French text has two parts like the
        // others.
        EXPECT_TRUE(help.size() == 2 && help[1].ends_with(language == "fr" ? "s\u00a0:" : "s:"));

        // What is counted is told apart by its name.
        std::set<std::string> names;
        const std::vector<std::string_view> goals = {"letter_rmw",   "letters_rmw",  "word",          "words",    "vowel",
                                                     "vowels",       "consonant",    "consonants",    "box",      "boxes",
                                                     "moss",         "mossP",        "top_hat",       "top_hats", "blue_letter",
                                                     "blue_letters", "green_letter", "green_letters", "illusion", "illusions"};
        // The set drops doubles, so if a singular and its plural read the same, it holds fewer
        // than the 20 goals.
        for (const auto goal : goals) names.insert(text(goal));
        EXPECT_EQ(names.size(), goals.size());
    }
}

// Texts that stand in no drawing but in the fonts of the board, and the bubble of the lessons.
TEST(Language, FitsTheBoard) {
    struct Place {
        std::vector<std::string> keys;
        double size, width;
    };
    const std::vector<Place> places = {
        // Beside the word being dragged; under the heart.
        {{"short", "duplicate", "incorrect"}, 13.2, 62},
        {{"max"}, 15, 58},
        // The result's main button is drawn for "Tentar de novo", the praise for "INACREDITÁVEL!".
        {{"try_again", "to_continue"}, 30, 186},
        {{"compliment_good", "compliment_great", "compliment_awesome"}, 40, 277},
        {{"compliment_excellent", "compliment_fantastic", "compliment_unbelievable"}, 40, 277},
    };
    for (const std::string language : LANGUAGES) {
        for (const auto& place : places) {
            for (const auto& key : place.keys) {
                const auto text = textsOf(language)[key].toText();
                EXPECT_LE(widthOf(text, TITLE, place.size), place.width) << language << " " << key << ": " << text;
            }
        }
    }
    // The bubble of the lessons holds three lines.
    forEachText([](auto&, auto& key, auto& text) {
        if (!key.starts_with("tutorial_")) return;
        const auto lines = Text::split(text, "<br>");
        EXPECT_LE(lines.size(), 3u);
        for (const auto& line : lines) {
            // Only lines broken by hand are measured; a text without a break may have any width.
            EXPECT_TRUE(lines.size() == 1 || widthOf(line, RUNNING, 17) < 330) << line;
        }
    });
}

// A package with a font that the game doesn't use.
TEST(Language, FindsAnOptionalFontOnceItIsRegistered) {
    const StorageFolder folder;
    const auto fonts = Files::storage / "art/optional-fonts";
    std::filesystem::create_directories(fonts);
    // `registerFont` goes by the name of the file, the lookup below by the family and weight
    // inside it. An installed light Dosis, weight 300, can therefore play the Russian font. The
    // folder must exist before, as `copy` doesn't create it.
    std::filesystem::copy("/usr/share/fonts/opentype/dosis/Dosis-Light.otf", fonts / "RussianFont.ttf");
    Files::package = Files::storage;

    const svg::Font optional{.family = "Dosis", .weight = 300};
    // The package has no Japanese font, so this call must pass without registering anything. It
    // also shows that the light Dosis isn't known beforehand, without which the last check would
    // prove nothing.
    JapaneseFontUtil::registerFont();
    EXPECT_FALSE(svg::Letters::has(optional));
    RussianFontUtil::registerFont();
    EXPECT_TRUE(svg::Letters::has(optional));
}
