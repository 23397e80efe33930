#pragma once
#include "engine/screen/IMainScreen.h"

// Starts the current level when the game's screen opens, and hands it to the result when it is over.
class GameController : public IMainScreen {
public:
    static GameController& getInstance() { return single<GameController>(); }

    void init(Container& root, AbstractScreen& screen) override;
    void hide() override;

    void initGame();  // each attempt

    // What the board is made of. On the way to a level it is read behind the tip.
    void loadPictures();
    void letGoOfPictures() { pictures = nullptr; }

private:
    void onGameOver();

    Ref<const void> pictures;
};
