/*
 * Finds the words that can be traced on a board from neighbour to neighbour, using no cell twice
 * in a word. The constructor sorts the words and grow() makes a tree of letters from them, kept in
 * one array of nodes. search() follows tree and board together and leaves a path as soon as no
 * word goes on that way. Words must be distinct and written in the capitals A to Z.
 */
#include "tests/support/WordSearch.h"

#include <algorithm>
#include <bit>

#include "game/level/rules/LevelInstancePieces.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Database.h"
#include "runtime/storage/Files.h"

namespace {
std::vector<std::string> readDictionary(std::string_view language) {
    Database dictionary(Files::package / Text::join("assets/runemeadow_", language, ".db"));
    std::vector<std::string> words;
    for (char letter = 'a'; letter <= 'z'; letter++) {
        for (const auto& row : dictionary.run(Text::join("SELECT word FROM words_", letter))) words.push_back(row["word"].toText());
    }
    return words;
}
}

WordSearch::WordSearch(std::string_view language) : WordSearch(readDictionary(language)) {}

WordSearch::WordSearch(std::vector<std::string> words) {
    // grow() needs this order: words with the same beginning lie together, and a word comes before
    // its longer forms.
    std::sort(words.begin(), words.end());
    grow(words, 0, 0);
}

// `words` all begin like `node`, for `depth` letters.
void WordSearch::grow(std::span<const std::string> words, uint32_t node, size_t depth) {
    if (!words.empty() && words.front().size() == depth) {
        nodes[node].isWord = true;
        words = words.subspan(1);
    }
    // A node's children must lie side by side from here, so all are added before any of them grows
    // children of its own.
    const auto next = uint32_t(nodes.size());
    std::vector<std::span<const std::string>> groups;
    while (!words.empty()) {
        const char letter = words.front()[depth];
        const auto end = std::find_if(words.begin(), words.end(), [&](auto& word) { return word[depth] != letter; });
        groups.emplace_back(words.begin(), end);
        words = {end, words.end()};
        nodes[node].letters |= 1u << (letter - 'A');
        nodes.emplace_back();
    }
    nodes[node].next = next;
    for (size_t i = 0; i < groups.size(); i++) grow(groups[i], next + uint32_t(i), depth + 1);
}

void WordSearch::search(const LevelInstancePieces& pieces, const std::function<void(std::string_view, Way)>& found) const {
    // The board with an edge around it, so that every cell has eight neighbours.
    const int width = pieces.col + 2;
    struct Place {
        PieceView* piece = nullptr;
        uint32_t letter = 0;  // its bit; 0 when it can't be used now
    };
    // The edge keeps letter 0, so a step off the board ends at once without a check of its bounds.
    // With 7 columns the width is 9, and the cell (0, 0) lies at 10.
    std::vector<Place> places(size_t(width * (pieces.row + 2)));
    for (const auto& piece : pieces.vPieces()) {
        const bool canUse = piece->hasEvent && piece->isLetter() && piece->letter && !pieces.level->getCell(piece->grid()).hasIce;
        if (canUse) places[size_t((piece->grid().y + 1) * width + piece->grid().x + 1)] = {piece.get(), 1u << (piece->letter - 'A')};
    }

    std::string word;
    std::vector<PieceView*> way;
    const int steps[] = {-width - 1, -width, -width + 1, -1, 1, width - 1, width, width + 1};
    const auto enter = [&](auto& enter, const Node& from, int at) {
        auto& place = places[size_t(at)];
        const auto letter = place.letter;
        if (!(letter & from.letters)) return;
        // Counts the children before this letter. If A, C and T can follow, C has one lower bit
        // set and is the child at next + 1.
        const auto& node = nodes[from.next + uint32_t(std::popcount(from.letters & (letter - 1)))];
        // Taken while the path goes on, so that it can't cross itself; put back below for other
        // paths.
        place.letter = 0;
        way.push_back(place.piece);
        word += place.piece->letter;
        // `word` changes as the search goes on, so its view holds only during the call. A word
        // with several paths is reported for each.
        if (node.isWord) found(word, way);
        if (node.letters) {
            for (const int step : steps) enter(enter, node, at + step);
        }
        word.pop_back();
        way.pop_back();
        place.letter = letter;
    };
    for (int at = width + 1; at < int(places.size()) - width - 1; at++) enter(enter, nodes[0], at);
}
