#include "tools/levels/Trial.h"

#include <algorithm>
#include <cmath>

#include "game/level/rules/LevelGoalType.h"
#include "runtime/core/Text.h"
#include "tools/levels/Elements.h"
#include "tools/levels/Sketch.h"
#include "tools/levels/Wave.h"

namespace {

// Plays of the middle robot in each language. Those of the last step are played on the level as it will be, with the bonus.
constexpr int STEPS[] = {10, 24, 48, 80}, LAST_STEP = 24;
constexpr int WEAK_FIRST = 4, WEAK_MOST = 140;
// The weak robot is to keep its limits in other plays, too.
constexpr double CHANCE = Wave::CHANCE + 0.065, BURSTS = Wave::BURSTS - 0.04;
constexpr int POINTS_STEP = 250;

int roundDown(double points) { return std::max(int(points / POINTS_STEP), 1) * POINTS_STEP; }

// Letters, words and points come by themselves; of other things there are as many as lie on the board.
bool comesByItself(const Value& goal) { return Sketch().supplyOf(goal["type"].toText()) < 0; }

Share bursts(const Tally& tally, int moves) {
    return tally.share([&](auto& play) { return play.hasBurst && play.moves <= moves; });
}

}

Trial::Trial(const Value& file, const Freedom& freedom)
    : terms(LevelFile::termsOf(file)), file(file), freedom(freedom), target(Wave::targetOf(LevelFile::numberOf(file))), drawn(terms) {
    const auto design = LevelDesign::read(file["id"].toText(), file);
    getsBoxes = std::ranges::count(design.rainType, "b") || std::ranges::count(design.levelMachine, "boxes", &LevelMachineModel::type);
    if (Elements::hasBombSaucers(design)) this->freedom.most = std::max(std::min(freedom.most, Wave::MOVES_UNDER_BOMBS), freedom.fewest);
    terms.moves = std::clamp(terms.moves, freedom.fewest, this->freedom.most);
}

// A single goal that comes by itself is played the same way, whatever its amount: there robots play for more than will be asked.
bool Trial::countsUp() const { return file["goals"].size() == 1 && comesByItself(file["goals"].at(0)) && drawn.amounts[0] >= 10; }

Share Trial::chance(const Terms& terms) const { return weak.wins({LevelFile::lastMoves(file, terms), terms.amounts}); }

int Trial::weakPlaysWanted() const {
    const auto wins = chance(terms), burst = bursts(weak, LevelFile::lastMoves(file, terms));
    const int each = wins.plays / int(weak.plays.size());
    const bool isClear = wins.value - 2 * wins.doubt() > CHANCE && (burst.value == 0 || burst.value + burst.doubt() < BURSTS);
    if (isClear && each >= 3 * WEAK_FIRST) return 0;
    return std::clamp(WEAK_MOST - each, 0, std::max(each, WEAK_FIRST));
}

void Trial::ask(std::vector<Crowd::Job>& jobs) {
    const int played = middle.wins(terms).plays;
    // A first look goes far; later ones as far as it takes to tell a near loss.
    Terms wider{std::max(played == 0 ? freedom.most + 1 : 0, terms.moves + 3), terms.amounts};
    if (countsUp()) wider = {std::max(freedom.liked, terms.moves) + 1, {terms.amounts[0] * (played == 0 ? 22 : 11) / 10}};
    if (freedom.isPinned) wider = terms;
    const Terms longest{LevelFile::lastMoves(file, {played == 0 ? freedom.most : terms.moves + 1, terms.amounts}), wider.amounts};

    const auto* const step = std::ranges::upper_bound(STEPS, played / int(middle.plays.size()));
    for (size_t language = 0; language < middle.plays.size(); language++) {
        const auto isFinal = [&](const Play& play) { return play.hasBonus && play.terms == terms; };
        if (step != std::end(STEPS)) {
            const int plays = *step - middle.wins(terms, language).plays;
            if (plays > 0) jobs.push_back({file, wider, Robot::middle, language, plays, &middle});
        } else if (std::ranges::none_of(middle.plays[language], isFinal)) {
            jobs.push_back({file, terms, Robot::middle, language, LAST_STEP, &middle, true});
        }
        if (const int plays = weakPlaysWanted())
            jobs.push_back({file, freedom.isPinned ? terms : longest, Robot::weak, language, plays, &weak});
    }
}

bool Trial::isOver() const {
    return middle.wins(terms).plays >= std::end(STEPS)[-1] * int(middle.plays.size()) && weakPlaysWanted() == 0 &&
           middle.share([&](auto& play) { return play.hasBonus && play.terms == terms; }).value > 0;
}

std::vector<Terms> Trial::choices() const {
    if (freedom.isPinned) return {terms};
    std::vector<std::array<int, 2>> amounts{terms.amounts};
    for (size_t goal = 0; goal < file["goals"].size(); goal++) {
        const auto& entry = file["goals"].at(goal);
        if (!comesByItself(entry) && !freedom.isDrawn && freedom.fewest < freedom.most) continue;
        const int now = terms.amounts[goal], step = entry["type"].toText() == LevelGoalType::POINTS ? POINTS_STEP : 1;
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

std::vector<Trial::Fault> Trial::faultsOf(const Terms& terms, double benefit) const {
    const auto below = [&](Share share, double limit) {
        return share.plays ? std::max(limit - share.value - benefit * share.doubt(), 0.0) : 0;
    };
    const auto above = [&](Share share, double limit) { return below({1 - share.value, share.plays}, 1 - limit); };
    const auto wins = middle.wins(terms);
    // The weak robot plays little at first; its bad luck must not decide.
    auto hope = chance(terms);
    if (hope.plays < 150) hope.value += hope.doubt();
    return {{"hard", below(wins, target)},
            {"easy", above(wins, target)},
            {"weak", 4 * below(hope, CHANCE)},
            {"bombs", 2 * above(bursts(weak, LevelFile::lastMoves(file, terms)), BURSTS)}};
}

void Trial::judge() {
    const int played = middle.wins(terms).plays;
    // Late in a trial the terms stay, unless others are clearly better: the best of many is often only the luckiest.
    const double habit = played > 300 ? 0.015 : 0;
    auto best = terms;
    double least = 1e9;
    for (const auto& choice : choices()) {
        if (2 * middle.wins(choice).plays < played) continue;
        double cost = choice == terms ? 0 : habit;
        for (const auto& fault : faultsOf(choice, 0)) cost += fault.weight;
        if (chance(choice).plays == 0) cost += 0.03;
        // Between terms that win all or nothing, the way is still clear.
        cost += 0.0005 * (middle.wins(choice).value > target ? choice.moves : -choice.moves);
        if (freedom.isByHand) cost += 0.008 * std::abs(choice.moves - freedom.liked) + (choice.amounts == drawn.amounts ? 0 : 0.02);
        if (countsUp()) {
            cost += (LevelFile::numberOf(file) % 10 ? 0.009 : 0.015) * std::abs(choice.moves - freedom.liked);
        } else if (choice.amounts != terms.amounts) {
            cost += 0.035 + 0.01 * (terms.amounts[0] + terms.amounts[1] - choice.amounts[0] - choice.amounts[1]);
        }
        if (cost < least) best = choice, least = cost;
    }
    const bool isAnotherGame = best.amounts != terms.amounts && !countsUp();
    terms = best;
    if (isAnotherGame) {
        middle = weak = {};
    } else {
        helpLanguages();
    }
}

void Trial::helpLanguages() {
    constexpr double TILE = 0.055;  // what one brings
    if (freedom.isByHand || helps >= 4 || middle.wins(terms).plays == 0) return;
    const auto lags = middle.lags(terms);
    bool isHelped = false;
    for (size_t language = 0; language < lags.size(); language++) {
        const double doubt = Share{target, middle.wins(terms, language).plays}.doubt();
        if (lags[language] < 0.045 + doubt * (doubt > 0.08 ? 1.4 : 0.8)) continue;
        file = LevelFile::withHelp(file, language, std::clamp(int((lags[language] - doubt / 2) / TILE), 1, 4));
        middle.plays[language].clear();
        isHelped = true;
    }
    helps += isHelped;
}

double Trial::error(double benefit) const {
    if (middle.wins(terms).plays == 0) return benefit > 0 ? 0 : 1;
    double sum = 0;
    for (const auto& fault : allFaults(benefit)) sum += fault.weight;
    return sum;
}

std::vector<Trial::Fault> Trial::allFaults(double benefit) const {
    auto faults = faultsOf(terms, benefit);
    const auto below = [&](Share share, double limit) { return std::max(limit - share.value - (1 + benefit) * share.doubt(), 0.0); };
    const int last = LevelFile::lastMoves(file, terms);
    const auto isStuck = [&](const Play& play) { return play.isStuck && play.moves < last; };
    const double stuck = middle.share(isStuck).value + weak.share(isStuck).value;
    faults.push_back({"stuck", stuck > 0 ? 0.1 + 2 * stuck : 0});
    if (!freedom.isDrawn) faults.push_back({"drought", 0.3 * std::max(1 - 0.1 * benefit - middle.sight(), 0.0)});
    // Boxes that fall from the sky may shut a cell in for a while, on any board.
    const double holes = middle.share([](auto& play) { return play.hasHole; }).value;
    faults.push_back({"holes", 0.2 * std::max(holes - 0.1, 0.0) + (holes > 0 && !freedom.isDrawn && !getsBoxes ? 0.05 : 0)});
    if (const auto near = middle.nearLosses(terms); near.plays >= 10) faults.push_back({"far", 0.5 * below(near, 0.4)});
    if (terms.amounts[1] > 0 && !file.has("word_size")) faults.push_back({"lopsided", 0.4 * below(middle.balance(terms), 0.2)});
    const double doubt = Share{target, middle.wins(terms).plays / int(middle.plays.size())}.doubt();
    faults.push_back({"language", 0.5 * std::max(std::ranges::max(middle.lags(terms)) - Wave::LAG - 2 * benefit * doubt, 0.0)});
    return faults;
}

std::string Trial::faults() const {
    std::string text;
    for (const auto& [name, weight] : allFaults(0)) {
        if (weight >= 0.01) text += Text::join(" ", name, " ", int(100 * weight));
    }
    return text;
}

double Trial::movesNeeded() const {
    double before = 0;
    for (int moves = 1;; moves++) {
        const auto wins = middle.wins({moves, terms.amounts});
        if (wins.plays == 0) return moves - 1 + (target - before) / 0.1;  // beyond what was played, a move brings about so much
        if (wins.value >= target) return moves - (wins.value - target) / (wins.value - before);
        before = wins.value;
    }
}

Value Trial::result() const {
    const auto tuned = LevelFile::withTerms(file, terms);
    if (file["goals"].at(0)["type"].toText() == LevelGoalType::POINTS) {
        const int goal = terms.amounts[0];  // whoever beats an owl has all three
        return LevelFile::withStars(tuned, {roundDown(goal * 0.5), roundDown(goal * 0.75), goal});
    }
    const auto points = [](const Play& play) { return play.points; };
    const auto isReal = [&](const Play& play) { return play.hasBonus && play.terms == terms && play.wins(terms); };
    // Without the bonus and with the weak robot's short words, to be sure of the lowest.
    const auto hasWon = [](const Play& play) { return play.wins(play.terms); };
    double lowest = middle.quantile(0, points, hasWon);
    if (const double least = weak.quantile(0, points, hasWon); least > 0) lowest = std::min(lowest, least);
    return LevelFile::withStars(tuned, {roundDown(lowest * 0.8), roundDown(middle.quantile(0.5, points, isReal)),
                                        roundDown(middle.quantile(0.85, points, isReal))});
}
