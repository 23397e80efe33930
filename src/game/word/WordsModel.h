#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Where the player is. The first levels, and whatever lesson runs, take only the words that they teach.
struct WordSituation {
    std::optional<int> level;           // the number of the current one
    int maxLevel = 1;                   // the highest that is open
    std::optional<int> lessonStep;      // of the lesson or the power hint that is running
    std::vector<std::string> dayWords;  // of the day's challenge, while it is played
};

// The one answer to whether something is a word now.
class WordsModel {
public:
    static inline std::function<WordSituation()> situation = [] { return WordSituation(); };  // the level flow tells it

    bool isValidWord(std::string_view word) const;

    // Words of five letters by their first: a random sample that boards are laid out with. Empty until the first level that uses it.
    static constexpr int WORD_SIZE = 5;
    using GridWords = std::map<char, std::vector<std::string>>;
    GridWords dVWords;
};
