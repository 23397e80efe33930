#include "tools/levels/Report.h"

#include <cmath>
#include <iostream>
#include <map>
#include <sstream>

#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "tools/levels/Checker.h"
#include "tools/levels/Crowd.h"
#include "tools/levels/Elements.h"
#include "tools/levels/Wave.h"

namespace {

constexpr uint64_t FIRST_SEED = 1 << 30;  // beyond all of the tuner
constexpr size_t AT_ONCE = 200;           // levels

constexpr const char* HEAD =
    R"(# Made by tools/level report. Figures are percent of the plays, but for level, moves and plays.
# moves: at the first try. target, won, en to de: the middle robot's wins at the first try, in so many plays. **, ***: its wins with two
# stars or more, and with three. weak: the weak robot's wins at its third try; burst: its plays that a bomb ends.
#
# level moves target won  en  pt  es  fr  de plays  ** *** weak burst | misses | goals | elements | name
)";

struct Level {
    Value file;
    Terms terms, last;  // of the first try and the third
    Tally middle, weak;

    double target() const { return Wave::targetOf(LevelFile::numberOf(file)); }
    Share burst() const {
        return weak.share([](auto& play) { return play.hasBurst; });
    }
    double lag() const {
        double worst = 1;
        for (size_t language = 0; language < middle.plays.size(); language++) worst = std::min(worst, middle.wins(terms, language).value);
        return middle.wins(terms).value - worst;
    }
    bool has(bool Play::*fault) const {
        const auto isOne = [&](const Play& play) { return play.*fault; };
        return middle.share(isOne).value + weak.share(isOne).value > 0;
    }
};

constexpr double HAIR = 1e-9;  // a figure that is just on its limit keeps it
constexpr struct {
    const char *miss, *rule;
    bool (*isKept)(const Level&);
} RULES[] = {
    {"wave", "the middle robot wins within 8 points of the target",
     [](auto& level) { return std::abs(level.middle.wins(level.terms).value - level.target()) <= 0.08 + HAIR; }},
    {"weak", "the weak robot wins 30 % at its third try",
     [](auto& level) { return level.weak.wins(level.last).value >= Wave::CHANCE - HAIR; }},
    {"bombs", "bombs end at most 10 % of the weak robot's plays", [](auto& level) { return level.burst().value <= Wave::BURSTS + HAIR; }},
    {"language", "no language is more than 12 points below the mean", [](auto& level) { return level.lag() <= Wave::LAG + HAIR; }},
    {"stuck", "no play meets a board without a word", [](auto& level) { return !level.has(&Play::isStuck); }},
    {"holes", "no cell stays empty after a move", [](auto& level) { return !level.has(&Play::hasHole); }},
    {"drought", "the middle robot sees 1.4 words at the start, and 0.4 in its worst twentieth",
     [](auto& level) { return level.middle.sight() >= 1; }},
    {"star", "every win has a star",
     [](auto& level) { return level.middle.share([&](auto& play) { return play.wins(level.terms) && play.stars < 1; }).value == 0; }},
};

std::string rowOf(const Level& level) {
    const auto& [file, terms, last, middle, weak] = level;
    const auto column = [](size_t width, double value) {
        const auto text = std::to_string(std::lround(value));
        return std::string(width - std::min(text.size(), width), ' ') + text;
    };
    const auto stars = [&](int least) {
        return middle.share([&](auto& play) { return play.stars >= least; }, [&](auto& play) { return play.wins(terms); }).value;
    };
    const auto wins = middle.wins(terms);
    auto row =
        column(7, LevelFile::numberOf(file)) + column(6, terms.moves) + column(7, 100 * level.target()) + column(4, 100 * wins.value);
    for (size_t language = 0; language < middle.plays.size(); language++) row += column(4, 100 * middle.wins(terms, language).value);
    row += column(6, wins.plays) + column(4, 100 * stars(2)) + column(4, 100 * stars(3)) + column(5, 100 * weak.wins(last).value) +
           column(6, 100 * level.burst().value) + " |";
    for (const auto& rule : RULES) {
        if (!rule.isKept(level)) row += Text::join(" ", rule.miss);
    }
    row += " |";
    for (const auto& goal : file["goals"].list())
        row += Text::join(row.back() == '|' ? " " : ", ", goal["amount"].toInt(), " ", goal["type"].toText(), goal.has("char") ? " " : "",
                          goal["char"].toText());
    row += " |";
    for (const auto& element : Elements::of(LevelDesign::read(file["id"].toText(), file)))
        row += Text::join(row.back() == '|' ? " " : ", ", element.name);
    return row + " | " + file["description"].toText();
}

std::string summaryOf(const std::map<int, std::string>& rows) {
    std::string text = Text::join("# Of ", rows.size(), " levels:\n");
    for (const auto& rule : RULES) {
        const auto keeps = [&](auto& row) { return Text::split(row.second, "|").at(1).find(rule.miss) == std::string::npos; };
        text += Text::join("#   on ", std::count_if(rows.begin(), rows.end(), keeps), " ", rule.rule, " (", rule.miss, ")\n");
    }
    return text;
}

void play(Crowd& crowd, std::vector<Level>& levels, int plays) {
    std::string all;
    for (const auto& level : levels) all += Json::write(level.file);
    const uint64_t seed = FIRST_SEED + std::hash<std::string>()(all) % FIRST_SEED;
    std::vector<Crowd::Job> jobs;
    for (auto& [file, terms, last, middle, weak] : levels) {
        for (size_t language = 0; language < middle.plays.size(); language++) {
            jobs.push_back({file, terms, Robot::middle, language, plays, &middle, true});
            jobs.push_back({file, last, Robot::weak, language, std::max(plays / 5, 1), &weak});
        }
    }
    crowd.play(jobs, seed);

    // The weak robot plays on where it is near a limit, on either side.
    jobs.clear();
    for (auto& level : levels) {
        const auto isNear = [](Share share, double limit) { return std::abs(share.value - limit) < 2.5 * share.doubt(); };
        if (!isNear(level.weak.wins(level.last), Wave::CHANCE) && !isNear(level.burst(), Wave::BURSTS)) continue;
        for (size_t language = 0; language < level.weak.plays.size(); language++)
            jobs.push_back({level.file, level.last, Robot::weak, language, 3 * plays / 2, &level.weak});
    }
    crowd.play(jobs, seed + 1);
}

}

void Report::renew(const std::filesystem::path& table, const std::filesystem::path& folder, const std::vector<int>& levels, int plays) {
    std::map<int, std::string> rows;
    std::istringstream lines(Files::read(table).value_or(""));
    for (std::string line; std::getline(lines, line);) {
        if (!line.empty() && line[0] != '#') rows[std::stoi(line)] = line;
    }
    Crowd crowd;
    for (size_t first = 0; first < levels.size(); first += AT_ONCE) {
        std::vector<Level> some;
        for (size_t i = first; i < std::min(first + AT_ONCE, levels.size()); i++) {
            const auto file = Checker::checkFile(LevelFile::pathOf(folder, levels[i]));
            const auto terms = LevelFile::termsOf(file);
            some.push_back({file, terms, {LevelFile::lastMoves(file, terms), terms.amounts}, {}, {}});
        }
        play(crowd, some, plays);
        for (const auto& level : some) rows[LevelFile::numberOf(level.file)] = rowOf(level);

        auto text = summaryOf(rows) + "#\n" + HEAD;
        for (const auto& [level, row] : rows) text += row + "\n";
        Files::write(table, text);
        std::filesystem::permissions(table, std::filesystem::perms(0644));
        std::cout << first + some.size() << " of " << levels.size() << " levels, " << crowd.movesPlayed << " moves" << std::endl;
    }
    std::cout << summaryOf(rows);
}
