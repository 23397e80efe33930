#include "tools/levels/Tally.h"

#include <algorithm>
#include <cmath>

double Share::doubt() const {
    const double mild = (value * plays + 1) / (plays + 2);  // no few plays make anything certain
    return std::sqrt(mild * (1 - mild) / std::max(plays, 1));
}

Share Tally::wins(const Terms& terms, size_t language) const {
    Share share;
    for (const auto& play : plays[language]) {
        if (play.tellsOf(terms)) share.plays++, share.value += play.wins(terms);
    }
    share.value /= std::max(share.plays, 1);
    return share;
}

Share Tally::wins(const Terms& terms) const {
    double sum = 0, variance = 0;
    for (size_t language = 0; language < plays.size(); language++) {
        const auto share = wins(terms, language);
        if (share.plays == 0) return {};
        sum += share.value;
        variance += 1.0 / share.plays;
    }
    const double count = double(plays.size());
    return {sum / count, int(std::lround(count * count / variance))};
}

Share Tally::share(const Question& isOne, const Question& isAsked) const {
    Share share;
    for (const auto& language : plays) {
        for (const auto& play : language) {
            if (!isAsked || isAsked(play)) share.plays++, share.value += isOne(play);
        }
    }
    share.value /= std::max(share.plays, 1);
    return share;
}

double Tally::quantile(double share, const std::function<double(const Play&)>& measure, const Question& isAsked) const {
    std::vector<double> values;
    for (const auto& language : plays) {
        for (const auto& play : language) {
            if (!isAsked || isAsked(play)) values.push_back(measure(play));
        }
    }
    if (values.empty()) return 0;
    const auto place = values.begin() + long(std::min(share * double(values.size()), double(values.size() - 1)));
    std::nth_element(values.begin(), place, values.end());
    return *place;
}

std::array<double, 5> Tally::lags(const Terms& terms) const {
    std::array<double, 5> lags{};
    for (int moves = terms.moves - 1; moves <= terms.moves + 1; moves++) {
        const Terms near{moves, terms.amounts};
        const auto all = wins(near);
        for (size_t language = 0; language < lags.size() && all.plays > 0; language++)
            lags[language] += (all.value - wins(near, language).value) / 3;
    }
    return lags;
}

double Tally::sight() const { return std::min(quantile(0.5, &Play::firstSight) / 1.4, quantile(0.05, &Play::leastSight) / 0.4); }

Share Tally::nearLosses(const Terms& terms) const {
    const Terms longer{terms.moves + 3, terms.amounts};
    return share([&](auto& play) { return play.wins(longer); }, [&](auto& play) { return play.tellsOf(longer) && !play.wins(terms); });
}

Share Tally::balance(const Terms& terms) const {
    const auto isLast = [&](size_t goal) {
        return share([&](auto& play) { return play.reaches(goal, terms.amounts[goal]) == play.needs(terms); });
    };
    return std::min(isLast(0), isLast(1), [](auto& one, auto& other) { return one.value < other.value; });
}
