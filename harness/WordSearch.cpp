#include "harness/WordSearch.h"

#include <algorithm>
#include <bit>
#include <map>

#include "game/level/rules/LevelInstancePieces.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Database.h"
#include "runtime/storage/Files.h"

namespace {
std::vector<std::string> readDictionary(std::string_view language) {
    Database dictionary(Files::package / Text::join("assets/runemeadow_", language, ".db"));
    std::vector<std::string> words;
    for (char letter = 'a'; letter <= 'z'; letter++) {
        const auto all =
            dictionary.run(Text::join("SELECT group_concat(word, ' ') AS words FROM words_", letter, " WHERE NOT isRare"))[0]["words"];
        if (!all.isNull()) std::ranges::move(Text::split(all.toText(), " "), std::back_inserter(words));
    }
    return words;
}
}

const WordSearch& WordSearch::of(std::string_view language) {
    static std::map<std::string, WordSearch, std::less<>> all;
    const auto known = all.find(language);
    return known != all.end() ? known->second : all.emplace(language, readDictionary(language)).first->second;
}

WordSearch::WordSearch(std::vector<std::string> words) {
    std::sort(words.begin(), words.end());
    grow(words, 0, 0);
}

// `words` all begin like `node`, for `depth` letters.
void WordSearch::grow(std::span<const std::string> words, uint32_t node, size_t depth) {
    if (!words.empty() && words.front().size() == depth) {
        nodes[node].isWord = true;
        words = words.subspan(1);
    }
    const auto countAlike = [&](std::span<const std::string> rest) {
        const auto end = std::ranges::find_if(rest, [&](auto& word) { return word[depth] != rest.front()[depth]; });
        return size_t(end - rest.begin());
    };
    auto next = uint32_t(nodes.size());
    nodes[node].next = next;
    for (auto rest = words; !rest.empty(); rest = rest.subspan(countAlike(rest))) {
        nodes[node].letters |= 1u << (rest.front()[depth] - 'A');
        nodes.emplace_back();
    }
    for (auto rest = words; !rest.empty(); rest = rest.subspan(countAlike(rest))) grow(rest.first(countAlike(rest)), next++, depth + 1);
}

std::string WordSearch::spell(Way word) {
    std::string letters;
    for (const auto* const piece : word) letters += piece->letter;
    return letters;
}

// All ways over one board.
struct WordSearch::Walk {
    // The largest board with an edge around it, so that every cell has eight neighbours.
    static constexpr int WIDTH = 11, CELLS = WIDTH * WIDTH;
    static constexpr int STEPS[] = {-WIDTH - 1, -WIDTH, -WIDTH + 1, -1, 1, WIDTH - 1, WIDTH, WIDTH + 1};

    const std::vector<Node>& nodes;
    const Listener& found;
    PieceView* tiles[CELLS] = {};
    uint32_t letters[CELLS] = {};  // as bits; 0 where none can be used now
    PieceView* way[CELLS] = {};

    // Without the processor's own instruction, which not all have, the library's count is a call.
    static uint32_t countBits(uint32_t bits) {
        bits -= bits >> 1 & 0x55555555;
        bits = (bits & 0x33333333) + (bits >> 2 & 0x33333333);
        return ((bits + (bits >> 4)) & 0x0F0F0F0F) * 0x01010101 >> 24;
    }

    // The letter `at` that cell follows the `length` letters that have led to `from`.
    void enter(Node from, int at, size_t length) {
        const uint32_t letter = letters[at];
        const Node node = nodes[from.next + countBits(from.letters & (letter - 1))];
        way[length++] = tiles[at];
        if (node.isWord) found({way, length});

        // Which neighbours fit is a matter of luck: all eight are asked before any branch depends on it.
        uint32_t fitting = 0;
#pragma GCC unroll 8
        for (int i = 0; i < 8; i++) fitting |= uint32_t((letters[at + STEPS[i]] & node.letters) != 0) << i;
        if (!fitting) return;
        __builtin_prefetch(&nodes[node.next]);
        letters[at] = 0;
        for (; fitting; fitting &= fitting - 1) enter(node, at + STEPS[std::countr_zero(fitting)], length);
        letters[at] = letter;
    }
};

void WordSearch::search(const LevelInstancePieces& pieces, const Listener& found) const {
    Walk walk{nodes, found};
    for (const auto& piece : pieces.vPieces()) {
        if (!piece->hasEvent || !piece->isLetter() || !piece->letter) continue;
        if (!pieces.isOnBoard(piece->grid()) || pieces.level->getCell(piece->grid()).hasIce) continue;
        const int at = (piece->grid().y + 1) * Walk::WIDTH + piece->grid().x + 1;
        walk.tiles[at] = piece.get();
        walk.letters[at] = 1u << (piece->letter - 'A');
    }
    for (int at = 0; at < Walk::CELLS; at++) {
        if (walk.letters[at] & nodes[0].letters) walk.enter(nodes[0], at, 0);
    }
}
