#include "tools/levels/Stars.h"

#include <algorithm>

#include "base/config/LevelGoalType.h"

namespace {

constexpr int STEP = 250;
constexpr double UNLUCKY = 0.05;  // of the quick wins may have too few points

int roundDown(double points) { return std::max(int(points / STEP), 1) * STEP; }

}

int Stars::earnedBySpeed(int needed, int moves) {
    const int left = moves - needed;
    return 3 * left >= 2 * moves ? 3 : 2 * left >= moves ? 2 : 1;
}

bool Stars::arePromised(const Record& record, const Terms& terms, int stars) {
    constexpr double FEWEST[] = {0, 0, 0.01, 0.05};
    const auto isQuick = [&](auto& play) { return earnedBySpeed(play.needs(terms), terms.moves) >= stars; };
    return record.middle.share(isQuick, [&](auto& play) { return play.scoresFor(terms); }).value >= FEWEST[stars];
}

std::array<int, 3> Stars::pointsOf(const Record& record, const Terms& terms) {
    if (record.hasGoal(LevelGoalType::POINTS)) {
        const int goal = terms.amounts[0];  // whoever beats an owl has all three
        return {roundDown(goal * 0.5), roundDown(goal * 0.75), goal};
    }
    const auto points = [](const Playthrough& play) { return play.points; };
    // Without the bonus and with the weak robot's short words, to be sure of the lowest.
    const auto hasWon = [](const Playthrough& play) { return play.wins(play.terms); };
    double lowest = record.middle.quantile(0, points, hasWon);
    if (const double least = record.weak.quantile(0, points, hasWon); least > 0) lowest = std::min(lowest, least);

    // Points hardly tell a quick win from others. So where quick ones are promised stars, these are cheap for all.
    const auto limit = [&](int stars, double share) {
        const auto scores = [&](const Playthrough& play) { return play.scoresFor(terms); };
        const double usual = record.middle.quantile(1 - share, points, scores);
        if (!arePromised(record, terms, stars)) return usual;
        return std::min(usual, record.middle.quantile(UNLUCKY, points, [&](auto& play) {
            return scores(play) && earnedBySpeed(play.needs(terms), terms.moves) >= stars;
        }));
    };
    return {roundDown(lowest * 0.8), roundDown(limit(2, 0.5)), roundDown(limit(3, 0.15))};
}

bool Stars::areNear(const std::array<int, 3>& some, const std::array<int, 3>& others) {
    constexpr int NEAR = 2 * STEP;
    return std::ranges::equal(some, others, [](int one, int other) { return std::abs(one - other) <= NEAR; });
}
