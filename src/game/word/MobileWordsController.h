#pragma once
#include "game/word/WordsModel.h"
#include "runtime/storage/Database.h"

// The dictionary of the language that is played: a database with a table of words for each first letter. It ships with the game and is
// used from a copy in the storage folder, which is renewed when other words ship. When it can't be opened, every word is wrong, and the
// game goes on.
class MobileWordsController : public Owner {
public:
    // Goes on with "_" and the language: the digest of the dictionary that was copied last.
    static constexpr std::string_view DATABASE_STATE = "rmw_database_version";

    static MobileWordsController& getInstance() { return single<MobileWordsController>(); }

    // Opens the dictionary of a language. From then on it follows the player's choice.
    void init(const std::string& language = "pt");

    // Words are in capitals, as tiles spell them.
    bool checkWord(std::string_view word);
    // Whether it is in the dictionary, and people know it: the game itself shows no other word.
    bool isUsual(std::string_view word);

    // Up to 100 usual words of five letters for each first letter, others each time.
    WordsModel::GridWords getGridWords();
    // Draws those that the next boards are laid out with, unless there are some.
    void createGridWords();

private:
    void connect(const std::string& language);
    bool copy(const std::filesystem::path& file, const Value& digest);
    void createIndex();
    void fail(const Database::Error& error);
    bool find(std::string_view word, std::string_view condition);
    // What `look` finds in the dictionary, or nothing. A copy that turns out to be damaged is replaced once.
    template <class Look>
    auto ask(const Look& look) -> decltype(look());
    void onLanguageChange();

    std::string versionKey() const;

    std::string language;  // whose dictionary was opened, or could not be
    Ref<Database> connection;
    std::map<std::string, Statement> lookups;
};
