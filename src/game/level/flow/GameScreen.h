#pragma once
#include "engine/screen/AbstractScreen.h"
#include "engine/screen/Screen.h"

// Where levels are played. Board and windows lie on layers of their own, so it shows nothing itself.
class GameScreen : public AbstractScreen {
public:
    GameScreen() : AbstractScreen(Screen::GAME) {}

    void show(Container&) override { transitionInComplete(); }
    void hide() override { transitionOutComplete(); }
};
