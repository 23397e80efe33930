#pragma once
#include "meta/mode/EventMapButton.h"

class SeasonCountdown;

// Leads from the map to the seasonal event, and counts down to its end.
class ChristmasEventButton : public EventMapButton {
public:
    // Whether a map with the side modes' entries has it: in the season, for a test group of experienced players.
    static bool isOffered();

    explicit ChristmasEventButton(Container& map) : map(map) {}
    void build();

    void destroy() override;

private:
    void onClick();

    Container& map;
    Ref<SeasonCountdown> countdown;
};
