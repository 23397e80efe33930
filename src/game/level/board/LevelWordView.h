#pragma once
#include <optional>
#include <string>

#include "game/level/rules/PieceModel.h"
#include "runtime/core/Owner.h"

class Clip;
class Container;

// The bar above the board: the letters chosen so far, and what they bring or why they are no word. A long word shows the tile that it will
// leave. With a parent it is a drawing on the classic layer; the board has MobileLevelWordView, which follows the same rules.
class LevelWordView : public Owner {
public:
    explicit LevelWordView(Container* parent = nullptr) : parent(parent) {}
    void build();
    virtual void destroy();
    virtual void hide() {}

    // An empty word clears the bar.
    virtual void refreshWord(const std::string& word, bool isValidWord, int points = -1, bool repeatedWord = false);
    void setCurrentAddedWord(const std::string& word);

    Ref<Clip> content;  // none without a parent

protected:
    // What stands beside the word.
    static std::string getExtra(const std::string& word, bool isValidWord, int points, bool repeatedWord);
    // The tile that the word will leave.
    static std::optional<PieceModel> getPreview(const std::string& word, bool isValidWord);

private:
    Container* const parent;
};
