#pragma once
#include <functional>
#include <optional>
#include <string>

#include "harness/Robot.h"

// Goes along the road in a game that has been started, by nothing but touches: through the map, windows, lessons and levels. It gives up a
// lost level and tries again, and waits for lives when it has none.
class Traveller {
public:
    explicit Traveller(Robot::Skill skill) : skill(skill) {}

    // Hears what is on the screen ("3-result") whenever the traveller has looked at it and is about to touch it.
    std::function<void(const std::string& sight)> onSight = [](auto&) {};

    // Asked before all else, again and again: true when it has touched something.
    std::function<bool()> ownWay = [] { return false; };

    bool takesBoosters = false;  // the first of each window, until the gold is missing

    // Until that level's window is open, and it is the highest. Throws when the game offers no way on.
    void travelTo(int level);
    // Closes windows and plays an open level to its end, until the map has been free for some seconds.
    void returnToMap();
    // Waits until there is something to do, and does it.
    void goOn();

private:
    bool tryToGoOn();
    bool tryToPlay();
    void look(std::string_view sight, double seconds = 1.5);
    void waitForLife();
    [[noreturn]] void giveUp() const;

    const Robot::Skill skill;
    std::optional<Robot> robot;  // from the first word on
    std::string language;        // that it knows
    std::string lastSight;
    bool isReturning = false;
    double waited = 0;  // seconds in which there was nothing to do
};
