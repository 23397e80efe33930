#pragma once
#include "engine/screen/IMainScreen.h"

// Starts the current level when the game's screen opens, and hands it to the result when it is over.
class GameController : public IMainScreen {
public:
    static GameController& getInstance() { return single<GameController>(); }

    void init(Container& root, AbstractScreen& screen) override;
    void hide() override;

    void initGame();  // each attempt

    // What all levels are made of, once. It goes to the graphics card a little at a time, best while the player is on the map.
    static void loadPictures();

private:
    void onGameOver();
};
