/*
 * Reads and changes level files that are held as JSON values: moves, goals, bomb fuses, star
 * points and the coloured tiles that help one language. Moves and star points are read through
 * LevelDesign, because the game's own reading can differ from the bare numbers in the file, and
 * the functions that set them reckon back from that. Changes come back as new values, and the disk
 * is touched only when a file is written or checked for being written by hand.
 */
#include "tools/levels/LevelFile.h"

#include <algorithm>
#include <regex>

#include "base/config/LevelGoalType.h"
#include "engine/util/NumberUtil.h"
#include "game/level/rules/LevelDesign.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "tools/levels/Season.h"
#include "tools/levels/Sketch.h"

namespace {

constexpr int CUT = 2;  // moves that the game keeps back at the first try, and adds at the third

Value with(const Value& object, std::string_view key, const Value& value) {
    Value changed = Value::Object(object.object());
    changed.set(key, value);
    return changed;
}

LevelDesign designOf(const Value& file) { return LevelDesign::read(file["id"].toText(), file); }

Sketch::Rows rowsOf(const Value& file, size_t language) {
    Sketch::Rows rows;
    for (const auto& row : LevelFile::layoutOf(file, language).list()) {
        auto& cells = rows.emplace_back();
        for (const auto& cell : row.list()) cells.push_back(cell.toText());
    }
    return rows;
}

bool isColored(const std::string& code) { return hasPart(code, "s1") || hasPart(code, "s2"); }

// Whether the coloured tile there is none in another language.
bool isHelp(const Value& file, const std::string& code, size_t x, size_t y) {
    // Looks at the same row and column in each language, so the layouts must have one shape. Where
    // a file has a single layout for all languages, no tile can be help.
    if (!isColored(code)) return false;
    for (size_t language = 0; language < std::size(Sketch::LANGUAGES); language++) {
        if (!isColored(LevelFile::layoutOf(file, language).at(y).at(x).toText())) return true;
    }
    return false;
}

// Moves are kept back only if all of this holds: no season level, a number above 21, no goal of
// words, amounts that add up to 4 or more, and at least 6 moves. Amounts of 3 and 1 are enough, 2
// and 1 are not.
bool isCut(const Value& file, const Terms& terms) {
    if (Season::has(file)) return false;
    const auto& goals = file["goals"].list();
    const bool hasWords = std::any_of(goals.begin(), goals.end(), [](auto& goal) { return goal["type"].toText() == LevelGoalType::WORDS; });
    return LevelFile::numberOf(file) > 21 && !hasWords && terms.amounts[0] + terms.amounts[1] >= 4 && terms.moves >= 6;
}

}

std::filesystem::path LevelFile::pathOf(const std::filesystem::path& folder, int level) {
    // Goes by the last part of the path, which is empty if the path ends in a slash, so a season
    // folder has to come without one.
    if (folder.filename() == Season::FOLDER) return folder / (Season::idOf(level) + ".json");
    return folder / ("level_" + NumberUtil::getTextByNumber(level, 100) + ".json");
}

int LevelFile::numberOf(const Value& file) { return file["number"].toInt(); }

Terms LevelFile::termsOf(const Value& file) {
    Terms terms{designOf(file).challengeValue};
    // Goals beyond the second are passed over here, and a missing second one leaves its amount at
    // 0.
    for (size_t i = 0; i < std::min(file["goals"].size(), terms.amounts.size()); i++)
        terms.amounts[i] = file["goals"].at(i)["amount"].toInt();
    // The test has to see the full moves, so it comes before they are lowered.
    if (isCut(file, terms)) terms.moves -= CUT;
    return terms;
}

Value LevelFile::withTerms(const Value& file, const Terms& terms) {
    Value::List goals;
    // The number of goals gathered so far is the index of the next amount. A third goal would make
    // at() throw.
    for (const auto& goal : file["goals"].list()) goals.push_back(with(goal, "amount", terms.amounts.at(goals.size())));
    // Late levels get moves for their hard illusions.
    const int added = designOf(file).challengeValue - file["challenge_value"].toInt();
    // Undoes what the reading adds and what termsOf takes away. If the file says 20, the design 23
    // and the level is cut, the terms have 21 moves, and 21 - 3 + 2 gives 20 again. At least 1
    // move is written.
    return with(with(file, "goals", goals), "challenge_value", std::max(terms.moves - added + (isCut(file, terms) ? CUT : 0), 1));
}

// For a cut level with 20 moves in its design, termsOf gives 18 and this gives 22.
int LevelFile::lastMoves(const Value& file, const Terms& terms) { return terms.moves + (isCut(file, terms) ? 2 * CUT : 0); }

Value LevelFile::withFuses(const Value& file, int moves) {
    // Finds a bomb's code between quotes or bars in the written JSON. The closing sign is only
    // looked at and not consumed, so it can also open the next code.
    static const std::regex bomb("([\"|])n\\d+(?=[\"|])");
    Value::Object changed = file.object();
    for (auto& [key, value] : changed) {
        if (key.starts_with("layout")) value = Json::read(std::regex_replace(Json::write(value), bomb, Text::join("$1n", moves)));
    }
    if (file.has("rain_type")) {
        Value::List kinds = file["rain_type"].list();
        for (auto& kind : kinds) {
            // With 20 moves and a rain_turn of 5, bombs on the board get n20, those of saucers
            // n14, and bomb machines level 11.
            if (kind.toText().starts_with("n")) kind = Text::join("n", moves - 1 - file["rain_turn"].toInt());
        }
        changed["rain_type"] = kinds;
    }
    if (!file.has("machine")) return changed;
    Value::List machines = file["machine"].list();
    for (auto& machine : machines) {
        if (machine["type"].toText() == "bomb") machine = with(machine, "level", moves / 2 + 1);
    }
    return with(changed, "machine", machines);
}

std::array<int, 3> LevelFile::starsOf(const Value& file) {
    // Read through the design and not from stars_points, so that the first has the game's limit
    // applied.
    const auto points = designOf(file).vStarPoints;
    return {points[0], points[1], points[2]};
}

Value LevelFile::withStars(const Value& file, std::array<int, 3> points) {
    // Holds the points by reference: the first call writes them as they came, the last one as they
    // have become.
    const auto set = [&] { return with(file, "stars_points", Value::List(points.begin(), points.end())); };
    points[0] = designOf(set()).vStarPoints[0];  // the game has a limit of its own for the first
    // Keeps the stars at least 250 points apart, going upwards, as each depends on the one before.
    // If the first stays at 1000, then 1100 and 1200 become 1250 and 1500.
    for (size_t i = 1; i < points.size(); i++) points[i] = std::max(points[i], points[i - 1] + 250);
    return set();
}

const Value& LevelFile::layoutOf(const Value& file, size_t language) {
    // A common layout goes before those of the languages. The result is a reference, so the file
    // has to outlive it.
    return file[file.has("layout") ? "layout" : Text::join("layout_", Sketch::LANGUAGES[language])];
}

std::string LevelFile::outlineOf(const Value& file) {
    std::string outline;
    for (const auto& row : layoutOf(file, 0).list()) {
        for (const auto& cell : row.list()) outline += cell.toText() == "x" ? '-' : '.';
        outline += '\n';
    }
    return outline;
}

LevelFile::Picture LevelFile::pictureOf(const Value& file) {
    Picture picture;
    for (const auto& row : layoutOf(file, 0).list()) {
        auto& cells = picture.emplace_back();
        for (const auto& cell : row.list()) {
            const auto code = cell.toText();
            // A code such as 7 or E becomes a dot, while a longer one that begins with a letter is
            // kept whole.
            const bool isPlain = std::isdigit(code[0]) || (code.size() == 1 && std::isupper(code[0]));
            cells.push_back(isPlain ? "." : code);
        }
    }
    return picture;
}

bool LevelFile::areAlike(const Picture& one, const Picture& other) {
    constexpr int MOST_CELLS = 2;
    // Both pictures need at least one row, as front() is not defined without.
    if (one.size() != other.size() || one.front().size() != other.front().size()) return false;
    int different = 0, mirrored = 0;
    for (size_t y = 0; y < one.size(); y++) {
        for (size_t x = 0; x < one[y].size(); x++) {
            different += one[y][x] != other[y][x];
            // On a row of 7 cells, x 0 is compared with 6 and x 1 with 5. Both counts run over the
            // whole board, and the smaller one decides.
            mirrored += one[y][x] != other[y][other[y].size() - 1 - x];
        }
    }
    return std::min(different, mirrored) <= MOST_CELLS;
}

int LevelFile::helpOf(const Value& file, size_t language) {
    int tiles = 0;
    const auto rows = rowsOf(file, language);
    for (size_t y = 0; y < rows.size(); y++) {
        for (size_t x = 0; x < rows[y].size(); x++) tiles += isHelp(file, rows[y][x], x, y);
    }
    return tiles;
}

Value LevelFile::withHelp(const Value& file, size_t language, int tiles) {
    Sketch sketch;
    sketch.board = rowsOf(file, language);
    for (size_t y = 0; y < sketch.board.size(); y++) {
        for (size_t x = 0; x < sketch.board[y].size(); x++) {
            auto& code = sketch.board[y][x];
            // Takes away the help that is there, so that tiles is the number wanted in the end and
            // not one on top. A letter stays without its colour, another tile becomes a 0. isHelp
            // asks the unchanged file, so earlier replacements don't disturb later tests.
            if (isHelp(file, code, x, y)) code = std::isupper(code[0]) ? code.substr(0, 1) : "0";
        }
    }
    // What the goals want would be a present.
    const auto isWanted = [&](std::string_view type) {
        return std::ranges::any_of(file["goals"].list(), [&](auto& goal) { return goal["type"].toText() == type; });
    };
    const std::string color = isWanted(LevelGoalType::BLUE_SPECIAL) ? "s2" : "s1";
    // If both colours are goals, none is left to give, and the level only loses the help it had.
    if (color == "s2" && isWanted(LevelGoalType::GREEN_SPECIAL)) tiles = 0;
    while (tiles > 0) {
        const int added = sketch.addHelp(color, tiles >= 2);
        // Without this the loop would not end on a board that has no place left.
        if (added == 0) break;
        tiles -= added;
    }

    Value::Object changed;
    for (const auto& [key, value] : file.object()) {
        // A common layout has to go, since layoutOf would prefer it to the new ones. Each language
        // then gets a layout of its own, the others with the rows they had.
        if (!key.starts_with("layout")) changed[key] = value;
    }
    for (size_t i = 0; i < std::size(Sketch::LANGUAGES); i++)
        changed[Text::join("layout_", Sketch::LANGUAGES[i])] = i == language ? Sketch::toLayout(sketch.board) : layoutOf(file, i);
    return changed;
}

bool LevelFile::isByHand(const std::filesystem::path& path) {
    const auto text = Files::read(path);
    // What write makes of a new file has one line break, at its end. A file that is not there
    // counts as not written by hand.
    return text && std::count(text->begin(), text->end(), '\n') > 1;
}

void LevelFile::write(const std::filesystem::path& path, const Value& file) {
    auto text = Json::write(file) + "\n";
    if (isByHand(path)) {
        text = *Files::read(path);
        // Replaces only the first match's bracketed group in the old text, so spacing and line
        // breaks stay. What is not found stays as it is.
        const auto set = [&](const std::string& before, const std::string& old, const std::string& value) {
            std::smatch found;
            if (std::regex_search(text, found, std::regex(before + "(" + old + ")"))) text.replace(found[1].first, found[1].second, value);
        };
        set("challenge_value\": ", "\\d+", file["challenge_value"].toText());
        set("stars_points\": ", "\\[.*\\]", std::regex_replace(Json::write(file["stars_points"]), std::regex(","), ", "));
        // Grows with each goal, so that the second search passes over the first amount. The dot
        // doesn't match a line break, so both amounts must stand on one line.
        std::string before = "amount\": ";
        for (const auto& goal : file["goals"].list()) {
            set("\"" + before, "\\d+", goal["amount"].toText());
            before += ".*amount\": ";
        }
    }
    Files::write(path, text);
}
