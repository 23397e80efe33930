#pragma once
#include <array>

#include "game/level/display/LevelDataBar.h"
#include "runtime/display/Container.h"
#include "runtime/display/Image.h"
#include "runtime/time/Calls.h"

// The owl's panel on every tenth level: the points to reach, a bar that fills with them, and an owl that doesn't like it.
class MobileLevelDataBossView : public Owner {
public:
    MobileLevelDataBossView(int max, bool isBigBoss);
    void build() { animate(REST); }
    void destroy();

    void refreshValue(int points);

    const Ref<Container> sprite = make<Container>();
    const Ref<LevelDataBar> bar;

private:
    // As they are drawn, from the first frame on.
    enum Mood { REST, REST_BLINK, HIT, WORRIED, WORRIED_BLINK, BEATEN };
    void animate(Mood mood);

    const int max;
    std::array<Ref<Texture>, 6> moods;
    const Ref<Image> owl = make<Image>(nullptr);
    int current = -1;  // mood
    TimedCall next;
};
