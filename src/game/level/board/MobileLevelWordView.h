#pragma once
#include "runtime/display/Image.h"
#include "runtime/display/TextField.h"

class MobilePieceView;

// The bar above the board: the letters chosen so far, and what they bring or why they are no word. A long word shows the tile that it will
// leave.
class MobileLevelWordView : public Owner {
public:
    void build();
    void destroy();
    void hide();  // only the tile; the rest goes with the board

    // An empty word clears the bar.
    void refreshWord(const std::string& text, bool isValidWord, int points = -1, bool repeatedWord = false);
    // Clears it too; the word itself springs up and away when it has been played, and is shaken off when not.
    void dismissWord(bool wasPlayed);

private:
    void refreshIndex();
    void showBackdrop(bool isShown);
    void showPiece(const std::string& text);
    void center(TextField& field, double x, double width, double room) const;

    double scale = 1;  // of everything around the board
    int minus = 0;     // on tall screens the bar is wider than the screen: so much to the left
    bool canUpdateIndex = true;
    bool hasBackdrop = false;
    Ref<TextField> word, extra;
    Ref<Container> dismissed = make<Container>();
    Ref<Image> rightContainer;
    Ref<Container> preview = make<Container>();
    Ref<MobilePieceView> piece;
};
