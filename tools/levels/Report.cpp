/*
 * Lets robots play levels and keeps a text table of how each level does against the rules. For a
 * batch of levels it asks for plays in rounds, renews star points that no longer suit, turns the
 * records into rows and writes the table with a summary on top. The table is also the memory
 * between runs: rows of levels that were not played are read back and kept, and the list of
 * failing levels comes from it without a single play. So the writing and the reading of rows have
 * to agree on their format.
 */
#include "tools/levels/Report.h"

#include <cmath>
#include <iostream>
#include <map>
#include <sstream>

#include "base/config/LevelGoalType.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "tools/levels/Checker.h"
#include "tools/levels/Crowd.h"
#include "tools/levels/Elements.h"
#include "tools/levels/Rules.h"
#include "tools/levels/Stars.h"

namespace {

constexpr uint64_t FIRST_SEED = 1 << 30;  // beyond all of the tuner
constexpr size_t AT_ONCE = 100;           // levels

// Plays in each language, of the weak, the middle and the strong robot, who only plays for hats.
constexpr int PLAYS[] = {40, 100, 40};
// Where a figure is past its limit, that may be chance: they play as many again, until they have played so often.
constexpr int MOST_PLAYS[] = {160, 300, 120};

// Its lines begin with #, so readRows passes over them. The last one names the columns in the
// order in which rowOf writes them; a change to one needs the same change to the other.
constexpr const char* HEAD =
    R"(# Why some levels stay as they are, although they miss a rule: designs/exceptions.txt.
#
# Made by tools/level report. Figures are percent of the plays, but for level, moves, plays, weak and wall (tries until a win, in all
# languages and in the worst), sight, drought and hats.
# moves: at the first try. target, won, en to de: the middle robot's wins at the first try. plays: of all robots. **, ***: its wins with two
# stars or more, and with three. From weak on: the figures of the rules above; - where there is nothing to measure.
#
# level moves target won  en  pt  es  fr  de plays  ** *** weak wall bombs shut sight drought hats near balance sudden | misses | goals | elements | name
)";

// These are names of rules, looked up with Rule::named, in the order of the heading. A share is
// printed as percent, other figures as they are.
constexpr struct {
    std::string_view rule;
    bool isShare = true;
} COLUMNS[] = {{"weak", false},    {"wall", false}, {"bombs"}, {"shut"},    {"sight", false},
               {"drought", false}, {"hats", false}, {"near"},  {"balance"}, {"sudden"}};

// A text longer than the width is left whole. Without the min the subtraction would wrap round to
// a huge number of blanks.
std::string padded(size_t width, const std::string& text) { return std::string(width - std::min(text.size(), width), ' ') + text; }

// Bars divide the row into figures, missed rules, goals, elements and description. The level has
// to come first, because readRows takes it from there, and the missed rules have to be the second
// part, because misses looks for them there.
std::string rowOf(const Record& record) {
    const auto& file = record.file;
    const auto& middle = record.middle;
    const auto terms = LevelFile::termsOf(file);
    const auto column = [](size_t width, double value) { return padded(width, std::to_string(std::lround(value))); };
    const auto stars = [&](int least) {
        return middle.share([&](auto& play) { return play.stars >= least; }, [&](auto& play) { return play.wins(terms); }).value;
    };
    auto row = column(7, LevelFile::numberOf(file)) + column(6, terms.moves) + column(7, 100 * record.target()) +
               column(4, 100 * middle.wins(terms).value);
    for (size_t language = 0; language < middle.plays.size(); language++) row += column(4, 100 * middle.wins(terms, language).value);
    row += column(6, record.weak.count() + middle.count() + record.strong.count()) + column(4, 100 * stars(2)) + column(4, 100 * stars(3));
    for (const auto& [name, isShare] : COLUMNS) {
        const auto figure = Rule::named(name).measure(record, terms);
        char text[16] = "-";
        // A share of 0.256 becomes 26. Other figures get two decimals below 10 and one from there
        // on: 3.14159 becomes 3.14, and 12.34 becomes 12.3.
        if (figure) std::snprintf(text, sizeof text, "%.*f", isShare ? 0 : figure->value < 10 ? 2 : 1, figure->value * (isShare ? 100 : 1));
        // One blank more than the rule's name is wide, so that the figure ends below its name in
        // the heading.
        row += padded(name.size() + 1, text);
    }
    row += " |";
    for (const auto& rule : Rule::all()) {
        // Goes through all rules, also those without a column. A rule that has nothing to measure
        // is not missed.
        if (const auto figure = rule.measure(record, terms); figure && rule.isBroken(*figure)) row += Text::join(" ", rule.name);
    }
    row += " |";
    // The row still ends in a bar before the first goal, which tells whether a blank or a comma is
    // due. The elements below are joined in the same way.
    for (const auto& goal : file["goals"].list())
        row += Text::join(row.back() == '|' ? " " : ", ", goal["amount"].toInt(), " ", goal["type"].toText(), goal.has("char") ? " " : "",
                          goal["char"].toText());
    row += " |";
    for (const auto& element : Elements::of(LevelDesign::read(file["id"].toText(), file)))
        row += Text::join(row.back() == '|' ? " " : ", ", element.name);
    return row + " | " + file["description"].toText();
}

using Rows = std::map<int, std::string>;

Rows readRows(const std::filesystem::path& table) {
    Rows rows;
    // Without a table yet there are no rows, and the first batch creates it.
    std::istringstream lines(Files::read(table).value_or(""));
    for (std::string line; std::getline(lines, line);) {
        // stoi skips the blanks in front and stops after the level's number. It throws on a line
        // that begins with anything else, so other text in the table needs a # in front.
        if (!line.empty() && line[0] != '#') rows[std::stoi(line)] = line;
    }
    return rows;
}

// Looks for the name as plain text, so no rule's name may be contained in another's.
bool misses(const std::string& row, const Rule& rule) { return Text::split(row, "|").at(1).find(rule.name) != std::string::npos; }

std::string summaryOf(const Rows& rows) {
    constexpr size_t MOST_NAMED = 100;
    std::string text = Text::join("# Of ", rows.size(), " levels, as far as chance lets it be told:\n");
    for (const auto& rule : Rule::all()) {
        std::string named;
        size_t count = 0;
        for (const auto& [level, row] : rows) {
            // count goes up with each miss, also past the 100 that are named, so the total below
            // is right. It has gone up already when the line break is chosen: the 1st, 21st and
            // 41st level each begin a new line.
            if (misses(row, rule) && count++ < MOST_NAMED) named += Text::join(count % 20 == 1 ? "\n#       " : "", " ", level);
        }
        text += Text::join("#   on ", rows.size() - count, " ", rule.text, " (", rule.name, ")", count ? ", but not on" : "", named,
                           count > MOST_NAMED ? " and more\n" : "\n");
    }
    return text;
}

// The plays that a level wants next.
void ask(Record& record, std::vector<Crowd::Job>& jobs) {
    const auto terms = LevelFile::termsOf(record.file);
    // Indexed by robot, like PLAYS and MOST_PLAYS. The middle robot plays on past the first try's
    // moves, so that a loss can show how few were lacking. A cut level with 12 moves at the first
    // try gives 16, 15 and 20.
    const int moves[] = {LevelFile::lastMoves(record.file, terms), terms.moves + Playthrough::NEAR, Playthrough::LONGEST};
    const auto isMissed = [&](const Rule& rule, size_t language) {
        // A rule that can be measured in one language asks for more plays there alone; another one
        // asks for them in each language while it is missed.
        const auto figure = rule.measureIn ? rule.measureIn(record, terms, language) : rule.measure(record, terms);
        return figure && rule.slack(*figure) < 0;
    };
    const bool isPinned = LevelFile::numberOf(record.file) == 1;  // the game gives it five moves, whatever its file says
    for (const auto robot : {Robot::weak, Robot::middle, Robot::strong}) {
        if (robot == Robot::strong && !record.hasHats()) continue;
        auto& tally = record.of(robot);
        for (size_t language = 0; language < tally.plays.size(); language++) {
            const int played = int(tally.plays[language].size());
            const auto wantsMore = [&](const Rule& rule) { return rule.robot == robot && isMissed(rule, language); };
            // The first plays come unasked, as there is nothing to measure before. After that a
            // language gets more only while a rule of this robot is missed: the middle robot stops
            // at 100, 200 or 300 plays.
            if (played >= MOST_PLAYS[robot] || (played > 0 && std::ranges::none_of(Rule::all(), wantsMore))) continue;
            // The job points to the tally inside the record, so the records must stay where they
            // are until the crowd has played.
            jobs.push_back({record.file,
                            {isPinned ? terms.moves : moves[robot], terms.amounts},
                            robot,
                            language,
                            PLAYS[robot],
                            &tally,
                            robot == Robot::middle ? terms.moves : 0});
        }
    }
}

// Where the level's points no longer tell how well somebody has played, its file gets others.
void renewStars(Record& record, const std::filesystem::path& folder) {
    const auto terms = LevelFile::termsOf(record.file);
    const auto isKept = [&](const char* name) {
        const auto& rule = Rule::named(name);
        const auto figure = rule.measure(record, terms);
        return !figure || !rule.isBroken(*figure);
    };
    // Levels with a goal of points keep their stars in any case. A rule without a figure counts as
    // kept.
    if ((Stars::suit(record, terms) && isKept("star") && isKept("quick")) || record.hasGoal(LevelGoalType::POINTS)) return;
    const auto changed = LevelFile::withStars(record.file, Stars::pointsOf(record, terms));
    record.file = changed;
    LevelFile::write(LevelFile::pathOf(folder, LevelFile::numberOf(changed)), changed);
    // The plays have kept their points, so their stars can be counted anew without playing again.
    // This has to come before rowOf, which takes its shares of two and three stars from the middle
    // robot.
    for (auto& language : record.middle.plays) {
        for (auto& play : language)
            play.stars = int(std::ranges::count_if(LevelFile::starsOf(changed), [&](int needed) { return play.points >= needed; }));
    }
}

void play(Crowd& crowd, std::vector<Record>& records) {
    constexpr int ROUNDS = 6;  // so that it ends, also if robots break down
    std::string all;
    for (const auto& record : records) all += Json::write(record.file);
    // Depends on the text of the files, so a changed level gets other plays. The sum lies from
    // 2^30 up to just below 2^31.
    const uint64_t seed = FIRST_SEED + std::hash<std::string>()(all) % FIRST_SEED;
    for (uint64_t round = 0; round < ROUNDS; round++) {
        std::vector<Crowd::Job> jobs;
        // Asked anew in each round, since the plays of the last one decide what is still wanted.
        // The seed moves on with the round, or the added plays would repeat the earlier ones.
        for (auto& record : records) ask(record, jobs);
        crowd.play(jobs, seed + round);
    }
}

}

void Report::renew(const std::filesystem::path& table, const std::filesystem::path& folder, const std::vector<int>& levels) {
    Crowd crowd;
    for (size_t first = 0; first < levels.size(); first += AT_ONCE) {
        // The last batch may be smaller: 250 levels make batches of 100, 100 and 50.
        std::vector<Record> records(std::min(AT_ONCE, levels.size() - first));
        for (size_t i = 0; i < records.size(); i++) records[i].file = Checker::checkFile(LevelFile::pathOf(folder, levels[first + i]));
        play(crowd, records);

        for (auto& record : records) renewStars(record, folder);
        // Read again for each batch, so that rows of other levels stay and those of this batch are
        // replaced. As the table is written before the next batch begins, a run that is broken off
        // keeps the batches it has finished.
        auto rows = readRows(table);
        for (const auto& record : records) rows[LevelFile::numberOf(record.file)] = rowOf(record);
        auto text = summaryOf(rows) + "#\n" + HEAD;
        for (const auto& [level, row] : rows) text += row + "\n";
        Files::write(table, text);
        std::cout << first + records.size() << " of " << levels.size() << " levels, " << crowd.movesPlayed << " moves" << std::endl;
    }
    std::cout << summaryOf(readRows(table));
}

std::vector<int> Report::failing(const std::filesystem::path& table) {
    std::vector<int> levels;
    // The rows come from a map, so the levels are in rising order, each once. They are as the
    // table last had them, whatever has happened to the files since.
    for (const auto& [level, row] : readRows(table)) {
        if (std::ranges::any_of(Rule::all(), [&](auto& rule) { return misses(row, rule); })) levels.push_back(level);
    }
    return levels;
}
