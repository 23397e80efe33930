#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

// The one answer to whether something is a word now.
class WordsModel {
public:
    // The first levels, and whatever lesson runs, take only the words that they teach. Else the dictionary decides. Without a current
    // level, no word is valid.
    bool isValidWord(std::string_view word) const;

    // Words of five letters by their first: a random sample that boards are laid out with. Empty until one needs it.
    static constexpr int WORD_SIZE = 5;
    using GridWords = std::map<char, std::vector<std::string>>;
    GridWords dVWords;
    // Chosen by hand, for boards whose words lie whole in their rows: everybody knows them, and they offend nobody,
    // not even where a lesson puts a letter or a box of its own into them.
    GridWords everydayWords;
};
