/*
 * Reads text designs into maps keyed by level number and answers from them what a level shall
 * contain. The constructor fills shapes, chapters, wishes and drawn boards; takeSeason then swaps
 * the last two for the event's and leaves chapters and shapes alone. A wish comes from a level's
 * own goals if it has them, else from its chapter and its place there, with corrections for guests
 * and goals that don't go together. Those corrections build on one another, so their order
 * matters. Lines that break the expected form throw while reading, not when a level is asked for.
 */
#include "tools/levels/Road.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

#include "base/config/DailyChallengeUtil.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"
#include "tools/levels/Season.h"

namespace {

std::string trim(const std::string& text) {
    const auto begin = text.find_first_not_of(" \t"), end = text.find_last_not_of(" \t");
    return begin == text.npos ? "" : text.substr(begin, end - begin + 1);
}

// Blank parts are dropped, so "a,,b" gives two words. Where the position of a column counts, a
// blank one would therefore shift those after it.
std::vector<std::string> listOf(const std::string& text, const char* separator = ",") {
    std::vector<std::string> list;
    for (const auto& part : Text::split(text, separator)) {
        if (const auto word = trim(part); !word.empty()) list.push_back(word);
    }
    return list;
}

std::string readFile(const std::filesystem::path& path) {
    const auto text = Files::read(path);
    if (!text) throw std::runtime_error("there is no " + path.string());
    return *text;
}

// Only a '#' in the very first column marks a remark. Empty lines are passed on, so `use` has to
// skip them itself where they are allowed; in chapters.txt one counts as a chapter without parts
// and throws.
void forEachLine(const std::string& text, const auto& use) {
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        if (line.empty() || line[0] != '#') use(line);
    }
}

// Signs outside the table stand for themselves. A letter inside it, such as 'a' or 'n', needs a
// "key" line to appear as a plain letter.
std::string codeOf(char sign) {
    static const std::map<char, std::string> CODES = {
        {'.', "0"},   {'-', "x"}, {'o', "bb"}, {'^', "va"}, {'v', "v"},  {'u', "s1"},  {'g', "s2"},  {'p', "s1|b"}, {'P', "s2|b"},
        {'i', "yzf"}, {'*', "ç"}, {'>', "yr"}, {'<', "yl"}, {'/', "yu"}, {'\\', "yd"}, {'n', "n12"}, {'a', "v1a"},  {'y', "v1b"},
    };
    const auto code = CODES.find(sign);
    return code == CODES.end() ? std::string(1, sign) : code->second;
}

constexpr std::string_view NEVER_WITH_HATS[] = {"belts", "blockers", "blocker machine", "ice"};

// The level that teaches a guest. After its three lessons it rests, until twelve levels on.
bool isResting(const std::string& guest, int level) {
    static const std::map<std::string, int> LESSONS = {{"frogs", 101}, {"portals", 121},  {"belts", 151}, {"rockets", 181}, {"bombs", 201},
                                                       {"rocks", 221}, {"blockers", 281}, {"ice", 301},   {"saucers", 401}, {"pink", 721}};
    const auto lesson = LESSONS.find(guest);
    // This also holds for every level before the lesson. Frogs, with lesson 101, rest up to 112
    // and are free from 113; a guest without a lesson never rests.
    return lesson != LESSONS.end() && level < lesson->second + 12;
}

// Late levels have a second wish, and all kinds take turns at it.
std::string secondGoalOf(const Wish& wish, bool isNoPlaceForHats) {
    static constexpr struct {
        std::string_view name;
        bool comesByItself = false;
    } KINDS[] = {{"moss"}, {"letters", true},    {"boxes"}, {"vowels", true}, {"illusions"},
                 {"blue"}, {"consonants", true}, {"hats"},  {"green"},        {"letter-s", true}};
    const auto& first = wish.goals.front();
    const bool comesByItself = std::ranges::any_of(KINDS, [&](auto& kind) { return kind.comesByItself && kind.name == first; });
    // A level divisible by ten gets the same turn as the one before it, so points levels use up no
    // kind: 1109 and 1110 both give 999, and 1111 gives 1000. The loop ends because kinds such as
    // moss and boxes are never unfit, and at most one of them is the first goal.
    for (size_t turn = size_t(wish.level - wish.level / 10);; turn++) {
        const auto& kind = KINDS[turn % std::size(KINDS)];
        // Two goals that both come by themselves are not paired. Level 1103 starts at turn 993,
        // vowels; if its first goal is letters, it moves on to illusions.
        const bool isUnfit = kind.name == "hats" ? isNoPlaceForHats || first == "words" : kind.comesByItself && comesByItself;
        if (kind.name != first && !isUnfit) return std::string(kind.name);
    }
}

std::vector<Shape> readShapes(const std::string& text, bool mayTurn) {
    std::vector<Shape> read, shapes;
    forEachLine(text, [&](auto& line) {
        if (line.empty()) return;
        // Only these signs make a row, so a name needs at least one other character. A name has to
        // come before the first row, for read.back() needs an element.
        if (line.find_first_not_of(".-O5*") == line.npos) {
            read.back().rows.push_back(line);
        } else {
            read.push_back({line, {}});
        }
    });
    // One after the other all outlines, then the same upside down, then mirrored.
    for (int way = 0; way < (mayTurn ? 3 : 1); way++) {
        for (auto shape : read) {
            const auto before = shape.rows;
            if (way == 1) std::reverse(shape.rows.begin(), shape.rows.end());
            for (auto& row : shape.rows) {
                if (way == 2) std::reverse(row.begin(), row.end());
            }
            // A turned copy that equals its outline is left out: "-.-" above "..." is kept upside
            // down, but not mirrored, as that changes nothing.
            if (way == 0 || shape.rows != before) shapes.push_back(shape);
        }
    }
    return shapes;
}

}

Road::Road(const std::filesystem::path& designs) {
    shapes = readShapes(readFile(designs / "shapes.txt"), true);
    owls = readShapes(readFile(designs / "owls.txt"), false);
    forEachLine(readFile(designs / "chapters.txt"), [&](auto& line) {
        const auto parts = listOf(line, "|");
        if (parts.size() != 5) throw std::runtime_error("chapters.txt: a chapter has five parts, not as in: " + line);
        // The columns are first level, name, leaders, small goal and guests. wishOf takes two
        // leaders and up to the third guest by index, so each chapter has to list that many.
        chapters[std::stoi(parts[0])] = {parts[1], listOf(parts[2]), listOf(parts[4]), parts[3]};
    });
    forEachLine(readFile(designs / "levels.txt"), [&](auto& line) {
        // Split without listOf, which would drop a blank column and move guests or moves into the
        // wrong place.
        auto parts = Text::split(line, "|");
        if (parts.size() < 3) throw std::runtime_error("levels.txt: a level has a name and goals, not as in: " + line);
        const int level = std::stoi(parts[0]);
        // Guests and moves may be missing. "7|A pond|moss" is filled up with empty parts, and atoi
        // makes 0 moves of the last, where stoi would throw.
        parts.resize(5);
        wishes[level] = {level, trim(parts[1]), listOf(parts[2]), listOf(parts[3]), "any", std::atoi(parts[4].c_str())};
    });
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(designs / "boards")) files.push_back(entry.path());
    // The order of a directory is unspecified. Sorted, the same file always wins when two draw the
    // same level, namely the later name.
    std::sort(files.begin(), files.end());
    for (const auto& file : files) readBoards(file.filename(), readFile(file));
}

void Road::takeSeason(const std::filesystem::path& designs) {
    drawn.clear();
    wishes.clear();
    readBoards("season.txt", readFile(designs / "season.txt"));
    // Ids are set after reading, because each "=" line resets its sketch.
    for (auto& [level, sketch] : drawn) sketch.id = Season::idOf(level);
}

// A board begins with "= 155 A fish". Lines like "goals boxes 8, moss" follow, then the rows, a sign for each cell. "key" gives a sign
// another meaning.
void Road::readBoards(const std::string& file, const std::string& text) {
    // Points into `drawn`, whose elements stay where they are when a map grows.
    Sketch* level = nullptr;
    std::map<char, std::string> key;
    forEachLine(text, [&](auto& line) {
        if (line.empty()) return;
        std::istringstream words(line);
        std::string first;
        words >> first;
        // Gives what is left of the line after the words already read, so the fixed fields have to
        // be taken first.
        const auto rest = [&] {
            std::string text;
            std::getline(words, text);
            return trim(text);
        };
        if (first == "=") {
            int number = 0;
            words >> number;
            level = &drawn[number];
            *level = {};
            level->number = number;
            level->name = rest();
            if (number > 1400 && number % 10) {  // all of them have saucers; friendly ones, unless the design or the game has others
                level->rainAmount = 1;
                level->rainTurn = 4;
                level->rainKinds = {"s1"};
            }
            // A key holds for one board only, and for the rows below it.
            key.clear();
            return;
        }
        if (!level) throw std::runtime_error(file + ": a board begins with = and its number, not with: " + line);
        if (first == "goals") {
            for (const auto& goal : listOf(rest())) {
                std::istringstream parts(goal);
                std::string name, amount;
                parts >> name >> amount;
                // "boxes 8, moss" becomes boxes with amount 8 and moss with 0.
                level->goals.push_back({name, amount.empty() ? 0 : std::stoi(amount), ""});
                if (name == "words") level->wordSize = 4;
            }
        } else if (first == "write") {
            words >> level->land;
        } else if (first == "spell") {
            for (auto& letters : level->spelling) words >> letters;
        } else if (first == "letter") {
            // Each chars goal takes the next letter in turn, so the "goals" line has to stand
            // above this one; without goals nothing is stored.
            for (auto& goal : level->goals) {
                if (goal.type == "chars") words >> goal.letter;
            }
        } else if (first == "key") {
            // Without '=', find gives npos, and npos + 1 is 0, so the whole entry is the meaning:
            // "key a" makes 'a' the plain letter again instead of "v1a".
            for (const auto& entry : listOf(rest())) key[entry[0]] = trim(entry.substr(entry.find('=') + 1));
        } else if (first == "frogs") {
            words >> level->frogs;
        } else if (first == "moves") {
            words >> level->moves;
        } else if (first == "rain") {
            words >> level->rainAmount >> level->rainTurn;
            level->rainKinds = listOf(rest(), " ");
        } else if (first == "machine") {
            std::string type;
            // Numbers left off at the end of the line stay 0.
            int column = 0, grade = 0, multiplier = 0, chance = 0;
            words >> type >> column >> grade >> multiplier >> chance;
            level->machines.push_back(
                Value::Object{{"type", type}, {"col", column}, {"level", grade}, {"multiplier", multiplier}, {"chance", chance}});
        } else {
            // Any other first word is taken for a row, a misspelt keyword too. Only that word is
            // read, so a row can't contain spaces.
            auto& row = level->board.emplace_back();
            for (const char sign : first) row.push_back(key.contains(sign) ? key[sign] : codeOf(sign));
            if (row.size() != level->board.front().size()) {
                throw std::runtime_error(
                    Text::join(file, ": level ", level->number, ", row ", level->board.size(), " is longer or shorter than the first"));
            }
        }
    });
}

int Road::movesOf(int level) const {
    if (const auto found = drawn.find(level); found != drawn.end()) return found->second.moves;
    const auto found = wishes.find(level);
    return found == wishes.end() ? 0 : found->second.moves;
}

std::optional<Sketch> Road::drawnBoard(int level) const {
    const auto found = drawn.find(level);
    return found == drawn.end() ? std::nullopt : std::optional(found->second);
}

Wish Road::wishOf(int level) const {
    const auto own = wishes.find(level);
    // An entry with goals is final and skips all corrections below. One without goals only
    // replaces the guests later on.
    if (own != wishes.end() && !own->second.goals.empty()) return own->second;
    // Finds the last chapter that starts at or before the level: with chapters at 1 and 21, level
    // 20 belongs to the first and 21 to the second. The level must not lie before the first
    // chapter, for there would be nothing to step back to.
    const auto chapter = std::prev(chapters.upper_bound(level));
    const auto& [name, leaders, guests, small] = chapter->second;
    const auto &first = leaders.at(0), &second = leaders.at(1);
    const int place = level - chapter->first + 1;

    Wish wish{level, name, {}, {}, "any"};
    if (place % 10 == 0) {
        wish.goals = {"points"};
        wish.guests = {guests[size_t(place / 10 % int(guests.size()))]};
        std::erase(wish.guests, "numbers");  // he has enough
        if (DailyChallengeUtil::usesLevel(level) || level % 100 == 0) wish.guests.clear();
        // Resting guests are removed here without a substitute, so a points level may end up with
        // none.
        std::erase_if(wish.guests, [&](auto& guest) { return isResting(guest, level); });
        return wish;
    }
    // Both halves of a chapter tell the same story, with the other leader and other guests.
    const bool isLate = place > 10;
    const auto &one = isLate ? second : first, &other = isLate ? first : second;
    // The second half swaps the two older guests: place 2 gets guests[1], place 12 gets guests[2].
    const auto &newest = guests[0], &old = guests[isLate ? 2 : 1], &older = guests[isLate ? 1 : 2];
    switch (place % 10) {
        case 1: wish.goals = {one}; break;
        case 2: wish.goals = {one}, wish.guests = {old}; break;
        case 3: wish.goals = {other}, wish.room = "tight"; break;
        case 4: wish.goals = {one}, wish.guests = {older}; break;
        case 5: wish.goals = {small}, wish.guests = {newest}; break;
        case 6: wish.goals = {other}, wish.room = "wide"; break;
        case 7: wish.goals = {one, other}; break;
        case 8: wish.goals = {one}, wish.guests = {newest, older}; break;
        default: wish.goals = {small}, wish.guests = {old}; break;
    }
    // Replaces the guests even with an empty list. It comes before the checks for rest, which so
    // apply to these guests too.
    if (own != wishes.end()) wish.guests = own->second.guests;
    if (name == "The giant's field") wish.room = "giant";
    // In a chapter from 101 with frogs as newest, 113 is place 13: frogs still rested at 112 and
    // no longer do, so they stand alone here.
    if (place == 13 && isResting(newest, level - 1)) wish.guests = {newest};  // it is back
    for (auto& guest : wish.guests) {
        if (isResting(guest, level)) guest = old;
    }
    for (auto& goal : wish.goals) {
        if (goal == "colour") goal = place % 2 ? "blue" : "green";
    }
    // Some guests and hats spoil each other: then the other leader has them.
    const bool isNoPlaceForHats = std::ranges::find_first_of(wish.guests, NEVER_WITH_HATS) != wish.guests.end();
    if (isNoPlaceForHats && wish.goals.front() == "hats") wish.goals.front() = first == "hats" ? second : first;
    // Long words have a second wish beside them: asked for alone, they are either nothing to most players or too much for the weak. So have
    // hats on hard levels, for below four things the game gives no moves after a loss.
    const auto& only = wish.goals[0];
    const bool isHard = place % 10 == 4 || place % 10 == 8;
    if (wish.goals.size() == 1 && level > 1100) {
        wish.goals.push_back(secondGoalOf(wish, isNoPlaceForHats));
    } else if (wish.goals.size() == 1 && (only == "words" || (only == "hats" && isHard))) {
        std::string with = only == first ? second : only == second ? first : one;
        if (with == "hats" && (only == "words" || isNoPlaceForHats)) with = first == "hats" ? second : first;
        // Keeps a goal from being paired with itself. With leaders words and hats and the goal
        // words, hats is tried first, is refused beside words, falls back to words, and ends as
        // moss.
        if (with == only || with == "letters") with = only == "moss" ? "illusions" : "moss";
        wish.goals.push_back(with == "colour" ? "blue" : with);
    }
    if (DailyChallengeUtil::usesLevel(level)) {
        // Comes last, so that it also catches guests put in by the steps above.
        std::erase_if(wish.guests, [](auto& guest) { return guest != "numbers" && guest != "covers"; });
    }
    return wish;
}
