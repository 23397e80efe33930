/*
 * Fills the free cells of a board with letters so that many words can be drawn through them, once
 * for each language. The constructor gathers the wanted words, as far as the language's dictionary
 * has them, and the unwanted ones. Writing then starts from random letters and improves them by
 * small changes, each judged by searching the whole board for all words. The dice are seeded from
 * the sketch's number, so the same sketch and lists give the same letters.
 */
#include "tools/levels/Writer.h"

#include <array>
#include <sstream>
#include <stdexcept>

#include "runtime/core/Random.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Database.h"
#include "runtime/storage/Files.h"

namespace {

// Nine cells and an edge of one on each side. The edge stays 0, which no letter equals, so a
// search stops there and needs no check of bounds.
constexpr int WIDTH = 11;  // of the largest board with an edge around it

// Letters on a board, 0 where nobody can draw a word through.
struct Letters {
    std::array<char, WIDTH * WIDTH> at{};

    bool has(const std::string& word) {
        for (size_t place = 0; place < at.size(); place++) {
            if (at[place] == word[0] && goesOn(word, 1, place)) return true;
        }
        return false;
    }

private:
    // Expects word[next - 1] at the place. That letter is taken out while the rest is sought, so
    // no cell serves twice in a word: "ABA" needs two cells with A. It is put back on success too,
    // which is why the loop does not return early.
    bool goesOn(const std::string& word, size_t next, size_t place) {
        if (next == word.size()) return true;
        const char letter = std::exchange(at[place], 0);
        bool isThere = false;
        for (const int step : {-WIDTH - 1, -WIDTH, -WIDTH + 1, -1, 1, WIDTH - 1, WIDTH, WIDTH + 1}) {
            // A negative step wraps round as size_t, and the sum wraps back to the right place.
            const size_t beside = place + size_t(step);
            if (!isThere && at[beside] == word[next]) isThere = goesOn(word, next + 1, beside);
        }
        at[place] = letter;
        return isThere;
    }
};

}

Writer::Writer(const std::filesystem::path& designs) {
    std::istringstream lines(Files::read(designs / "words.txt").value());
    std::map<std::string, Database> dictionaries;
    for (std::string line; std::getline(lines, line);) {
        if (line.empty() || line[0] == '#') continue;
        std::istringstream parts(line);
        std::string land, language;
        parts >> land >> language;
        const auto file = Files::package / Text::join("assets/runemeadow_", language, ".db");
        auto& dictionary = dictionaries.try_emplace(language, file).first->second;
        for (std::string word; parts >> word;) {
            // There is a table for each first letter. Its name can't be bound as a parameter, so
            // it is joined into the text; the word itself is bound. Words that are not found are
            // left out without a message.
            const auto table = Text::lower(word.substr(0, 1));
            if (!dictionary.run("SELECT word FROM words_" + table + " WHERE word = :word", Value::Object{{":word", word}}).empty())
                words[land + " " + language].push_back(word);
        }
    }
    // The dictionaries' list hides them thirteen letters on in the alphabet.
    for (const std::string language : Sketch::LANGUAGES) {
        std::istringstream refused(Files::read(designs / "../../dictionaries" / ("refused_" + language + ".txt")).value());
        for (std::string line; std::getline(refused, line);) {
            if (line.empty() || line[0] != '~') continue;
            std::string word;
            for (const char sign : line) {
                // Turns N into A and A into N. The leading sign and all else that is no letter
                // fall away, and capitals come out, as on the board.
                if (std::isalpha(static_cast<unsigned char>(sign))) word += char('A' + (std::toupper(sign) - 'A' + 13) % 26);
            }
            if (word.size() > 2) rude[language].push_back(word);
        }
    }
}

void Writer::write(Sketch& sketch, const std::string& land) const {
    for (size_t i = 0; i < sketch.written.size(); i++) {
        const std::string language = Sketch::LANGUAGES[i];
        const auto &special = words.at(land + " " + language), &common = words.at("all " + language);
        const auto& forbidden = rude.contains(language) ? rude.at(language) : std::vector<std::string>();
        // All words strung together, so that a letter is drawn as often as the words use it.
        std::string urn;
        for (const auto* const list : {&special, &common}) {
            for (const auto& word : *list) urn += word;
        }

        Random dice;
        dice.seed(uint64_t(sketch.number) * 10 + i);
        Letters letters;
        std::vector<size_t> free;
        for (int y = 0; y < sketch.rows(); y++) {
            for (int x = 0; x < sketch.cols(); x++) {
                const auto& code = sketch.at({x, y});
                const size_t place = size_t((y + 1) * WIDTH + x + 1);
                // Letters that are there already help to form words but do not join the free
                // cells, so they are never changed. Cells of other kinds stay 0 and block the way.
                if (code[0] >= 'A' && code[0] <= 'Z') letters.at[place] = code[0];
                if (code != "0" && code != "r") continue;
                free.push_back(place);
                letters.at[place] = urn[size_t(dice.below(int(urn.size())))];
            }
        }
        // A word counts once, however often it can be drawn. Two words of the land, a common one
        // and a forbidden one make 2 + 2 + 1 - 5 = 0.
        const auto worth = [&] {
            double sum = 0;
            for (const auto& word : special) sum += letters.has(word) ? 2 : 0;
            for (const auto& word : common) sum += letters.has(word);
            for (const auto& word : forbidden) sum -= letters.has(word) ? 5 : 0;
            return sum;
        };
        // Changes letters at random, and keeps what makes more words.
        double best = worth();
        for (int tries = 0; tries < 12000; tries++) {
            const size_t place = free[size_t(dice.below(int(free.size())))], other = free[size_t(dice.below(int(free.size())))];
            const char before = letters.at[place], beforeOther = letters.at[other];
            if (dice.below(3) == 0) {
                std::swap(letters.at[place], letters.at[other]);
            } else {
                letters.at[place] = urn[size_t(dice.below(int(urn.size())))];
            }
            const double now = worth();
            // Equal worth is accepted too, so the letters can drift on where no single change
            // helps; the worth itself never falls.
            if (now >= best) {
                best = now;
            } else {
                // This undoes both kinds of change. If both places are the same cell, both letters
                // kept are the same as well.
                letters.at[place] = before;
                letters.at[other] = beforeOther;
            }
        }

        auto& rows = sketch.written[i] = sketch.board;
        for (int y = 0; y < sketch.rows(); y++) {
            for (int x = 0; x < sketch.cols(); x++) {
                auto& code = rows[size_t(y)][size_t(x)];
                if (code != "0" && code != "r") continue;
                const std::string letter(1, letters.at[size_t((y + 1) * WIDTH + x + 1)]);
                code = code == "r" ? letter + "|r" : letter;
            }
        }
    }
    // Only now, since each language starts from a copy of this board.
    sketch.board.clear();
}
