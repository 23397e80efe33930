#include "tools/levels/Tuner.h"

#include <cmath>
#include <iostream>
#include <list>

#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "tools/levels/Checker.h"
#include "tools/levels/Season.h"

namespace {

constexpr size_t AT_ONCE = 60;  // levels
constexpr int TRIES = 30;       // boards for a level; then the best of them stays
constexpr int ROUNDS = 14;      // of one trial; by then it only wavers
// The longer an owl takes, the surer weak players lack the points, and the less the four moves more of a third try are worth.
constexpr int LONGEST_OWL = 8;

// The error that a board may have. Who has tried many is content with less.
double tolerance(int tries) { return 0.045 + 0.002 * std::min(tries, 12); }

}

Tuner::Tuner(const Road& road, const Writer& writer, std::filesystem::path folder)
    : road(road), writer(writer), painter(road), folder(std::move(folder)) {}

Tuner::Search Tuner::begin(int level) const {
    Search search;
    search.level = level;
    auto& freedom = search.freedom;
    const auto path = LevelFile::pathOf(folder, level);
    const bool isByHand = LevelFile::isByHand(path);
    freedom.liked = isByHand ? LevelFile::termsOf(Checker::checkFile(path)).moves : 7 + level * 7 % 5;
    // Only many moves give weak players the time to find their long words.
    if (!isByHand && level > 100 && std::ranges::count(road.wishOf(level).goals, "words")) freedom.liked = Wave::MOST_MOVES - 1;
    freedom.isDrawn = isByHand || road.drawnBoard(level);
    freedom.isByHand = isByHand;
    freedom.isPinned = level == 1;
    if (level % 10 == 0 && !isByHand) freedom.most = LONGEST_OWL, freedom.liked = LONGEST_OWL - 1;
    const int fixed = level == 1 ? freedom.liked : road.movesOf(level);
    if (fixed) freedom.fewest = freedom.most = freedom.liked = fixed;
    search.size = freedom.liked;
    search.isLast = isByHand;
    return search;
}

Value Tuner::sketch(int level) {
    auto search = begin(level);
    return draw(search);
}

bool Tuner::isKnown(int level, const Look& look) const {
    constexpr int NEAR_OUTLINE = 20, NEAR_PICTURE = 60, NEAR_OWL = 200;
    return std::ranges::any_of(looks, [&](auto& other) {
        const int distance = std::abs(other.first - level);
        if (distance == 0) return false;
        if (level % 10 == 0) return other.first % 10 == 0 && distance < NEAR_OWL && other.second.outline == look.outline;
        return (distance < NEAR_OUTLINE && other.second.outline == look.outline) ||
               (distance < NEAR_PICTURE && LevelFile::areAlike(other.second.picture, look.picture));
    });
}

// Another board for the level, that keeps all rules; null when there is none.
Value Tuner::draw(Search& search) {
    constexpr int MOST = 600;
    const int level = search.level;
    for (int tries = 1;; tries++) {
        auto sketch = road.drawnBoard(level);
        const bool isDrawn = sketch.has_value();
        if (isDrawn) {
            for (int step = 0; step < std::abs(search.lean); step++) sketch->harden(search.lean < 0);
            sketch->ease(search.ease);
            if (!sketch->land.empty()) writer.write(*sketch, sketch->land);
        } else {
            sketch = painter.paint(road.wishOf(level), search.variant++, search.size, search.lean);
        }
        try {
            if (sketch->goals.empty()) throw LevelError("there is no room for its goals and guests");
            // Robots need not be asked about a board that is plainly dry.
            if (!isDrawn && sketch->sight() < (tries < MOST / 2 ? 1.75 : 1.55) && tries < MOST - 20) continue;
            const auto plain = sketch->toFile(10);
            const auto file = LevelFile::withTerms(plain, {search.freedom.fewest, LevelFile::termsOf(plain).amounts});
            Checker::check(level, file);
            const auto look = lookOf(file);
            if (!isDrawn && tries < MOST / 2 && isKnown(level, look)) continue;
            looks[level] = look;
            search.areGoalsSwapped = sketch->areGoalsSwapped;
            return file;
        } catch (const LevelError& error) {
            if (!isDrawn && tries < MOST) continue;
            std::cout << "level " << level << " can't be drawn: " << error.what() << std::endl;
            return {};
        }
    }
}

// Learns from the board that has failed how large the next should be.
void Tuner::tryAnother(Search& search) {
    const auto& freedom = search.trial->freedom;
    const double needed = search.trial->movesNeeded();
    if (search.level % 10) search.size = std::clamp(search.size * std::pow(freedom.liked / needed, 0.6), 2.0, 24.0);
    const double excess = needed - std::clamp(std::round(needed), double(freedom.fewest), double(freedom.most));
    // Between two moves it goes on the way it has taken, so that it does not come back to the same board.
    const bool isEasier = std::abs(excess) <= 0.5 && search.ease != 0 ? search.ease > 0 : excess > 0;
    const auto easier = search.trial->easierGoal();
    if (easier) search.lean += (*easier == 0) != search.areGoalsSwapped ? 1 : -1;
    if (!easier || std::abs(excess) > 0.5) search.ease += (isEasier ? 1 : -1) * std::clamp(int(std::abs(excess) * 1.5), 1, 3);

    const auto file = ++search.tries < TRIES ? draw(search) : Value();
    search.isLast = file.isNull();
    if (search.isLast) return;
    search.shelved.push_back(std::exchange(*search.trial, Trial(file, search.freedom)));
    search.rounds = 0;
}

// When no board has been good, the best one stays. One that only looked best after a few plays goes back when more show its faults.
bool Tuner::takeBestFromShelf(Search& search) {
    const auto errorOf = [](const Trial& trial) { return trial.error(trial.isOver() ? 0 : -0.3); };
    const auto best = std::ranges::min_element(search.shelved, {}, errorOf);
    if (best == search.shelved.end() || errorOf(*best) + 0.015 > errorOf(*search.trial)) return false;
    if (++search.tries > 2 * TRIES && !best->isOver()) return false;
    std::swap(*best, *search.trial);
    search.rounds = 0;
    return true;
}

bool Tuner::isSettled(Search& search) {
    auto& trial = *search.trial;
    if (++search.rounds < ROUNDS) trial.judge();
    if (search.rounds > 2 * ROUNDS) {
        std::cout << "level " << search.level << " can't be played\n";
        return true;
    }
    const bool isOver = trial.isOver();
    if (!search.isLast && trial.error(isOver ? 0.2 : 0.5) > tolerance(search.tries)) {
        tryAnother(search);
        return false;
    }
    if ((search.isLast && takeBestFromShelf(search)) || !isOver) return false;
    const auto file = trial.result();
    looks[search.level] = lookOf(file);
    LevelFile::write(LevelFile::pathOf(folder, search.level), file);
    std::cout << "level " << search.level << ": " << search.shelved.size() + 1 << " boards, " << trial.terms.moves << " moves;"
              << trial.faults() << "\n";
    return true;
}

void Tuner::tune(const std::vector<int>& levels, bool isFresh) {
    std::map<int, Value> files;
    const int first = folder.filename() == Season::FOLDER ? Season::FIRST : 1;
    for (int level = first; const auto text = Files::read(LevelFile::pathOf(folder, level)); level++) {
        files[level] = Json::read(*text, Json::Strictness::lenient);
        looks[level] = lookOf(files[level]);
    }
    // Who goes on from the files gets other boards and other plays than those that made them.
    uint64_t seed = isFresh ? 0 : std::hash<std::string>()(Json::write(files[levels.front()])) % 1000 * 1000 + 1000;

    Crowd crowd;
    std::list<Search> searches;
    for (auto next = levels.begin(); next != levels.end() || !searches.empty();) {
        for (; next != levels.end() && searches.size() < AT_ONCE; next++) {
            auto search = begin(*next);
            if (!isFresh) search.variant = int(seed);
            const auto file = isFresh && !search.isLast ? draw(search) : files[*next];
            if (file.isNull()) continue;
            search.trial.emplace(file, search.freedom);
            searches.push_back(std::move(search));
        }
        std::vector<Crowd::Job> jobs;
        for (auto& search : searches) search.trial->ask(jobs);
        crowd.play(jobs, seed++);
        searches.remove_if([&](auto& search) { return isSettled(search); });
        std::cout << "to do: " << searches.size() + size_t(levels.end() - next) << " levels, after " << crowd.movesPlayed << " moves"
                  << std::endl;
    }
}
