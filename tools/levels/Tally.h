#pragma once
#include <functional>
#include <vector>

#include "tools/levels/Playthrough.h"

// A share of plays, 0 to 1, and how many it was counted on.
struct Share {
    double value = 0;
    int plays = 0;
    // How far chance alone leads it astray: the standard error.
    double doubt() const;
};

// The plays of one robot on one board, and what they say of it.
struct Tally {
    std::array<std::vector<Playthrough>, 5> plays;  // by language, as Sketch::LANGUAGES has them

    // Each language counts the same, however often it has played.
    Share wins(const Terms& terms) const;
    Share wins(const Terms& terms, size_t language) const;
    // Of all plays, or of those that are of a kind.
    using Question = std::function<bool(const Playthrough&)>;
    Share share(const Question& isOne, const Question& isAsked = {}) const;
    Share share(size_t language, const Question& isOne, const Question& isAsked) const;
    // What lies at that share of the plays that are asked, from the least up.
    double quantile(double share, const std::function<double(const Playthrough&)>& measure, const Question& isAsked = {}) const;
    double mean(const std::function<double(const Playthrough&)>& measure) const;
    int count() const;

    // The moves by which that share of the plays has won, with a fraction for what lies between two.
    double movesFor(double share, const std::array<int, 2>& amounts) const;
    // How far a language is below the mean.
    double lag(const Terms& terms, size_t language) const;
    // Of the losses, those that lack three moves or fewer.
    Share nearLosses(const Terms& terms) const;
    // How often one of two goals is the last to be met.
    Share isLast(size_t goal, const Terms& terms) const;
};
