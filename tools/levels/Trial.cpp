/*
 * Finds the moves and amounts at which a level keeps the rules, from the plays of three robots.
 * ask lists the plays still wanted, with pointers to the tallies of the record that shall take
 * them. Once they are in, judge picks the best terms and may empty tallies that no longer fit,
 * which makes ask want more. When isOver holds, result writes the terms and the stars into the
 * file. Until then the chosen terms live in the trial, not in the file.
 */
#include "tools/levels/Trial.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "base/config/LevelGoalType.h"
#include "runtime/core/Text.h"
#include "tools/levels/Elements.h"
#include "tools/levels/Sketch.h"
#include "tools/levels/Stars.h"

namespace {

// Plays of the middle robot in each language. Those of the last step are played on the level as it will be, with the bonus.
constexpr int STEPS[] = {10, 24, 50, 90}, LAST_STEP = 50;
// The other two play on only while one of their rules is in doubt.
constexpr int FIRST_PLAYS = 5, FEWEST_PLAYS = 20, MOST_PLAYS = 160;
constexpr int POINTS_STEP = 250;

bool comesByItself(const Value& goal) { return Sketch::comesByItself(goal["type"].toText()); }

}

Trial::Trial(const Value& file, const Freedom& freedom)
    : terms(LevelFile::termsOf(file)), freedom(freedom), record{file, {}, {}, {}}, drawn(terms) {
    // These names are bound to the member, not to the parameter, so the limits set below stay for
    // the whole trial.
    auto& [fewest, most, liked, isDrawn, isPinned, isByHand] = this->freedom;
    const auto design = LevelDesign::read(file["id"].toText(), file);
    hasFuses = !isByHand && Elements::hasBombs(design);
    if (hasFuses) fewest = std::max(fewest, Wave::FEWEST_MOVES_WITH_BOMBS);
    if (Elements::hasBombSaucers(design)) most = std::min(most, Wave::MOVES_UNDER_BOMBS);
    // Fuses raise the fewest moves and saucers lower the most, so the two may cross. The fewest
    // then wins, and clamp gets the ordered limits it needs.
    most = std::max(most, fewest);
    liked = std::clamp(liked, fewest, most);
    terms.moves = hasFuses ? liked : std::clamp(terms.moves, fewest, most);
    if (hasFuses) record.file = LevelFile::withFuses(file, terms.moves);
}

// A single goal that comes by itself is played the same way, whatever its amount: there robots play for more than will be asked.
bool Trial::countsUp() const {
    const auto& goals = record.file["goals"];
    // Asks the drawn amount, not the present one, so the answer holds while judge moves the
    // amount.
    return goals.size() == 1 && comesByItself(goals.at(0)) && drawn.amounts[0] >= 10;
}

// One middle play at exactly the present terms is enough.
bool Trial::hasScores() const {
    return record.middle.share([&](auto& play) { return Terms{play.paidMoves, play.terms.amounts} == terms; }).value > 0;
}

// In each language, of the weak or the strong robot.
int Trial::playsWanted(Robot::Skill robot) const {
    if (robot == Robot::strong && !record.hasHats()) return 0;
    const auto& tally = robot == Robot::weak ? record.weak : record.strong;
    // Plays for each language that tell of the present terms; 0 as soon as one language has none.
    const int each = tally.wins({LevelFile::lastMoves(record.file, terms), terms.amounts}).plays / int(tally.plays.size());
    const auto isInDoubt = [&](const Rule& rule) {
        const auto figure = rule.robot == robot && rule.weight > 0 ? rule.measure(record, terms) : std::nullopt;
        // In doubt means that the figure lies within 2.5 standard errors of the rule's limit.
        return figure && std::abs(rule.slack(*figure)) < 2.5 * figure->doubt;
    };
    if (each >= FEWEST_PLAYS && std::ranges::none_of(Rule::all(), isInDoubt)) return 0;
    // At most doubles what is there: 5, 10, 20, and then, while a rule is in doubt, 40, 80 and
    // 160.
    return std::clamp(MOST_PLAYS - each, 0, std::max(each, FIRST_PLAYS));
}

// Wants plays at wider terms than the present ones, so that judge can compare other choices on the
// same plays.
void Trial::ask(std::vector<Crowd::Job>& jobs) {
    auto& [file, weak, middle, strong] = record;
    const int played = middle.wins(terms).plays;
    // A first look goes far; later ones as far as it takes to tell a near loss.
    const Terms near{terms.moves + Playthrough::NEAR, terms.amounts};
    Terms wider{std::max(played == 0 ? freedom.most + 1 : 0, near.moves), terms.amounts};
    // With 40 asked, the first look plays for 88 and later ones for 44.
    if (countsUp()) wider = {std::max(freedom.liked, terms.moves) + 1, {terms.amounts[0] * (played == 0 ? 22 : 11) / 10}};
    const Terms longest{LevelFile::lastMoves(file, {played == 0 ? freedom.most : terms.moves + 1, terms.amounts}), wider.amounts};
    // Pinned terms are never changed, so nothing beyond them needs playing.
    const auto allowed = [&](const Terms& wished) { return freedom.isPinned ? terms : wished; };

    // The first step above what each language has: 0 leads to 10, 10 to 24, 60 to 90, and from 90
    // on there is none.
    const auto* const step = std::ranges::upper_bound(STEPS, played / int(middle.plays.size()));
    const int weakPlays = playsWanted(Robot::weak), strongPlays = playsWanted(Robot::strong);
    for (size_t language = 0; language < middle.plays.size(); language++) {
        if (step != std::end(STEPS)) {
            // Counted for each language, so one whose plays were cleared catches up while the
            // others wait.
            const int plays = *step - middle.wins(terms, language).plays;
            if (plays > 0) jobs.push_back({file, allowed(wider), Robot::middle, language, plays, &middle});
        } else if (!hasScores()) {
            // All steps are done, but judge has since moved to terms that nobody played exactly;
            // this round supplies them.
            jobs.push_back({file, allowed(near), Robot::middle, language, LAST_STEP, &middle, terms.moves});
        }
        if (weakPlays) jobs.push_back({file, allowed(longest), Robot::weak, language, weakPlays, &weak});
        if (strongPlays) jobs.push_back({file, {Playthrough::LONGEST, terms.amounts}, Robot::strong, language, strongPlays, &strong});
    }
}

bool Trial::isOver() const {
    // Wants 450 plays by the balanced count of wins, which uneven languages lower: four with 90
    // and one with 80 make 439, and ask goes on.
    return record.middle.wins(terms).plays >= std::end(STEPS)[-1] * int(record.middle.plays.size()) && hasScores() &&
           playsWanted(Robot::weak) == 0 && playsWanted(Robot::strong) == 0;
}

// Pairs each number of moves with the present amounts and with those where one goal differs. Two
// goals never change together.
std::vector<Terms> Trial::choices() const {
    if (freedom.isPinned) return {terms};
    std::vector<std::array<int, 2>> amounts{terms.amounts};
    for (size_t goal = 0; goal < record.file["goals"].size(); goal++) {
        const auto& entry = record.file["goals"].at(goal);
        // Things on the board keep their amount, unless the board is drawn or the moves leave no
        // room to tune.
        if (!comesByItself(entry) && !freedom.isDrawn && freedom.fewest < freedom.most) continue;
        const int now = terms.amounts[goal], step = entry["type"].toText() == LevelGoalType::POINTS ? POINTS_STEP : 1;
        // From 20 drawn and asked, it goes down to 12. A goal that counts up ranges from 30 % of
        // the drawn amount to three times the present one.
        const int least = std::max(drawn.amounts[goal] * (countsUp() ? 3 : 6) / 10, 2), most = countsUp() ? 3 * now : now;
        for (int amount = most / step * step; amount >= least; amount -= step) {
            if (amount != now) amounts.emplace_back(terms.amounts)[goal] = amount;
        }
    }
    std::vector<Terms> all;
    for (const auto& one : amounts) {
        for (int moves = freedom.fewest; moves <= freedom.most; moves++) all.push_back({moves, one});
    }
    return all;
}

// 0 means that a rule holds, or can't be measured. Benefit is the number of standard errors
// forgiven; below 0 it makes the rule stricter.
double Trial::faultOf(const Rule& rule, const Terms& terms, double benefit) const {
    const auto figure = rule.measure(record, terms);
    if (!figure || rule.weight == 0) return 0;
    // What must not happen at all costs 0.12 at its first case, before its weight counts.
    if (rule.limit == 0) return figure->value > 0 ? 0.12 + rule.weight * figure->value : 0;
    // While a robot has played little, its bad luck must not decide. In the end a rule is to hold in other plays, too.
    const auto& tally = rule.robot == Robot::weak ? record.weak : rule.robot == Robot::middle ? record.middle : record.strong;
    const double safety = tally.count() < 150 ? -1.3 : tally.count() < 350 ? 0 : rule.robot == Robot::weak ? 1.7 : 1;
    // With a doubt of 0.02 and a slack of 0.01, a safety of 1 leaves a miss of 0.01. At -1.3 the
    // same figure passes, and so does one up to 0.026 beyond the limit.
    const double miss = std::max((safety - benefit) * figure->doubt - rule.slack(*figure), 0.0);
    // The nearer to the wave, the better, also within its limits.
    if (&rule == &Rule::named("wave")) return 0.5 * miss + std::max(figure->value - benefit * figure->doubt, 0.0);
    // A rule that is plainly broken costs a fixed bit more, once the robot has played enough for a
    // safety above 0.
    return rule.weight * miss + (safety > 0 && rule.slack(*figure) < 0 ? 0.03 : 0);
}

double Trial::errorOf(const Terms& terms, double benefit) const {
    // Without plays nothing can be judged: a lenient question gets no error, others a full 1.
    if (record.middle.wins(terms).plays == 0) return benefit > 0 ? 0 : 1;
    double sum = 0;
    for (const auto& rule : Rule::all()) sum += faultOf(rule, terms, benefit);
    return sum;
}

// Adds up a cost for each choice from the plays at hand and takes the cheapest. Without a cheaper
// one, the terms stay.
void Trial::judge() {
    const auto& middle = record.middle;
    const int played = middle.wins(terms).plays;
    // Late in a trial the terms stay, unless others are clearly better: the best of many is often only the luckiest.
    const double habit = played > 300 ? 0.015 : 0;
    auto best = terms;
    double least = 1e9;
    for (const auto& choice : choices()) {
        const auto wins = middle.wins(choice);
        // Skips choices that fewer than half as many plays can tell of, as luck would decide
        // there.
        if (2 * wins.plays < played) continue;
        double cost = choice == terms ? 0 : habit;
        for (const auto* const name : {"wave", "weak", "bombs", "balance"}) cost += faultOf(Rule::named(name), choice, 0);
        if (freedom.isByHand) cost += faultOf(Rule::named("fuse"), choice, 0);
        if (hasFuses && choice.moves != terms.moves) cost += 0.03;
        // faultOf gives 0 for what it can't measure, so without this an unknown choice would look
        // faultless.
        if (!Rule::named("weak").measure(record, choice)) cost += 0.03;
        // Between terms that win all or nothing, the way is still clear.
        cost += 0.0005 * (wins.value > record.target() ? choice.moves : -choice.moves);
        if (freedom.isByHand) cost += 0.008 * std::abs(choice.moves - freedom.liked) + (choice.amounts == drawn.amounts ? 0 : 0.02);
        if (countsUp()) {
            cost += 0.009 * std::abs(choice.moves - freedom.liked);
        } else if (choice.amounts != terms.amounts) {
            // Asking for 4 fewer costs 0.035 + 0.04, so changing the moves is tried before
            // changing the goals.
            cost += 0.035 + 0.01 * (terms.amounts[0] + terms.amounts[1] - choice.amounts[0] - choice.amounts[1]);
        }
        if (cost < least) best = choice, least = cost;
    }
    const bool areOtherFuses = hasFuses && best.moves != terms.moves;
    // Other fuses or goals make another game, and old plays say nothing of it. A goal that counts
    // up is spared, as its plays run the same whatever is asked.
    const bool isAnotherGame = areOtherFuses || (best.amounts != terms.amounts && !countsUp());
    terms = best;
    if (isAnotherGame) {
        // The terms are already the new ones here, so the fuses are set for the new moves. All
        // three tallies start empty.
        record = {areOtherFuses ? LevelFile::withFuses(record.file, terms.moves) : record.file, {}, {}, {}};
    } else {
        helpLanguages();
    }
}

// Gives languages that win too rarely more coloured tiles and takes some from those that win too
// often, in at most four rounds.
void Trial::helpLanguages() {
    constexpr double TILE = 0.055;  // what one brings
    auto& middle = record.middle;
    if (freedom.isByHand || helps >= 4 || middle.wins(terms).plays == 0) return;
    std::map<size_t, int> wishes;  // coloured tiles, by language
    for (size_t language = 0; language < middle.plays.size(); language++) {
        const double lag = middle.lag(terms, language);
        const double doubt = Share{record.target(), middle.wins(terms, language).plays}.doubt();
        // Small lags are left alone: with a doubt of 0.05, nothing happens below 0.05 + 0.04.
        if (std::abs(lag) < 0.05 + doubt * (doubt > 0.06 ? 1.5 : 0.8)) continue;
        // A lag of 0.2 with a doubt of 0.05 gives 0.175 / 0.055, so 3 tiles.
        const int change = std::clamp(int((std::abs(lag) - doubt / 2) / TILE), 1, 4), before = LevelFile::helpOf(record.file, language);
        const int wish = lag > 0 ? before + change : std::max(before - change, 0);
        if (wish != before) wishes[language] = wish;
    }
    // Waits until all wishes are known: one cleared language makes the mean unknown, and lag would
    // be 0 for the rest.
    for (const auto& [language, tiles] : wishes) {
        record.file = LevelFile::withHelp(record.file, language, tiles);
        middle.plays[language].clear();
    }
    helps += !wishes.empty();
}

std::string Trial::faults() const {
    std::string text;
    for (const auto& rule : Rule::all()) {
        if (const double fault = faultOf(rule, terms, 0); fault >= 0.01) text += Text::join(" ", rule.name, " ", int(100 * fault));
    }
    return text;
}

std::optional<size_t> Trial::easierGoal() const {
    // Half a standard error stricter than usual, so a goal is named even when the balance only
    // just holds.
    if (faultOf(Rule::named("balance"), terms, -0.5) == 0) return {};
    // The comparison is the index: if goal 1 is last in 20 % and goal 0 in 85 %, it gives 1, the
    // goal that is met early.
    return record.middle.isLast(1, terms).value < record.middle.isLast(0, terms).value;
}

double Trial::movesNeeded() const { return record.middle.movesFor(record.target(), terms.amounts); }

// The terms go in first, then the stars, whose points are worked out for these same terms.
Value Trial::result() const { return LevelFile::withStars(LevelFile::withTerms(record.file, terms), Stars::pointsOf(record, terms)); }
