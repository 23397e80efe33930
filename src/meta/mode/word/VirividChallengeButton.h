#pragma once
#include "meta/mode/EventMapButton.h"

// Leads from the map to the challenge of the day's words.
class VirividChallengeButton : public EventMapButton {
public:
    // Whether a map with the side modes' entries has it: for a test group, until the day's words have been found.
    static bool isOffered();

    explicit VirividChallengeButton(Container& map) : map(map) {}
    void build();

private:
    Container& map;
};
