/*
 * Checks how words reach the lists, from a stored resource or by rule from a few lines, and how a
 * word keeps a short meaning. The loader and the lists are singletons that work over time. A test
 * therefore makes its requests, advances Steps and then looks.
 */
#include <gtest/gtest.h>

#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/resource/ResourceManager.h"
#include "game/word/WordLists.h"
#include "game/word/WordModel.h"
#include "game/word/WordsController.h"
#include "game/word/WordsMobile.h"
#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"

namespace {

struct Waiter : Owner {
    void onDone() { ++done; }
    int done = 0;
};

}

TEST(WordLists, AreReadFromAResource) {
    LanguageData::LANGUAGE = "pt";
    const auto waiter = std::make_shared<Waiter>();
    auto& loader = WordsMobile::getInstance();
    loader.init({waiter, &Waiter::onDone});
    // The same request again while nothing is loaded: done must still be 1 at the end.
    loader.init({waiter, &Waiter::onDone});
    Steps::advance(5);
    EXPECT_FALSE(loader.completed);
    ResourceManager::getInstance().store("word", Value(Value::Object{{"WordListC", "CASA\nCARTA\nCOISA"}, {"WordListK", "KARTS"}}));
    Steps::advance(5);
    EXPECT_TRUE(loader.allCompleted && WordsController::getInstance().isComplete);
    EXPECT_EQ(waiter->done, 1);
    EXPECT_EQ(WordLists::getInstance().dBoolean, (std::set<std::string, std::less<>>{"CASA", "CARTA", "COISA"}));
    // CASA has four letters and is left out; the five-letter words stand in the reverse of their
    // order in the resource.
    EXPECT_EQ(WordsController::getInstance().model.dVWords['C'], (std::vector<std::string>{"COISA", "CARTA"}));
}

TEST(WordLists, GrowByRule) {
    UserDataController::getInstance().model.maxLevel = 30;
    auto& lists = WordLists::getInstance();
    lists.addVerb({"AMAR,AMAR"});
    lists.addVerbsByChar('A');
    lists.addWord({"MENINO,me.ni.no,sm", "LIMAO,li.mão,sm", "ONDE,on.de,adv"});
    Steps::advance(5);
    for (const char* word : {"AMAR", "AMA", "AMAMOS", "MENINO", "MENINA", "MENINOS", "LIMOES", "ONDE"}) {
        EXPECT_TRUE(lists.dWords.has(word)) << word;
    }
    for (const char* word : {"ONDES", "MENIN", ""}) EXPECT_FALSE(lists.dWords.has(word)) << word;
}

TEST(WordLists, TellTheFirstMeaningOfAWord) {
    WordModel word("MEL");
    word.addDescription("s.m. 1 doce das abelhas; alimento. 2 doçura.");
    // The text stops at the first semicolon, and the space after the 1 stays, hence two spaces
    // behind the colon.
    EXPECT_EQ(word.description, "MEL:  doce das abelhas");
}
