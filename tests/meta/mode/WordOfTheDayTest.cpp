/*
 * Plays the daily challenge of finding three given words, from its window through the level to the
 * gold. The words live in the model of the day's controller; isValidWord marks one as found, and
 * checkLevelEnded then lets the level notice that it is won. Most tests feed the words in that way
 * instead of playing for them. The others look at what happens when the words or the level are
 * missing or unusable, at what the server remembers for each account, and at the word lists
 * themselves.
 */
#include "base/config/LevelGlobal.h"
#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageEvent.h"
#include "engine/resource/ResourceManager.h"
#include "game/word/MobileWordsController.h"
#include "harness/Robot.h"
#include "meta/mode/word/VirividChallengeUtil.h"
#include "meta/mode/word/WordDayController.h"
#include "meta/mode/word/WordDayView.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/ui/Popup.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"
#include "tests/meta/mode/Challenger.h"

using namespace road;

namespace {

WordDayController& day() { return WordDayController::getInstance(); }

// ASSERT_TRUE leaves only the function it stands in. When the window does not open, startLevel
// still goes on to press the button, so one cause can show up as several failures.
struct WordOfTheDay : Challenger {
    static void openWindow() {
        openMode("word");
        ASSERT_TRUE(wait([] { return findButton("$button"); }));
    }
    static void startLevel() {
        openWindow();
        pressSoon("$button");
        ASSERT_TRUE(reachBoard());
    }
};

}

TEST_F(WordOfTheDay, TheRobotFindsAllThreeAndGetsItsGold) {
    guest.play([&] {
        Robot robot(Robot::strong);
        startLevel();
        EXPECT_EQ(levels().currentLevelID, "D3");
        EXPECT_EQ(levels().currLevelModel->challengeCurrentValue, 10);
        levels().setChallengeLeft(99);  // luck has no part in this test
        ASSERT_TRUE(robot.playLevel());
        waitForResult();
        // At this point the win has been sent and marked as received, but the 30 gold joins the
        // coins only after the result has been left.
        EXPECT_EQ(player().coins, 1000);
        EXPECT_EQ(server.callsOf("Dayword/save").size(), 1u);
        EXPECT_TRUE(day().model->received);
        press("LevelResultContinue.png");
        Steps::advance(1.1);
        EXPECT_EQ(player().coins, 1030);
        EXPECT_EQ(player().maxLevel, 29);
        EXPECT_EQ(player().hearts.amount, 5);

        startLevel();
        // The flag of the round just won must not carry over, or the second round would begin as
        // finished.
        EXPECT_FALSE(LevelGlobal::isDailyChallengeComplete);
        // Called for its effect, not its answer: each call marks the word as found.
        for (const auto& word : day().model->words) VirividChallengeUtil::isValidWord(word);
        levels().checkLevelEnded();
        Steps::advance(0.1);
        // The game dies before the result can be left. The next start still has 1060, so the
        // second 30 gold must be on record as soon as the level ends.
        pullThePlug();
    });
    guest.play([] { EXPECT_EQ(player().coins, 1060); });
}

TEST_F(WordOfTheDay, ItsGoldComesWhicheverWayTheResultIsLeft) {
    guest.play([] {
        startLevel();
        for (const auto& word : day().model->words) VirividChallengeUtil::isValidWord(word);
        levels().checkLevelEnded();
        waitForResult();
        // Connecting takes the player from the result to the map without Continue being pressed.
        // The gold has to come all the same, 1000 and 30.
        FacebookConnectUtil::connect(true);
        ASSERT_TRUE(reach(Screen::MAP, 20));
        Steps::advance(2);
        EXPECT_EQ(player().coins, 1030);
    });
}

TEST_F(WordOfTheDay, ALossShowsWhatWasFoundAndForgetsIt) {
    guest.play([&] {
        startLevel();
        const auto words = day().model->words;
        // Words may be found in any order. The repeated one and the stranger count for nothing, so
        // two of three are found and the game is not over.
        for (const auto& word : {words[2], words[0], words[2], std::string("OTHER")}) VirividChallengeUtil::isValidWord(word);
        // Letters handed out now must all belong to the word still missing, here words[1].
        for (const char letter : VirividChallengeUtil::getLetters(50)) EXPECT_NE(words[1].find(letter), std::string::npos);
        EXPECT_FALSE(levels().currLevelModel->isGameOver());

        const auto panel = VirividChallengeUtil::createLosePanel();
        // Frame 2 marks a word as found and frame 1 as missing. The goals count from 1 and the
        // words from 0, so $goal3 shows words[2].
        EXPECT_EQ(panel->clip("$goal1").currentFrame(), 2);
        EXPECT_EQ(panel->clip("$goal2").currentFrame(), 1);
        EXPECT_EQ(panel->text("$goal3.$goal_value").text(), words[2]);

        VirividChallengeUtil::isValidWord(words[0]);
        levels().setChallengeLeft(1);
        playToTheEnd();
        pressSoon("$end");
        waitForResult();
        // Another try starts from nothing: the words found before are forgotten and the ten moves
        // are back.
        tryAgain();
        EXPECT_FALSE(VirividChallengeUtil::isWordIDComplete(0));
        EXPECT_EQ(levels().currLevelModel->challengeCurrentValue, 10);
        quit();
        waitForResult();
        press("LevelResultClose.png");
        Steps::advance(1);
        // Neither the loss nor the quit round pays anything.
        EXPECT_EQ(player().coins, 1000);
        expectMapLevelCounts();
    });
}

TEST_F(WordOfTheDay, WithoutItsLevelTheMapComesBack) {
    for (const auto* const body : {"no level", R"({"layout": []})"}) {
        guest.play([&] {
            // The words are set by hand, so that the wrong body spoils the level and not the
            // words.
            day().setData(Value::Object{{"words", Value::List{"AMOR", "ANDA", "MOLA"}}});
            clearMap();
            server.faults.wrongBody = body;
            openWindow();
            pressSoon("$button");
            Steps::advance(6);
            EXPECT_EQ(screen(), Screen::MAP);
            EXPECT_TRUE(LevelMode::is(LevelMode::map));
            EXPECT_EQ(player().hearts.amount, 5);
            Device::onBackKey.call();
            EXPECT_TRUE(wait([] { return MobileMapScreen::isEnable; }));
        });
    }
}

TEST_F(WordOfTheDay, WordsThatCanNotBePlayedGiveWayToTheBuiltInOnes) {
    guest.play([&] {
        // A reply without a word, one with an accented word and one with too few words. For each
        // of them the built-in three take over.
        for (const auto* const reply :
             {"{}", R"({"word": {"id": 5, "words": ["ÉTÉ", "MER", "VENT"]}})", R"({"word": {"words": ["ONE"]}})"}) {
            server.faults.replies["Dayword/get_word"] = Json::read(reply);
            // Cleared so that the wait below sees the new model. Left in place, the old one would
            // end the wait at once.
            day().model = nullptr;
            day().init();
            ASSERT_TRUE(wait([] { return day().model != nullptr; }));
            EXPECT_EQ(day().model->words, (std::vector<std::string>{"AMOR", "ANDA", "MOLA"})) << reply;
        }
        EXPECT_TRUE(day().checkWord("AMOR"));
        EXPECT_TRUE(day().model->wordsComplete.empty()) << "outside the challenge";
    });
}

TEST_F(WordOfTheDay, ItsWindowWaitsForTheWords) {
    guest.play([] {
        clearMap();
        // The window is asked for before there are words. It stays away until init has brought
        // them, and then opens without being asked for again.
        day().createView();
        Steps::advance(3);
        EXPECT_FALSE(Popup::isAnyOpen());
        day().init();
        pressSoon("$button");
        Steps::advance(1);
        EXPECT_FALSE(day().view);
        EXPECT_TRUE(MobileMapScreen::isEnable);
    });
}

TEST_F(WordOfTheDay, TheServerRemembersWhoHasFoundThem) {
    const Value english = Value::Object{{"language", "en"}};
    const auto today = server.call("Ana", "Dayword/get_word", english)["word"];
    server.call("Ana", "Dayword/save", Value::Object{{"id", today["id"]}, {"language", "en"}});
    // Who has found the words is kept for each account: Ana's save leaves Bruno's answer at
    // "false".
    EXPECT_EQ(server.call("Ana", "Dayword/get_word", english)["word"]["received"].toText(), "true");
    EXPECT_EQ(server.call("Bruno", "Dayword/get_word", english)["word"]["received"].toText(), "false");
    // On the next day there are other words, and what Ana received the day before no longer
    // counts.
    setDay(2017, 5, 3);
    const auto tomorrow = server.call("Ana", "Dayword/get_word", english)["word"];
    EXPECT_EQ(tomorrow["received"].toText(), "false");
    EXPECT_NE(Json::write(tomorrow["words"]), Json::write(today["words"]));
}

TEST_F(WordOfTheDay, AllWordsAreInTheirDictionaries) {
    guest.play([] {
        const auto all = Json::read(*Files::read("assets/standin/words-of-the-day.json"));
        for (const auto* const language : {"en", "pt", "es", "fr", "de"}) {
            LanguageData::LANGUAGE = language;
            // Sent after LANGUAGE is set, so that whoever listens already finds the new value
            // there.
            EventBroadcaster::broadcastEvent(LanguageEvent(LanguageEvent::CHANGE_LANGUAGE, language));
            EXPECT_EQ(all[language].size(), 31u);
            for (const auto& words : all[language].list()) {
                day().setData(Value::Object{{"words", words}});
                // A set that fails here would never reach a player, since unplayable words give
                // way to the built-in ones.
                EXPECT_TRUE(day().model->isPlayable());
                for (const auto& word : day().model->words)
                    EXPECT_TRUE(MobileWordsController::getInstance().checkWord(word)) << language << " " << word;
            }
        }
    });
}
