#include "tools/levels/Sketch.h"

#include <algorithm>

#include "runtime/core/Text.h"

bool hasPart(const std::string& code, std::string_view part) {
    for (const auto& one : Text::split(code, "|")) {
        if (one == part) return true;
    }
    return false;
}

int Sketch::neighbours(Place place) const {
    int count = 0;
    for (int y = place.y - 1; y <= place.y + 1; y++) {
        for (int x = place.x - 1; x <= place.x + 1; x++) count += Place{x, y} != place && isCell({x, y});
    }
    return count;
}

int Sketch::supplyOf(const std::string& type) const {
    static const struct {
        std::string_view type;
        std::vector<std::string_view> parts;
    } THINGS[] = {
        {"boxes", {"b", "c", "d", "e", "f"}}, {"remove", {"r", "t", "q", "q2", "q3"}}, {"mutator", {"m", "j", "k"}}, {"holes", {"va"}}};
    for (const auto& thing : THINGS) {
        if (thing.type != type) continue;
        int count = 0;
        for (const auto& row : board.empty() ? written.front() : board) {
            for (const auto& code : row)
                count += std::any_of(thing.parts.begin(), thing.parts.end(), [&](auto part) { return hasPart(code, part); });
        }
        return count;
    }
    return -1;
}

Value Sketch::toFile(int moves) const {
    const auto layout = [](const auto& rows) {
        Value::List list;
        for (const auto& row : rows) {
            Value::List cells;
            for (const auto& code : row) {
                const bool isNumber = code.size() == 1 && code[0] >= '0' && code[0] <= '9';
                cells.push_back(isNumber ? Value(code[0] - '0') : Value(code));
            }
            list.emplace_back(std::move(cells));
        }
        return Value(std::move(list));
    };
    Value::Object file{{"id", std::to_string(number)},
                       {"number", std::to_string(number)},
                       {"description", name},
                       {"challenge_type", "plays"},
                       {"challenge_value", moves},
                       {"extra_pieces", Value::List{"box"}},
                       {"stars_points", Value::List{250, 500, 750}}};
    Value::List aims;
    for (const auto& goal : goals) {
        Value::Object aim{{"type", goal.type}, {"amount", goal.amount ? goal.amount : supplyOf(goal.type)}};
        if (!goal.letter.empty()) aim["char"] = goal.letter;
        aims.emplace_back(std::move(aim));
    }
    file["goals"] = std::move(aims);
    if (board.empty()) {
        for (size_t i = 0; i < written.size(); i++) file[std::string("layout_") + LANGUAGES[i]] = layout(written[i]);
    } else {
        file["layout"] = layout(board);
    }
    if (wordSize) file["word_size"] = wordSize;
    if (frogs) file["frogs"] = frogs;
    if (!machines.empty()) file["machine"] = machines;
    if (rainTurn) {
        file["rain_amount"] = rainAmount;
        file["rain_turn"] = rainTurn;
        Value::List kinds(rainKinds.begin(), rainKinds.end());
        file["rain_type"] = std::move(kinds);
    }
    return file;
}
