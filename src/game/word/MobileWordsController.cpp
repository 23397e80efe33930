#include "game/word/MobileWordsController.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageEvent.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/PreloaderEvent.h"
#include "engine/log/ScreenDebugView.h"
#include "engine/resource/JSONManager.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/word/WordsController.h"
#include "runtime/core/Log.h"
#include "runtime/core/Random.h"
#include "runtime/storage/Files.h"

namespace {

WordsModel::GridWords readEverydayWords(const std::string& language) {
    const std::string file = Text::join("json/words/everyday_", language, ".json");
    const Value list = JSONManager::load(file, file);
    WordsModel::GridWords words;
    for (const Value& entry : list.list()) {
        const std::string word = entry.toText();
        words[word[0]].push_back(word);
    }
    return words;
}

// The digest of its words, which tools/dictionaries writes into the file; null when that can't be read.
Value readDigest(const std::filesystem::path& dictionary) {
    try {
        return Database(dictionary).run("PRAGMA user_version").at(0)["user_version"];
    } catch (const Database::Error&) {
        return {};
    }
}

}

void MobileWordsController::init(const std::string& language) {
    if (connection) return;
    EventBroadcaster::addEventListener(LanguageEvent::CHANGE_LANGUAGE, this, &MobileWordsController::onLanguageChange);
    connect(language);
}

std::string MobileWordsController::versionKey() const { return Text::join(DATABASE_STATE, "_", language); }

void MobileWordsController::connect(const std::string& wanted) {
    language = wanted;
    lookups.clear();
    connection = nullptr;
    const std::filesystem::path file = Text::join("assets/runemeadow_", language, ".db");
    if (!std::filesystem::exists(Files::package / file)) return ScreenDebugView::addText("[DATABASE] couldn't find database file");

    const Value digest = readDigest(Files::package / file);
    // A damaged file replaces no copy.
    const bool isCopied = std::filesystem::exists(Files::storage / file) &&
                          (digest.isNull() || SharedObjectPersist::getInstance().getData(versionKey()) == digest);
    const auto open = [&](bool isCopied) {
        // Where there is no room for a copy, the file is read where it ships.
        const auto folder = isCopied || copy(file, digest) ? Files::storage : Files::package;
        connection = std::make_shared<Database>(folder / file);
        createIndex();
        // Nobody writes here: locked once, and not for each look-up, a word takes 2 µs and not 20.
        connection->run("PRAGMA locking_mode = EXCLUSIVE");
    };
    try {
        try {
            open(isCopied);
        } catch (const Database::Error&) {
            connection = nullptr;
            open(false);
        }
    } catch (const Database::Error& error) {
        fail(error);
    }
}

bool MobileWordsController::copy(const std::filesystem::path& file, const Value& digest) {
    if (!Files::copy(Files::package / file, Files::storage / file)) {
        trace("[DATABASE] can't copy ", file.string());
        return false;
    }
    SharedObjectPersist::getInstance().setData(versionKey(), digest);
    ScreenDebugView::addText("[DATABASE] database file copied");
    return true;
}

// The dictionaries ship with their indexes, so that there is nothing to write; two games can then use the same copy.
void MobileWordsController::createIndex() {
    if (connection->run("SELECT name FROM sqlite_master WHERE name LIKE 'unique_words_index_%'").size() < 26) {
        connection->transaction([this] {
            for (char letter = 'a'; letter <= 'z'; ++letter) {
                connection->run(
                    Text::join("CREATE INDEX IF NOT EXISTS \"unique_words_index_", letter, "\" ON \"words_", letter, "\" (\"word\" ASC)"));
            }
        });
    }
    ScreenDebugView::addText("[DATABASE] indexes created");
}

// Said once: until the language changes, nobody tries again. Whoever connects next copies a damaged file anew.
void MobileWordsController::fail(const Database::Error& error) {
    trace(error.what());
    if (error.isDamaged) SharedObjectPersist::getInstance().removeData(versionKey());
    lookups.clear();
    connection = nullptr;
}

template <class Look>
auto MobileWordsController::ask(const Look& look) -> decltype(look()) {
    for (const bool isLast : {false, true}) {
        if (!connection) break;
        try {
            return look();
        } catch (const Database::Error& error) {
            fail(error);
            if (error.isDamaged && !isLast) connect(language);
        }
    }
    return {};
}

bool MobileWordsController::checkWord(std::string_view word) { return find(word, ""); }

bool MobileWordsController::isUsual(std::string_view word) { return find(word, " AND NOT isRare"); }

bool MobileWordsController::find(std::string_view word, std::string_view condition) {
    // Words may come from the network; the first letter names a table.
    const char letter = word.empty() ? 0 : char(word[0] | 0x20);
    if (letter < 'a' || letter > 'z') return false;
    if (!connection && language != LanguageData::LANGUAGE) connect(LanguageData::LANGUAGE);
    return ask([&] {
        const auto query = Text::join("SELECT 1 FROM words_", letter, " WHERE word = :word", condition, " LIMIT 1");
        auto& lookup = lookups.try_emplace(query, query).first->second;
        lookup.parameters.set(":word", word);
        return !connection->run(lookup).empty();
    });
}

WordsModel::GridWords MobileWordsController::getGridWords() {
    return ask([&] {
        WordsModel::GridWords words;
        for (char letter = 'a'; letter <= 'z'; ++letter) {
            // Drawn here and not by the database, so that a level can be played again from its seed.
            auto rows = connection->run(
                Text::join("SELECT word FROM words_", letter, " WHERE LENGTH(word) = ", WordsModel::WORD_SIZE, " AND NOT isRare"));
            Random::rules().shuffle(rows);
            rows.resize(std::min<size_t>(rows.size(), 100));
            for (const auto& row : rows) {
                const std::string word = row["word"].toText();
                words[word[0]].push_back(word);
            }
        }
        return words;
    });
}

void MobileWordsController::createGridWords() {
    auto& model = WordsController::getInstance().model;
    if (!model.dVWords.empty()) return;
    model.dVWords = getGridWords();
    model.everydayWords = readEverydayWords(language);
}

void MobileWordsController::onLanguageChange() {
    auto& model = WordsController::getInstance().model;
    model.dVWords.clear();
    connect(LanguageData::LANGUAGE);
    // The language picker has covered the game meanwhile.
    EventBroadcaster::broadcastEvent(PreloaderEvent(PreloaderEvent::DESTROY));
    EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
    createGridWords();
}
