// Makes the dictionaries of the game.
//
//     dictionaries make LANGUAGE FILE.db LIST… [--rare LIST…]
//                                                 writes one, from word lists and spelling dictionaries. What only those behind --rare
//                                                 have counts when a player finds it, but the game never chooses it
//     dictionaries check FOLDER MODELS            tells how many of each language's 5,000 most frequent words are in its dictionary.
//                                                 MODELS is the folder models/ of the package onboard-data
//
// It uses nothing of the game, so that it is there at once, in every kind of build.
#include <sqlite3.h>

#include <algorithm>
#include <cstdint>
#include <cstdio>
#include <filesystem>
#include <iostream>
#include <stdexcept>

#include "Words.h"

namespace {

void run(sqlite3* database, const std::string& sql) {
    if (sqlite3_exec(database, sql.c_str(), nullptr, nullptr, nullptr) != SQLITE_OK) throw std::runtime_error(sqlite3_errmsg(database));
}

// Tells the game whether its copy of a dictionary has the same contents. Never 0, which stands for a file without one.
int digestOf(const std::string& contents) {
    uint32_t digest = 2166136261;
    for (const char sign : contents) digest = (digest ^ uint8_t(sign)) * 16777619;
    return int(digest % INT32_MAX) + 1;
}

// One table for each first letter, with its index, as the game asks for them.
void write(const Words& words, const Words& usual, const std::string& path) {
    std::vector<std::string> sorted(words.begin(), words.end());
    std::ranges::sort(sorted);

    const std::string unfinished = path + ".new";
    std::filesystem::remove(unfinished);
    sqlite3* database = nullptr;
    if (sqlite3_open(unfinished.c_str(), &database) != SQLITE_OK) throw std::runtime_error("Can't write " + unfinished);
    run(database, "PRAGMA journal_mode = OFF; PRAGMA synchronous = OFF; BEGIN");
    const std::string columns = "(word TEXT NOT NULL, isRare INTEGER NOT NULL)";
    std::string contents = columns;
    auto word = sorted.begin();
    for (char letter = 'a'; letter <= 'z'; ++letter) {
        const std::string table = std::string("words_") + letter;
        run(database, "CREATE TABLE " + table + " " + columns);
        sqlite3_stmt* insertion = nullptr;
        sqlite3_prepare_v2(database, ("INSERT INTO " + table + " VALUES (?, ?)").c_str(), -1, &insertion, nullptr);
        for (; word != sorted.end() && word->front() == letter - 'a' + 'A'; ++word) {
            sqlite3_bind_text(insertion, 1, word->c_str(), int(word->size()), SQLITE_STATIC);
            const bool isRare = !usual.contains(*word);
            sqlite3_bind_int(insertion, 2, isRare);
            if (sqlite3_step(insertion) != SQLITE_DONE) throw std::runtime_error(sqlite3_errmsg(database));
            sqlite3_reset(insertion);
            contents += *word + (isRare ? "?" : ".");
        }
        sqlite3_finalize(insertion);
        run(database, std::string("CREATE INDEX unique_words_index_") + letter + " ON " + table + " (word ASC)");
    }
    run(database, "PRAGMA user_version = " + std::to_string(digestOf(contents)) + "; COMMIT");
    sqlite3_close(database);
    std::filesystem::rename(unfinished, path);
}

Words readDictionary(const std::string& path) {
    Words words;
    sqlite3* database = nullptr;
    if (sqlite3_open_v2(path.c_str(), &database, SQLITE_OPEN_READONLY, nullptr) != SQLITE_OK)
        throw std::runtime_error("Can't read " + path);
    const auto keep = [](void* words, int, char** values, char**) {
        static_cast<Words*>(words)->insert(values[0]);
        return 0;
    };
    for (char letter = 'a'; letter <= 'z'; ++letter) {
        sqlite3_exec(database, (std::string("SELECT word FROM words_") + letter).c_str(), keep, &words, nullptr);
    }
    sqlite3_close(database);
    return words;
}

void make(const std::string& code, const std::string& path, std::vector<std::string> lists) {
    const auto rare = std::ranges::find(lists, "--rare");
    const Words usual = readWords(code, {lists.begin(), rare});
    if (rare == lists.end()) return write(usual, usual, path);
    lists.erase(rare);
    write(readWords(code, lists), usual, path);
}

void check(const std::string& code, const std::string& folder, const std::string& counts) {
    const Words words = readDictionary(folder + "/runemeadow_" + code + ".db");
    const std::vector<std::string> frequent = readMostFrequent(code, counts, 5000);
    std::string missing;
    size_t found = 0;
    for (const std::string& word : frequent) {
        if (words.contains(word)) {
            ++found;
        } else {
            missing += " " + word;
        }
    }
    std::printf("%s: %zu words, %.2f %% of the %zu most frequent, without%s\n", code.c_str(), words.size(),
                100.0 * double(found) / double(frequent.size()), frequent.size(), missing.c_str());
}

}

int main(int count, char** arguments) try {
    const std::vector<std::string> given(arguments + 1, arguments + count);
    if (given.size() > 3 && given[0] == "make") {
        make(given[1], given[2], {given.begin() + 3, given.end()});
    } else if (given.size() == 3 && given[0] == "check") {
        for (const std::string model : {"en_US", "pt_BR", "es_ES", "fr_FR", "de_DE"}) {
            check(model.substr(0, 2), given[1], given[2] + "/" + model + ".lm");
        }
    } else {
        std::cerr << "dictionaries make LANGUAGE FILE.db LIST… [--rare LIST…] | dictionaries check FOLDER MODELS\n";
        return 2;
    }
    return 0;
} catch (const std::exception& error) {
    std::cerr << "dictionaries: " << error.what() << "\n";
    return 1;
}
