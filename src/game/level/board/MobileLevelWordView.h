#pragma once
#include "game/level/board/LevelWordView.h"
#include "runtime/display/Image.h"
#include "runtime/display/TextField.h"

class MobilePieceView;

// The word bar as the board has it: pictures and bitmap fonts that move.
class MobileLevelWordView : public LevelWordView {
public:
    void build();
    void destroy() override;
    void hide() override;  // only the tile; the rest goes with the board

    void refreshWord(const std::string& text, bool isValidWord, int points = -1, bool repeatedWord = false) override;
    // Clears the bar; the word itself springs up and away when it has been played, and is shaken off when not.
    void dismissWord(bool wasPlayed);

    // Above a lesson's darkness, or back among the board's things.
    void lift(bool isUp);

private:
    void refreshIndex();
    void showBackdrop(bool isShown);
    void showPiece(const PieceModel& tile);
    void center(TextField& field, double x, double width, double room) const;

    double scale = 1;  // of everything around the board
    int minus = 0;     // on tall screens the bar is wider than the screen: so much to the left
    bool canUpdateIndex = true;
    bool hasBackdrop = false;
    bool isLifted = false;
    Ref<TextField> word, extra;
    Ref<Container> dismissed = make<Container>();
    Ref<Image> rightContainer;
    Ref<Container> preview = make<Container>();
    Ref<MobilePieceView> piece;
};
