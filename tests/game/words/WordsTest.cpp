/*
 * Checks which words count as valid, which are dealt to boards, how the dictionary in storage
 * follows the one in the package, and which found words reach the server. The fixture sets up a
 * package, a store, a level and a list of trace lines, because the controllers are singletons that
 * read this shared state. A test calls play first, which starts the dictionary, and then choose,
 * which reaches it through an event. Tests that call ship work with a small package of their own
 * in the storage folder.
 */
#include <gtest/gtest.h>

#include "base/config/LevelGlobal.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageEvent.h"
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/PreloaderEvent.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelPieceUtil.h"
#include "game/tutorial/TutorialController.h"
#include "game/tutorial/TutorialWords.h"
#include "game/word/MobileWordsController.h"
#include "game/word/WordsController.h"
#include "game/word/WordsMetricController.h"
#include "harness/Folder.h"
#include "harness/Server.h"
#include "meta/mode/word/WordDayController.h"
#include "runtime/core/Log.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Amf.h"

namespace {

// A device with the dictionaries that ship, or those that a test puts there, and a player on some level.
class Words : public testing::Test {
protected:
    Words() {
        Files::package = "build/package";
        SharedObjectPersist::getInstance().init("store");
        traceListener = [this](const std::string& line) { log.push_back(line); };
        enter(30, 30);
    }
    // The listener holds this, and a line traced later would go to a log that is gone.
    ~Words() override { traceListener = nullptr; }

    // Opens a level, with a lesson at some step, or without one.
    void enter(int level, int maxLevel, std::optional<int> lessonStep = {}) {
        auto& levels = LevelController::getInstance();
        levels.currentLevelID = std::to_string(level);
        levels.model.alocateLevelModelByID(levels.currentLevelID)->number = level;
        UserDataController::getInstance().model.maxLevel = maxLevel;
        auto& lesson = TutorialController::getInstance().level;
        // Asks whether a step was given, so step 0 makes a lesson too; without one, the lesson of
        // an earlier call is taken away.
        lesson = lessonStep ? make<TutorialWords>(1, TutorialWords::Words()) : nullptr;
        if (lesson) lesson->current = *lessonStep;
    }
    void play(const std::string& language) {
        LanguageData::LANGUAGE = language;
        dictionary.init(language);
    }
    void choose(const std::string& language) {
        // Comes before the event, so that a listener who reads LANGUAGE finds the new one.
        LanguageData::LANGUAGE = language;
        EventBroadcaster::broadcastEvent(LanguageEvent(LanguageEvent::CHANGE_LANGUAGE, language));
    }
    long said(const std::string& line) const {
        return std::count_if(log.begin(), log.end(), [&](const std::string& said) { return said.find(line) != said.npos; });
    }
    std::filesystem::path copyOf(const std::string& language) const {
        return Files::storage / "assets" / ("runemeadow_" + language + ".db");
    }

    // Another dictionary than the one that ships: a few words, and those that the lists of tools/dictionaries add.
    void ship(const std::string& language, const std::string& words) {
        // From here on the package lies inside the storage, and a language that wasn't shipped
        // into it has no dictionary.
        Files::package = Files::storage / "package";
        const auto file = Files::package / "assets" / ("runemeadow_" + language + ".db"), list = Files::storage / "words.txt";
        std::filesystem::create_directories(file.parent_path());
        Files::write(list, words);
        const auto tool = Settings::programFolder().parent_path() / "tools/dictionaries/dictionaries";
        ASSERT_EQ(std::system(Text::join(tool.string(), " make ", language, " ", file.string(), " ", list.string()).c_str()), 0);
    }

    const StorageFolder folder;
    MobileWordsController& dictionary = MobileWordsController::getInstance();
    WordsModel& model = WordsController::getInstance().model;
    std::vector<std::string> log;
};

}

TEST_F(Words, LessonsTakeOnlyWhatTheyTeach) {
    // SUN and LAR count in German on level 1 while the player has come no further, and no longer
    // once maxLevel is 2. In English on level 2, SEA is wrong at step 0, where TREE and BYE are
    // right, and it is right at step 2. The last case refuses small letters, marks, digits and
    // single letters.
    const struct {
        std::string language;
        int level, maxLevel;
        std::optional<int> lessonStep;
        std::string right, wrong;
    } cases[] = {
        {"de", 1, 1, {}, "SUN LAR HAUS", "TREE"}, {"de", 1, 2, {}, "HAUS", "SUN LAR"},    {"en", 2, 2, 0, "TREE BYE", "SEA ICO"},
        {"en", 2, 2, 2, "TREE SEA", "OCI"},       {"pt", 2, 2, 1, "RUZU MEU ECO", "MAR"}, {"es", 4, 4, 1, "SIETE MES", "SOL"},
        {"es", 4, 4, {}, "SIETE SOL", "QZX"},     {"fr", 5, 5, 0, "MER", "ART"},          {"fr", 5, 5, {}, "MER ART", "QZX"},
        {"en", 8, 12, 0, "KART", "SEA"},          {"fr", 8, 12, 0, "", "KART MER"},       {"en", 30, 30, {}, "SEA", "sea SEA' S 5EA 'OR"},
    };
    play("pt");
    for (const auto& [language, level, maxLevel, lessonStep, right, wrong] : cases) {
        choose(language);
        enter(level, maxLevel, lessonStep);
        const auto which = Text::join(language, " level ", level, " of ", maxLevel, ": ");
        for (const auto& word : Text::split(right, " ")) EXPECT_TRUE(word.empty() || model.isValidWord(word)) << which << word;
        for (const auto& word : Text::split(wrong, " ")) EXPECT_FALSE(model.isValidWord(word)) << which << word;
    }
    // SEA was right a moment ago on level 30, so the missing level alone makes it wrong.
    LevelController::getInstance().currentLevelID = "";
    EXPECT_FALSE(model.isValidWord("SEA")) << "outside a level";
    WordDayController::getInstance().setData(Value::Object{{"words", Value::List{"QZX"}}});
    LevelGlobal::isDailyChallenge = true;
    EXPECT_TRUE(model.isValidWord("QZX")) << "a word of the day";
}

TEST_F(Words, BoardsGetWordsOfTheLanguage) {
    EXPECT_TRUE(dictionary.getGridWords().empty());
    play("es");
    dictionary.createGridWords();
    ASSERT_EQ(model.dVWords['C'].size(), 100u);
    for (const auto& [letter, words] : model.dVWords) {
        for (const auto& word : words) EXPECT_TRUE(word[0] == letter && word.size() == 5 && dictionary.checkWord(word)) << word;
    }
    // This has to be a copy; a reference would compare the map with itself.
    const auto before = model.dVWords;
    dictionary.createGridWords();
    EXPECT_EQ(model.dVWords, before) << "drawn once";

    choose("en");
    ASSERT_FALSE(model.dVWords.empty()) << "a level that is tried again is dealt at once";
    // A word may be in the dictionary and yet not be usual; the boards get words of the narrower
    // kind.
    EXPECT_TRUE(dictionary.checkWord("AIOLI") && !dictionary.isUsual("AIOLI"));
    for (const auto& [letter, words] : model.dVWords) {
        for (const auto& word : words) EXPECT_TRUE(dictionary.isUsual(word)) << word;
    }
}

TEST_F(Words, BeginnersFindEverydayWordsInTheirRows) {
    enter(3, 3);
    play("en");
    for (const auto* const language : {"pt", "es", "fr", "de", "en"}) {
        choose(language);
        // Weights differ by language. A word with a letter of weight 0 could not come up in a row.
        LevelPieceUtil::setWeight(language);
        for (const auto& [letter, words] : model.everydayWords) {
            for (const auto& word : words) {
                const bool canBeDealt = std::ranges::all_of(word, [](char each) { return LevelPieceUtil::getCharWeight(each) > 0; });
                EXPECT_TRUE(word.size() == 5 && canBeDealt && dictionary.checkWord(word)) << language << " " << word;
            }
        }
        // 200 letters make 40 rows of five. The second row is letters 5 to 9: it must stand once
        // in the list of its first letter, and find must meet it at 5 and not earlier, not even
        // across the border of two rows.
        const auto letters = LevelPieceUtil::getPieceValues(nullptr, 200);
        for (size_t row = 0; row < letters.size(); row += 5) {
            EXPECT_EQ(std::ranges::count(model.everydayWords[letters[row]], letters.substr(row, 5)), 1) << language << " " << letters;
            EXPECT_EQ(letters.find(letters.substr(row, 5)), row) << "twice in " << letters;
        }
    }
}

TEST_F(Words, ACopyIsMadeWheneverOtherWordsShip) {
    ship("en", "tree");
    ship("pt", "mar");
    // Must happen before play, which makes the copy whose indexes are counted below.
    Database(Files::package / "assets/runemeadow_en.db").run("DROP INDEX unique_words_index_t");
    play("en");
    EXPECT_TRUE(dictionary.checkWord("TREE"));
    EXPECT_EQ(Database(copyOf("en")).run("SELECT name FROM sqlite_master WHERE type = 'index'").size(), 26u);
    choose("pt");
    choose("en");
    // One copy for en and one for pt; the return to en makes none.
    EXPECT_EQ(said("file copied"), 2) << "the copy is used again";

    ship("en", "tree\ntea");
    // The language is en already, but the event makes the dictionary compare its copy with the
    // package again.
    choose("en");
    EXPECT_TRUE(dictionary.checkWord("TEA")) << "a new word";
    ship("en", "tea");
    choose("en");
    EXPECT_FALSE(dictionary.checkWord("TREE")) << "a refused word";

    ship("en", "tree");
    SharedObjectPersist::getInstance().setData("rmw_database_version_en", "1.1.3");
    choose("en");
    EXPECT_TRUE(dictionary.checkWord("TREE")) << "the copy of a game that numbered its dictionaries";
    // The two from the beginning and one for each of the three en dictionaries shipped since.
    EXPECT_EQ(said("file copied"), 5);
}

TEST_F(Words, WithoutADictionaryTheGameGoesOn) {
    struct Window : Owner {
        void onOpen() { ++opened; }
        int opened = 0;
    };
    const auto window = std::make_shared<Window>();
    EventBroadcaster::addEventListener(PreloaderEvent::DESTROY, window.get(), &Window::onOpen);

    ship("en", "tree");
    Files::write(Files::package / "assets/runemeadow_fr.db", "This is no dictionary.");
    play("en");

    // Damage to the copy is mended from what ships, also where only a look-up meets it.
    const auto whole = Files::read(copyOf("en")).value();
    // SQLite counts pages from 1, so a root page of 3 would begin at byte 2 * 4096 = 8192. The
    // round with intact 0 spoils the first page, which has the header of the file; the other
    // spoils a page of the index, which is met when TREE is looked up.
    const auto index = Database(copyOf("en")).run("SELECT rootpage FROM sqlite_master WHERE name = 'unique_words_index_t'").at(0);
    constexpr size_t PAGE = 4096;
    for (const size_t intact : {size_t(0), size_t(index["rootpage"].toInt() - 1) * PAGE}) {
        // Leaves en, so that the next choose comes back to the damaged file.
        choose("de");
        Files::write(copyOf("en"), whole.substr(0, intact) + std::string(PAGE, '?') + whole.substr(intact + PAGE));
        choose("en");
        EXPECT_TRUE(dictionary.checkWord("TREE"));
    }

    // What ships may be missing or damaged: the loading screen closes, every word is wrong, and the log tells once.
    for (const std::string language : {"de", "fr"}) {
        log.clear();
        choose(language);
        for (int i = 0; i < 3; ++i) EXPECT_FALSE(dictionary.checkWord("TREE"));
        EXPECT_TRUE(dictionary.getGridWords().empty());
        // No de was shipped, and the fr file holds plain text. Three look-ups and a request for
        // grid words add no second line.
        EXPECT_EQ(said(language == "de" ? "couldn't find" : "not a database"), 1) << language;
    }

    Files::write(Files::package / "assets/runemeadow_en.db", "This is no dictionary.");
    choose("en");
    EXPECT_TRUE(dictionary.checkWord("TREE")) << "the copy is still good";
    // One for each choose: four in the first loop, two in the second and one here. The call of
    // play adds none.
    EXPECT_EQ(window->opened, 7);
}

TEST_F(Words, TheServerHearsWhichWordsWereFound) {
    std::vector<std::string> sent;
    Settings::apiHost = "http://test";
    Http::carrier = make<StandInNetwork>([&](const Http::Request& request) {
        const auto message = Amf::readPacket(request.body).at(0);
        const Value& parameters = message.body.at(0);
        std::string line = Text::join(message.target, ": ", parameters["level"].toInt(), " ", parameters["language"].toText());
        for (const Value& word : parameters["words"].list()) line += " " + word.toText();
        sent.push_back(line);
        const auto reply = Amf::writePacket({"/1/onResult", "", true});
        return ServerReply::of({reply.begin(), reply.end()});
    });
    auto& metric = WordsMetricController::getInstance();
    LanguageData::LANGUAGE = "pt";
    // No level is tracked yet, so this word appears in no message.
    metric.addWord("LOST");
    metric.startTrack(7);
    metric.addWord("CASA");
    metric.addWord("SOL");
    metric.send();
    // Has nothing left to send: level 7 appears once below.
    metric.send();
    metric.startTrack(8);  // lost, then left without a word
    metric.addWord("MAR");
    // Starting a track sends the one before it: first level 8 with MAR, then level 8 without
    // words. Level 9 is still open at the end and isn't sent.
    metric.startTrack(8);
    metric.startTrack(9);
    Steps::advance(1);
    EXPECT_EQ(sent, (std::vector<std::string>{"Metrics/words: 7 pt CASA SOL", "Metrics/words: 8 pt MAR", "Metrics/words: 8 pt"}));
}
