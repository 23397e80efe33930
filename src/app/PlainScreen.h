/*
 * Declares a screen that keeps one quad from show() until destroy(), also while hidden, and a
 * controller that uses neither argument of its init().
 */
#pragma once
#include "engine/screen/IMainScreen.h"
#include "runtime/display/Quad.h"

// A meadow without anything on it.
class PlainScreen : public AbstractScreen {
public:
    using AbstractScreen::AbstractScreen;

    void show(Container& parent) override;
    void hide() override { transitionOutComplete(); }
    void destroy() override;

private:
    Ref<Quad> ground;
};

class PlainScreenController : public IMainScreen {
public:
    void init(Container& root, AbstractScreen& screen) override;
    void hide() override {}
};
