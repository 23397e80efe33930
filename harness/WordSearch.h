#pragma once
#include <functional>
#include <span>

#include "game/level/rules/PieceView.h"

// Finds every word on a board, as fast as a robot wants to play.
class WordSearch {
public:
    // For the dictionary that ships for the language, but for its rare words, which hardly any player knows. It is read at the first call.
    static const WordSearch& of(std::string_view language);
    // For these words, in any order.
    explicit WordSearch(std::vector<std::string> words);

    using Way = std::span<PieceView* const>;
    using Listener = std::function<void(Way word)>;
    // Tells each word as often as it can be drawn, by its tiles. Those that take no touch are left out.
    void search(const LevelInstancePieces& pieces, const Listener& found) const;
    static std::string spell(Way word);

private:
    // A beginning of words. Those that go on from it lie side by side, in the order of their letters.
    struct Node {
        uint32_t letters : 26 = 0;  // that may come next, a bit for each
        uint32_t isWord : 1 = false;
        uint32_t next = 0;  // the node of the first of them
    };
    struct Walk;
    void grow(std::span<const std::string> words, uint32_t node, size_t depth);

    std::vector<Node> nodes = {Node()};
};
