#include "tools/levels/Tuner.h"

#include <cmath>
#include <iostream>
#include <numeric>

#include "game/level/rules/LevelGoalType.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "tools/levels/Checker.h"
#include "tools/levels/Crowd.h"
#include "tools/levels/Wave.h"

namespace {

using Attempts = std::vector<Attempt>;

constexpr int FEWEST = 6, MOST = 13;  // moves of a level that is neither a moment nor a wall
constexpr int PLENTY = 21;            // who needs more has lost
constexpr int OWL_MOVES = 12;
constexpr int UNREACHABLE = 999999;

bool isOwl(int level) { return level % 10 == 0; }

Value with(const Value& file, std::string_view key, const Value& value) {
    Value changed = Value::Object(file.object());
    changed.set(key, value);
    return changed;
}

Value withGoal(const Value& file, int amount) { return with(file, "goals", Value::List{with(file["goals"].at(0), "amount", amount)}); }

// A file that gives so many moves at the first try. The game takes two away from most levels, which come back after a loss, and adds some
// to late ones with hard illusions.
Value withMoves(int level, const Value& file, int moves) {
    const auto plain = with(file, "challenge_value", moves);
    const auto design = LevelDesign::read(std::to_string(level), plain);
    int sum = 0;
    bool hasWords = false;
    for (const auto& goal : design.vGoals) {
        sum += goal.amount;
        hasWords |= goal.type == LevelGoalType::WORDS;
    }
    const bool isCut = level > 21 && !hasWords && sum >= 4 && moves >= 6;
    return with(file, "challenge_value", moves - (design.challengeValue - moves) + (isCut ? 2 : 0));
}

double share(const Attempts& attempts, const auto& isOne) {
    return double(std::count_if(attempts.begin(), attempts.end(), isOne)) / double(attempts.size());
}
double shareWithin(const Attempts& attempts, int moves) {
    return share(attempts, [&](auto& attempt) { return attempt.isWon && attempt.words <= moves; });
}
// How far the worst language is below the mean.
double gapOf(const Attempts& attempts, int moves) {
    const size_t each = attempts.size() / std::size(Sketch::LANGUAGES);
    double worst = 1;
    for (size_t begin = 0; begin < attempts.size(); begin += each)
        worst = std::min(worst, shareWithin({attempts.begin() + long(begin), attempts.begin() + long(begin + each)}, moves));
    return shareWithin(attempts, moves) - worst;
}

// The value below which that share of all lies.
double quantile(std::vector<double> values, double share) {
    if (values.empty()) return 0;
    const auto place = values.begin() + long(std::min(share * double(values.size()), double(values.size() - 1)));
    std::nth_element(values.begin(), place, values.end());
    return *place;
}
std::vector<double> pointsOf(const Attempts& attempts, bool onlyWon) {
    std::vector<double> points;
    for (const auto& attempt : attempts) {
        if (attempt.isWon || !onlyWon) points.push_back(attempt.points);
    }
    return points;
}
int roundDown(double points) { return int(points / 250) * 250; }

// Points for one, two and three stars, from plays without a limit: how they would have ended with so many moves.
Value withStars(int level, const Value& file, const Attempts& attempts, int moves) {
    constexpr int MOVE = 1100;  // what a move that is left brings, on average
    std::vector<double> points;
    for (const auto& attempt : attempts) {
        if (attempt.isWon && attempt.words <= moves) points.push_back(attempt.points + MOVE * (moves - attempt.words));
    }
    const auto stars = [&](int first) {
        const int second = std::max(roundDown(quantile(points, 0.5)), first + 250);
        return with(file, "stars_points", Value::List{first, second, std::max(roundDown(quantile(points, 0.85)), second + 250)});
    };
    // The game has a limit of its own for the first.
    const int least = std::max(roundDown(quantile(points, 0)), 250);
    return stars(LevelDesign::read(std::to_string(level), stars(least)).vStarPoints.front());
}

}

std::filesystem::path Tuner::pathOf(int level) const {
    const auto number = std::to_string(level);
    return folder / ("level_" + std::string(number.size() < 3 ? 3 - number.size() : 0, '0') + number + ".json");
}

Tuner::Draft Tuner::begin(int level) const {
    Draft draft;
    draft.level = level;
    if (!road.drawnBoard(level)) draft.size = road.movesOf(level) ? road.movesOf(level) : 7 + level * 7 % 5;
    return draft;
}

Value Tuner::sketch(int level) const {
    auto draft = begin(level);
    return draw(draft) ? draft.file : Value();
}

// Another board for the level, that keeps all rules. False when there is none.
bool Tuner::draw(Draft& draft) const {
    for (int tries = 0; tries < 300; tries++, draft.variant++) {
        auto sketch = road.drawnBoard(draft.level);
        const bool isDrawn = sketch.has_value();
        if (isDrawn) {
            // The board stays; if it takes too long, not all is asked for.
            for (auto& goal : sketch->goals) {
                if (goal.type == LevelGoalType::WORDS) continue;
                const int most = sketch->supplyOf(goal.type), wanted = goal.amount ? goal.amount : most;
                goal.amount = std::max(int(std::lround(wanted * draft.size / 9)), 1);
                if (most > 0) goal.amount = std::min(goal.amount, most);
            }
            if (!sketch->land.empty()) writer.write(*sketch, sketch->land);
        } else {
            sketch = painter.paint(road.wishOf(draft.level), draft.variant, draft.size);
            if (sketch->goals.empty()) continue;
        }
        draft.file = sketch->toFile(10);
        try {
            Checker::check(draft.level, draft.file);
            return true;
        } catch (const LevelError& error) {
            if (isDrawn || tries == 299) {
                std::cout << "level " << draft.level << ": " << error.what() << std::endl;
                return false;
            }
        }
    }
    return false;
}

// Lets robots play without a limit, and finds the moves that bring the level nearest to its target.
void Tuner::judge(std::vector<Draft*>& drafts, int plays, uint64_t seed) const {
    std::vector<Crowd::Job> jobs;
    for (const auto* const draft : drafts) {
        const auto file = isOwl(draft->level) ? withGoal(draft->file, UNREACHABLE) : draft->file;
        jobs.push_back({draft->level, withMoves(draft->level, file, isOwl(draft->level) ? OWL_MOVES : PLENTY)});
    }
    const auto middle = Crowd::play(jobs, {Robot::middle, plays, false, seed});
    const auto weak = Crowd::play(jobs, {Robot::weak, std::max(plays / 4, 2), false, seed});
    for (size_t i = 0; i < drafts.size(); i++) {
        auto& draft = *drafts[i];
        const double target = Wave::targetOf(draft.level);
        const double burst = share(weak[i], [](auto&attempt) { return attempt.hasBurst; }),
                     stuck = share(middle[i], [](auto&attempt) { return attempt.isStuck; });
        draft.error = 4 * std::max(burst - 0.1, 0.0) + 4 * stuck;
        if (isOwl(draft.level)) {
            draft.moves = OWL_MOVES;
            const int goal = std::max(roundDown(quantile(pointsOf(middle[i], false), 1 - target)), 1000);
            draft.file = with(withGoal(draft.file, goal), "stars_points", Value::List{goal / 2, goal * 3 / 4, goal});
            continue;
        }
        const int wanted = road.movesOf(draft.level), fewest = wanted ? wanted : FEWEST, most = wanted ? wanted : MOST;
        // Where the game gives nothing after a loss, weak players need their chance at once.
        const auto chance = [&](int moves) {
            const bool isHelped = withMoves(draft.level, draft.file, moves)["challenge_value"].toInt() > moves;
            return shareWithin(weak[i], isHelped ? moves + 4 : moves);
        };
        double nearest = 1e9;
        for (int moves = fewest; moves <= most; moves++) {
            const double distance = std::abs(shareWithin(middle[i], moves) - target) + 1.5 * std::max(0.33 - chance(moves), 0.0);
            if (distance < nearest) draft.moves = moves;
            nearest = std::min(nearest, distance);
        }
        draft.error += nearest + 0.5 * std::max(gapOf(middle[i], draft.moves) - 0.2, 0.0);

        draft.file = withStars(draft.level, draft.file, middle[i], draft.moves);

        // The next board shall take as long as this one should have.
        int needed = 1;
        while (needed < PLENTY && shareWithin(middle[i], needed) < target) needed++;
        const double factor = (wanted ? wanted : 9.0) / needed;
        const bool isFar = needed > most || needed < fewest + (wanted ? 0 : 1);
        const bool isTooHard = shareWithin(middle[i], draft.moves) < target;
        draft.size = std::clamp(draft.size * (isFar ? std::sqrt(factor) : 1) * (isTooHard ? 0.95 : 1.05), 2.0, 30.0);
    }
}

void Tuner::write(const Draft& draft) const {
    const auto path = pathOf(draft.level);
    Files::write(path, Json::write(withMoves(draft.level, draft.file, draft.moves)) + "\n");
    std::filesystem::permissions(path, std::filesystem::perms(0644));
}

void Tuner::tune(const std::vector<int>& levels, const Effort& effort) {
    std::vector<Draft> best, drafts;
    for (const int level : levels) {
        auto draft = begin(level);
        if (effort.isFresh) {
            if (!draw(draft)) continue;
        } else {
            draft.file = Checker::checkFile(pathOf(level));
            draft.variant = 1000;  // other boards than before
        }
        drafts.push_back(draft);
    }
    best = drafts;
    std::vector<size_t> open(drafts.size());
    std::iota(open.begin(), open.end(), 0);
    for (int round = 0; round < effort.rounds && !open.empty(); round++) {
        std::vector<Draft*> judged;
        for (const size_t i : open) judged.push_back(&drafts[i]);
        judge(judged, effort.plays, uint64_t(round) * 1000);
        std::erase_if(open, [&](size_t i) {
            if (drafts[i].error < best[i].error) {
                best[i] = drafts[i];
                write(best[i]);
            }
            if (best[i].error < 0.07) return true;
            drafts[i].variant++;
            return !draw(drafts[i]);
        });
        std::cout << "round " << round + 1 << ": " << open.size() << " of " << levels.size() << " levels want another board" << std::endl;
    }
}

void Tuner::report(const std::vector<int>& levels, int plays) {
    std::vector<Crowd::Job> jobs, longer;
    for (const int level : levels) jobs.push_back({level, Checker::checkFile(pathOf(level))});
    for (const auto& [level, file] : jobs) {
        const auto design = LevelDesign::read(std::to_string(level), file);
        const int value = file["challenge_value"].toInt();
        // Two losses bring four moves more, where the first try has two fewer.
        const bool isHelped = withMoves(level, file, value)["challenge_value"].toInt() > value;
        longer.push_back({level, isHelped ? with(file, "challenge_value", value + 4) : file});
    }
    const auto middle = Crowd::play(jobs, {Robot::middle, plays, true, 500000}),
               weak = Crowd::play(longer, {Robot::weak, std::max(plays / 2, 1), false, 500000});
    std::printf("level moves target  won   en  pt  es  fr  de  weak at last  stuck  burst  points  goals; board\n");
    int near = 0, chances = 0, balanced = 0;
    for (size_t i = 0; i < jobs.size(); i++) {
        const auto& [level, file] = jobs[i];
        const auto isWon = [](auto& attempt) { return attempt.isWon; };
        const double target = Wave::targetOf(level), won = share(middle[i], isWon), chance = share(weak[i], isWon);
        near += std::abs(won - target) <= 0.08;
        chances += chance >= 0.3;
        balanced += gapOf(middle[i], 99) <= 0.12;
        std::string goals;
        for (const auto& goal : file["goals"].list())
            goals += Text::join(goals.empty() ? "" : ", ", goal["amount"].toInt(), " ", goal["type"].toText(), goal["char"].toText());
        std::printf("%5d %5d %6.0f %4.0f  ", level, int(middle[i].front().words + middle[i].front().movesLeft), 100 * target, 100 * won);
        for (int speaker = 0; speaker < 5; speaker++) {
            const Attempts mine(middle[i].begin() + speaker * plays, middle[i].begin() + (speaker + 1) * plays);
            std::printf("%4.0f", 100 * share(mine, isWon));
        }
        std::printf("%14.0f %6.1f %6.1f %7.0f  %s; %s\n", 100 * chance,
                    100 * share(middle[i], [](auto& attempt) { return attempt.isStuck; }),
                    100 * share(weak[i], [](auto& attempt) { return attempt.hasBurst; }), quantile(pointsOf(middle[i], true), 0.5),
                    goals.c_str(), file["description"].toText().c_str());
    }
    std::printf(
        "%d of %zu levels are within 8 points of their target; the weak robot has its chance on %d; languages are balanced on %d.\n", near,
        jobs.size(), chances, balanced);
}
