#pragma once
#include "game/tutorial/MobileTutorialLevel.h"

class TutorialHand;
struct Touch;

// A lesson of words to draw, each shown by a hand. A step without cells gives the board free, for any word.
class TutorialWords : public MobileTutorialLevel {
public:
    using Words = std::vector<std::vector<Cell>>;

    // `text` is the number of its texts. The bubble stands above the word, or hangs below it.
    TutorialWords(int text, Words words, bool isBelow = false) : text(text), words(std::move(words)), isBelow(isBelow) {}

    void create() override;

protected:
    int countSteps() const override { return int(words.size()); }
    void clear() override;

private:
    const std::vector<Cell>& cells() const { return words[size_t(current)]; }
    bool hasWord() const;
    void showBoard();
    void showWord();
    void onTouch(const Touch& touch);

    const int text;
    const Words words;
    const bool isBelow;
    Ref<TutorialHand> hand;
    Ref<DisplayObject> lines;  // from tile to tile: those of the board lie in the dark
};
