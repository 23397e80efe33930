#pragma once
#include <optional>
#include <span>

#include "harness/Robot.h"
#include "tools/levels/Tally.h"

// A level, and how the three robots have fared on it.
struct Record {
    Value file;
    Tally weak, middle, strong;

    Tally& of(Robot::Skill skill) { return skill == Robot::weak ? weak : skill == Robot::middle ? middle : strong; }
    double target() const;
    bool hasGoal(std::string_view type) const;
    bool hasHats() const;  // only then the strong robot plays
};

// What robots measured, and how far chance alone leads it astray.
struct Figure {
    double value = 0, doubt = 0;
};

// What a level must keep in play. The tuner rejects boards by these rules, and the report counts those that keep them.
struct Rule {
    const char *name, *text;
    Robot::Skill robot;  // whose plays tell
    // None where the rule does not apply, or nothing has been played yet.
    std::optional<Figure> (*measure)(const Record&, const Terms&);
    enum Side { atLeast, atMost } side;
    double limit;
    double weight;  // of a miss, beside the same miss of the wave; 0 where the tuner can't tell
    // Where the worst language counts: what each of them has.
    std::optional<Figure> (*measureIn)(const Record&, const Terms&, size_t language) = nullptr;

    // How far a figure is on the right side of the limit.
    double slack(const Figure& figure) const;
    // Whether it is so far on the wrong side that chance is no excuse: else other levels would break the rule at each measurement.
    bool isBroken(const Figure& figure) const { return slack(figure) + 2 * figure.doubt < 0; }

    static std::span<const Rule> all();
    static const Rule& named(std::string_view name);
};
