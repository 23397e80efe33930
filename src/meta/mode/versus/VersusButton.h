#pragma once
#include "meta/mode/EventMapButton.h"

// Leads from the map to the friend challenges, and tells how many wait for the player.
class VersusButton : public EventMapButton {
public:
    // Puts one on the map as soon as challenges and friends are known, if the player may have friend challenges.
    static void offer(Container& map);

    explicit VersusButton(Container& map) : map(map) {}
    void build();

    void destroy() override;

private:
    void onClick();

    Container& map;
};
