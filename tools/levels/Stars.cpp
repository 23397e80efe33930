#include "tools/levels/Stars.h"

#include <algorithm>

#include "base/config/LevelGoalType.h"

namespace {

constexpr int STEP = 250;
constexpr double UNLUCKY = 0.05;  // of the quick wins may have too few points

int roundDown(double points) { return std::max(int(points / STEP), 1) * STEP; }

// Points hardly tell a quick win from others. So where quick ones are promised stars, these are cheap for all.
std::array<int, 3> findPoints(const Record& record, const Terms& terms, const std::function<bool(int stars)>& arePromised) {
    if (record.hasGoal(LevelGoalType::POINTS)) {
        const int goal = terms.amounts[0];  // whoever beats an owl has all three
        return {roundDown(goal * 0.5), roundDown(goal * 0.75), goal};
    }
    const auto points = [](const Playthrough& play) { return play.points; };
    // Without the bonus and with the weak robot's short words, to be sure of the lowest.
    const auto hasWon = [](const Playthrough& play) { return play.wins(play.terms); };
    double lowest = record.middle.quantile(0, points, hasWon);
    if (const double least = record.weak.quantile(0, points, hasWon); least > 0) lowest = std::min(lowest, least);

    const auto limit = [&](int stars, double share) {
        const auto scores = [&](const Playthrough& play) { return play.scoresFor(terms); };
        const double usual = record.middle.quantile(1 - share, points, scores);
        const double quick = record.middle.quantile(
            UNLUCKY, points, [&](auto& play) { return scores(play) && Stars::earnedBySpeed(play.needs(terms), terms.moves) >= stars; });
        return quick > 0 && arePromised(stars) ? std::min(usual, quick) : usual;
    };
    return {roundDown(lowest * 0.8), roundDown(limit(2, 0.5)), roundDown(limit(3, 0.15))};
}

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
    return findPoints(record, terms, [&](int stars) { return arePromised(record, terms, stars); });
}

bool Stars::suit(const Record& record, const Terms& terms) {
    constexpr int NEAR = 4 * STEP;
    const auto pointsIf = [&](bool arePromised) {
        return LevelFile::starsOf(LevelFile::withStars(record.file, findPoints(record, terms, [=](int) { return arePromised; })));
    };
    // The first star has a rule of its own, and a cheap second one does no harm.
    const auto points = LevelFile::starsOf(record.file), least = pointsIf(true), most = pointsIf(false);
    return points[1] <= most[1] + NEAR && points[2] <= most[2] + NEAR && points[2] >= least[2] - NEAR;
}
