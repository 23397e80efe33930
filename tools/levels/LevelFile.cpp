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

bool isCut(const Value& file, const Terms& terms) {
    if (Season::has(file)) return false;
    const auto& goals = file["goals"].list();
    const bool hasWords = std::any_of(goals.begin(), goals.end(), [](auto& goal) { return goal["type"].toText() == LevelGoalType::WORDS; });
    return LevelFile::numberOf(file) > 21 && !hasWords && terms.amounts[0] + terms.amounts[1] >= 4 && terms.moves >= 6;
}

}

std::filesystem::path LevelFile::pathOf(const std::filesystem::path& folder, int level) {
    if (folder.filename() == Season::FOLDER) return folder / (Season::idOf(level) + ".json");
    return folder / ("level_" + NumberUtil::getTextByNumber(level, 100) + ".json");
}

int LevelFile::numberOf(const Value& file) { return file["number"].toInt(); }

Terms LevelFile::termsOf(const Value& file) {
    Terms terms{designOf(file).challengeValue};
    for (size_t i = 0; i < std::min(file["goals"].size(), terms.amounts.size()); i++)
        terms.amounts[i] = file["goals"].at(i)["amount"].toInt();
    if (isCut(file, terms)) terms.moves -= CUT;
    return terms;
}

Value LevelFile::withTerms(const Value& file, const Terms& terms) {
    Value::List goals;
    for (const auto& goal : file["goals"].list()) goals.push_back(with(goal, "amount", terms.amounts.at(goals.size())));
    // Late levels get moves for their hard illusions.
    const int added = designOf(file).challengeValue - file["challenge_value"].toInt();
    return with(with(file, "goals", goals), "challenge_value", std::max(terms.moves - added + (isCut(file, terms) ? CUT : 0), 1));
}

int LevelFile::lastMoves(const Value& file, const Terms& terms) { return terms.moves + (isCut(file, terms) ? 2 * CUT : 0); }

Value LevelFile::withFuses(const Value& file, int moves) {
    static const std::regex bomb("([\"|])n\\d+(?=[\"|])");
    Value::Object changed = file.object();
    for (auto& [key, value] : changed) {
        if (key.starts_with("layout")) value = Json::read(std::regex_replace(Json::write(value), bomb, Text::join("$1n", moves)));
    }
    if (!file.has("machine")) return changed;
    Value::List machines = file["machine"].list();
    for (auto& machine : machines) {
        if (machine["type"].toText() == "bomb") machine = with(machine, "level", moves / 2 + 1);
    }
    return with(changed, "machine", machines);
}

std::array<int, 3> LevelFile::starsOf(const Value& file) {
    const auto points = designOf(file).vStarPoints;
    return {points[0], points[1], points[2]};
}

Value LevelFile::withStars(const Value& file, std::array<int, 3> points) {
    const auto set = [&] { return with(file, "stars_points", Value::List(points.begin(), points.end())); };
    points[0] = designOf(set()).vStarPoints[0];  // the game has a limit of its own for the first
    for (size_t i = 1; i < points.size(); i++) points[i] = std::max(points[i], points[i - 1] + 250);
    return set();
}

const Value& LevelFile::layoutOf(const Value& file, size_t language) {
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

std::string LevelFile::pictureOf(const Value& file) {
    if (numberOf(file) % 10 == 0) return outlineOf(file);
    std::string picture;
    for (const auto& row : layoutOf(file, 0).list()) {
        for (const auto& cell : row.list()) {
            const auto code = cell.toText();
            const bool isPlain = std::isdigit(code[0]) || (code.size() == 1 && std::isupper(code[0]));
            picture += isPlain ? "." : code;
        }
        picture += '\n';
    }
    return picture;
}

Value LevelFile::withHelp(const Value& file, size_t language, int tiles) {
    Sketch sketch;
    for (const auto& row : layoutOf(file, language).list()) {
        auto& cells = sketch.board.emplace_back();
        for (const auto& cell : row.list()) cells.push_back(cell.toText());
    }
    for (const auto& goal : file["goals"].list()) sketch.goals.push_back({goal["type"].toText(), 0, ""});
    for (; tiles > 0; tiles -= 2) sketch.addHelp(tiles >= 2);

    Value::Object changed;
    for (const auto& [key, value] : file.object()) {
        if (!key.starts_with("layout")) changed[key] = value;
    }
    for (size_t i = 0; i < std::size(Sketch::LANGUAGES); i++)
        changed[Text::join("layout_", Sketch::LANGUAGES[i])] = i == language ? Sketch::toLayout(sketch.board) : layoutOf(file, i);
    return changed;
}

bool LevelFile::isByHand(const std::filesystem::path& path) {
    const auto text = Files::read(path);
    return text && std::count(text->begin(), text->end(), '\n') > 1;
}

void LevelFile::write(const std::filesystem::path& path, const Value& file) {
    auto text = Json::write(file) + "\n";
    if (isByHand(path)) {
        text = *Files::read(path);
        const auto set = [&](const std::string& before, const std::string& old, const std::string& value) {
            std::smatch found;
            if (std::regex_search(text, found, std::regex(before + "(" + old + ")"))) text.replace(found[1].first, found[1].second, value);
        };
        set("challenge_value\": ", "\\d+", file["challenge_value"].toText());
        set("stars_points\": ", "\\[.*\\]", std::regex_replace(Json::write(file["stars_points"]), std::regex(","), ", "));
        std::string before = "amount\": ";
        for (const auto& goal : file["goals"].list()) {
            set("\"" + before, "\\d+", goal["amount"].toText());
            before += ".*amount\": ";
        }
    }
    Files::write(path, text);
}
