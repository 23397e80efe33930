#pragma once
#include "runtime/display/Button.h"
#include "runtime/display/TextField.h"

// The way from the map to the daily challenge, at the right edge: the weekday's virivid and the time until midnight. Then it goes, and
// calls `onNewDay` a second later.
class DailyChallengeButton : public Owner {
public:
    explicit DailyChallengeButton(Container& parent, Callback onNewDay);
    void build();
    void show() { container->visible = true; }
    void hide() { container->visible = false; }
    void destroy();

    Ref<TextField> countdown;

private:
    void draw();
    void tick();
    void onClick();

    const Callback onNewDay;
    const double scale;
    const Ref<Container> container = make<Container>();
    Ref<Button> button;
};
