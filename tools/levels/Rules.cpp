#include "tools/levels/Rules.h"

#include <algorithm>
#include <cmath>

#include "base/config/LevelGoalType.h"
#include "game/level/rules/LevelDesign.h"
#include "tools/levels/Season.h"
#include "tools/levels/Stars.h"
#include "tools/levels/Wave.h"

namespace {

using Measured = std::optional<Figure>;

Measured figureOf(Share share) { return share.plays ? Measured({share.value, share.doubt()}) : std::nullopt; }

Terms thirdTry(const Record& record, const Terms& terms) { return {LevelFile::lastMoves(record.file, terms), terms.amounts}; }

// Once is enough, and leaves no doubt.
Measured everHappens(const Record& record, const Tally::Question& happens) {
    return Figure{std::max({record.weak.share(happens).value, record.middle.share(happens).value, record.strong.share(happens).value})};
}

Measured offTarget(const Record& record, const Terms& terms) {
    auto wins = figureOf(record.middle.wins(terms));
    if (wins) wins->value = std::abs(wins->value - record.target());
    return wins;
}

// The figure of the language that has the greatest.
template <auto measureIn>
Measured greatestOf(const Record& record, const Terms& terms) {
    Measured greatest;
    for (size_t language = 0; language < record.middle.plays.size(); language++) {
        const auto figure = measureIn(record, terms, language);
        if (figure && (!greatest || figure->value > greatest->value)) greatest = figure;
    }
    return greatest;
}

// Tries until a win, with the moves that the game really gives: two more after each of the first two losses that end far from the first
// goal. `shareOf` counts plays that are one thing among those that are another.
Measured triesUntilWon(const Terms& terms, const Terms& last, Share wins, const auto& shareOf) {
    constexpr int STEP = 2;
    if (wins.plays == 0) return {};
    const double won = std::max(wins.value, 0.5 / wins.plays);
    double tries = 1 / won;
    for (Terms now{last.moves - STEP, terms.amounts}; now.moves >= terms.moves; now.moves -= STEP) {
        const auto share = [&](const Tally::Question& is) { return shareOf(is, [&](auto& play) { return play.tellsOf(last); }).value; };
        const double near = std::min(share([&](auto& play) { return play.losesNear(now); }), 0.99);
        const double far = 1 - near - share([&](auto& play) { return play.wins(now); });
        tries = (1 + far * tries) / (1 - near);
    }
    // With a little luck the share of wins would be greater, and the tries fewer by so many.
    return Figure{tries, tries * wins.doubt() / (won + 2 * wins.doubt())};
}

Measured weakTries(const Record& record, const Terms& terms) {
    const auto last = thirdTry(record, terms);
    return triesUntilWon(terms, last, record.weak.wins(last), [&](const auto&... questions) { return record.weak.share(questions...); });
}

Measured weakTriesIn(const Record& record, const Terms& terms, size_t language) {
    const auto last = thirdTry(record, terms);
    return triesUntilWon(terms, last, record.weak.wins(last, language),
                         [&](const auto&... questions) { return record.weak.share(language, questions...); });
}

Measured newcomersTriesIn(const Record& record, const Terms& terms, size_t language) {
    constexpr int LAST = 100;
    return LevelFile::numberOf(record.file) <= LAST ? weakTriesIn(record, terms, language) : std::nullopt;
}

// Nobody need care for a bomb that shows as many moves as the level has, or as will be left when saucers bring it.
Measured harmlessBombs(const Record& record, const Terms& terms) {
    const auto design = LevelDesign::read(record.file["id"].toText(), record.file);
    int harmless = 0;
    for (const auto& row : design.vvLayout) {
        harmless +=
            int(std::ranges::count_if(row, [&](auto& cell) { return cell.piece.isTicking && cell.piece.timerBomb >= terms.moves; }));
    }
    for (const auto& machine : design.levelMachine) harmless += machine.type == "bomb" && machine.level + 1 >= terms.moves;
    for (const auto& kind : design.rainType)
        harmless += design.rainTurn > 0 && kind[0] == 'n' && design.rainTurn + std::stoi(kind.substr(1)) >= terms.moves;
    return Figure{double(harmless)};
}

Measured bursts(const Record& record, const Terms& terms) {
    const int moves = thirdTry(record, terms).moves;
    const auto share = record.weak.share([&](auto& play) { return play.hasBurst && play.moves <= moves; });
    return share.value > 0 ? figureOf(share) : std::nullopt;
}

Measured lagIn(const Record& record, const Terms& terms, size_t language) {
    auto figure = figureOf(record.middle.wins(terms, language));
    if (figure) figure->value = record.middle.lag(terms, language);
    return figure;
}

Measured leadIn(const Record& record, const Terms& terms, size_t language) {
    auto figure = lagIn(record, terms, language);
    if (figure) figure->value *= -1;
    return figure;
}

Measured stuck(const Record& record, const Terms& terms) {
    const int moves = thirdTry(record, terms).moves;
    return everHappens(record, [&](auto& play) { return play.isStuck && play.moves < moves; });
}

Measured holes(const Record& record, const Terms&) { return everHappens(record, &Playthrough::hasHole); }

// Boxes from the sky are meant to be in the way, and where three land side by side, a word beside any of them lets the letters through
// again. They are a trap where they dry up a good part of the board.
Measured shutIn(const Record& record, const Terms&) {
    const auto share = record.middle.share([](auto& play) { return play.shutIn > 5; });
    return share.value > 0 ? figureOf(share) : std::nullopt;
}

Measured firstSight(const Record& record, const Terms&) {
    const double mean = record.middle.mean(&Playthrough::firstSight);
    return Figure{mean, 0.5 * mean / std::sqrt(record.middle.count() + 1)};
}

Measured leastSight(const Record& record, const Terms&) {
    const double least = record.middle.quantile(0.05, &Playthrough::leastSight);
    return Figure{least, 1.5 * least / std::sqrt(record.middle.count() + 1)};
}

Measured hatLuck(const Record& record, const Terms& terms) {
    const int plays = record.strong.wins({1, terms.amounts}).plays;
    if (plays == 0) return {};
    // Whole moves would make it jump. A play of five counts as one of four and a half to five and a half.
    const auto moves = [&](double share) { return record.strong.movesFor(share, terms.amounts) + 0.5; };
    return Figure{moves(0.9) / moves(0.5), 1.5 / std::sqrt(plays)};
}

Measured nearLosses(const Record& record, const Terms& terms) {
    const auto near = record.middle.nearLosses(terms);
    return near.plays >= 10 ? figureOf(near) : std::nullopt;
}

// Words are left out: the game never gives more moves for them, and as many as would hold the middle robot up leave the weak one no chance.
Measured balance(const Record& record, const Terms& terms) {
    if (terms.amounts[1] == 0 || record.hasGoal(LevelGoalType::WORDS)) return {};
    const auto first = record.middle.isLast(0, terms), second = record.middle.isLast(1, terms);
    return figureOf(first.value < second.value ? first : second);
}

// On the few levels that are very short on purpose, one good idea is meant to win.
Measured suddenWins(const Record& record, const Terms& terms) {
    if (terms.moves < Wave::FEWEST_MOVES) return {};
    return figureOf(record.middle.wins({2, terms.amounts}));
}

Measured starless(const Record& record, const Terms& terms) {
    return Figure{record.middle.share([&](auto& play) { return play.scoresFor(terms) && play.stars < 1; }).value};
}

Measured dullStars(const Record& record, const Terms& terms) {
    Share worst;
    for (const int stars : {2, 3}) {
        if (!Stars::arePromised(record, terms, stars)) continue;
        const auto isQuick = [&](auto& play) {
            return play.scoresFor(terms) && Stars::earnedBySpeed(play.needs(terms), terms.moves) >= stars;
        };
        const auto dull = record.middle.share([&](auto& play) { return play.stars < stars; }, isQuick);
        if (dull.value >= worst.value) worst = dull;
    }
    return figureOf(worst);
}

constexpr Rule RULES[] = {
    {"wave", "the middle robot wins within 8 points of the target", Robot::middle, offTarget, Rule::atMost, 0.08, 1},
    {"weak", "the weak robot needs at most six tries, with the moves that the game gives after losses", Robot::weak, weakTries,
     Rule::atMost, 6, 0.1},
    // Only the report plays often enough to tell the next two.
    {"wall", "it needs at most eight in each language", Robot::weak, greatestOf<weakTriesIn>, Rule::atMost, 8, 0, weakTriesIn},
    {"newcomer", "it needs at most five in each on the first hundred levels", Robot::weak, greatestOf<newcomersTriesIn>, Rule::atMost, 5, 0,
     newcomersTriesIn},
    {"fuse", "every bomb that lies there, that a machine deals or that the first saucers bring can end the level", Robot::weak,
     harmlessBombs, Rule::atMost, 0, 1},
    {"bombs", "bombs end at most 10 % of the weak robot's plays", Robot::weak, bursts, Rule::atMost, 0.1, 2},
    {"language", "no language is more than 12 points below the mean", Robot::middle, greatestOf<lagIn>, Rule::atMost, 0.12, 1, lagIn},
    {"gift", "no language is more than 10 points above it", Robot::middle, greatestOf<leadIn>, Rule::atMost, 0.1, 1, leadIn},
    {"stuck", "no play meets a board without a word", Robot::weak, stuck, Rule::atMost, 0, 5},
    {"holes", "no cell stays empty after a move, but below boxes that saucers or machines have brought", Robot::weak, holes, Rule::atMost,
     0, 1},
    {"shut", "such boxes keep more than five cells empty in at most 5 % of the middle robot's plays", Robot::middle, shutIn, Rule::atMost,
     0.05, 1},
    {"sight", "the middle robot sees 1.4 words at one look at the start", Robot::middle, firstSight, Rule::atLeast, 1.4, 0.3},
    {"drought", "it still sees 0.4 at the worst moment of the worst twentieth of its plays", Robot::middle, leastSight, Rule::atLeast, 0.4,
     0.8},
    {"hats", "nine of ten plays of the strong robot with hats need at most 1.7 times its median", Robot::strong, hatLuck, Rule::atMost, 1.7,
     0.3},
    {"near", "two in five of the middle robot's losses lack three moves or fewer", Robot::middle, nearLosses, Rule::atLeast, 0.4, 0.5},
    {"balance", "each of two goals, unless one is words, is the last to be met in a fifth of its plays", Robot::middle, balance,
     Rule::atLeast, 0.2, 0.7},
    {"sudden", "it wins at most 5 % with one or two words, where there are six moves or more", Robot::middle, suddenWins, Rule::atMost,
     0.05, 1},
    // Stars are set when all else is.
    {"star", "every win has a star", Robot::middle, starless, Rule::atMost, 0, 0},
    {"quick", "nine of ten wins with half of the moves left earn two stars, and with two thirds left three, where such wins are not rare",
     Robot::middle, dullStars, Rule::atMost, 0.1, 0},
};

}

double Record::target() const { return (Season::has(file) ? Wave::seasonTargetOf : Wave::targetOf)(LevelFile::numberOf(file)); }

bool Record::hasGoal(std::string_view type) const {
    return std::ranges::any_of(file["goals"].list(), [&](auto& goal) { return goal["type"].toText() == type; });
}

bool Record::hasHats() const { return hasGoal(LevelGoalType::HOLES); }

double Rule::slack(const Figure& figure) const {
    constexpr double HAIR = 1e-9;  // a figure that is just on its limit keeps it
    return (side == atLeast ? figure.value - limit : limit - figure.value) + HAIR;
}

std::span<const Rule> Rule::all() { return RULES; }

const Rule& Rule::named(std::string_view name) { return *std::ranges::find(RULES, name, &Rule::name); }
