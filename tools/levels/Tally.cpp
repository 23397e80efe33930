/*
 * Turns the single plays of a robot into shares, quantiles and means. Most questions end in the
 * share of one language, where one test picks the plays that count and another those that fit.
 * Joined shares either weigh languages equally, as wins does, or pool all plays, as the other
 * share does. A result with 0 plays means that nothing is known.
 */
#include "tools/levels/Tally.h"

#include <algorithm>
#include <cmath>

// Half won of 100 plays gives 0.05. All won of 20 still gives about 0.047 instead of 0, and no
// plays at all give 0.5.
double Share::doubt() const {
    const double mild = (value * plays + 1) / (plays + 2);  // no few plays make anything certain
    return std::sqrt(mild * (1 - mild) / std::max(plays, 1));
}

Share Tally::wins(const Terms& terms, size_t language) const {
    return share(
        language, [&](auto& play) { return play.wins(terms); }, [&](auto& play) { return play.tellsOf(terms); });
}

Share Tally::wins(const Terms& terms) const {
    double sum = 0, variance = 0;
    for (size_t language = 0; language < plays.size(); language++) {
        const auto share = wins(terms, language);
        // One language without telling plays makes the whole answer unknown, since a mean of the
        // others would be lopsided.
        if (share.plays == 0) return {};
        sum += share.value;
        variance += 1.0 / share.plays;
    }
    const double count = double(plays.size());
    // The count is what equally spread plays would need for the same doubt: five languages with 10
    // each give 25 / 0.5 = 50, but one with 10 and four with 50 give 139, not 210.
    return {sum / count, int(std::lround(count * count / variance))};
}

Share Tally::share(const Question& isOne, const Question& isAsked) const {
    Share sum;
    for (size_t language = 0; language < plays.size(); language++) {
        const auto one = share(language, isOne, isAsked);
        sum.plays += one.plays;
        // Back from a share to a number of plays, so that languages weigh by how much they played.
        sum.value += one.value * one.plays;
    }
    sum.value /= std::max(sum.plays, 1);
    return sum;
}

Share Tally::share(size_t language, const Question& isOne, const Question& isAsked) const {
    Share share;
    for (const auto& play : plays[language]) {
        if (!isAsked || isAsked(play)) share.plays++, share.value += isOne(play);
    }
    share.value /= std::max(share.plays, 1);
    return share;
}

double Tally::quantile(double share, const std::function<double(const Playthrough&)>& measure, const Question& isAsked) const {
    std::vector<double> values;
    for (const auto& language : plays) {
        for (const auto& play : language) {
            if (!isAsked || isAsked(play)) values.push_back(measure(play));
        }
    }
    if (values.empty()) return 0;
    // Half of 10 values is index 5; a share of 1 is held at the last one.
    const auto place = values.begin() + long(std::min(share * double(values.size()), double(values.size() - 1)));
    std::nth_element(values.begin(), place, values.end());
    return *place;
}

double Tally::mean(const std::function<double(const Playthrough&)>& measure) const {
    double sum = 0;
    for (const auto& language : plays) {
        for (const auto& play : language) sum += measure(play);
    }
    return sum / std::max(count(), 1);
}

int Tally::count() const {
    size_t sum = 0;
    for (const auto& language : plays) sum += language.size();
    return int(sum);
}

// Tries one move more at a time until the share is reached, then goes back in a straight line:
// with 0.4 won at 10 moves and 0.6 at 11, a share of 0.5 gives 10.5.
double Tally::movesFor(double share, const std::array<int, 2>& amounts) const {
    double before = 0;
    for (int moves = 1;; moves++) {
        const auto won = wins({moves, amounts});
        if (won.plays == 0) return moves - 1 + (share - before) / 0.1;  // beyond what was played, a move brings about so much
        if (won.value >= share) return moves - (won.value - share) / (won.value - before);
        before = won.value;
    }
}

// Above 0 for a language that wins less than the mean, below 0 for one that wins more.
double Tally::lag(const Terms& terms, size_t language) const {
    const auto all = wins(terms);
    return all.plays > 0 ? all.value - wins(terms, language).value : 0;
}

Share Tally::nearLosses(const Terms& terms) const {
    const Terms longer{terms.moves + Playthrough::NEAR, terms.amounts};
    // Losses count only if the play can also be judged with the longer terms.
    return share([&](auto& play) { return play.wins(longer); }, [&](auto& play) { return play.tellsOf(longer) && !play.wins(terms); });
}

Share Tally::isLast(size_t goal, const Terms& terms) const {
    const auto reaches = [&](const Playthrough& play, size_t goal) { return play.reaches(goal, terms.amounts[goal]); };
    // Plays that reach neither goal are left out. If both are met in the same move, each counts as
    // last.
    return share([&](auto& play) { return reaches(play, goal) == play.needs(terms); },
                 [&](auto& play) { return play.tellsOf(terms) && std::min(reaches(play, 0), reaches(play, 1)) < Playthrough::NEVER; });
}
