#include "game/level/rules/LevelCell.h"

#include "game/level/rules/LevelPieceUtil.h"
#include "runtime/core/Text.h"
#include "runtime/value/Value.h"

namespace {

using Kind = PieceModel::Kind;
using Color = PieceModel::Color;

bool isDigit(char c) { return c >= '1' && c <= '9'; }
bool isLetter(char c) { return c >= 'A' && c <= 'Z'; }

// The codes that stand alone and hold no tile.
struct Empty {
    std::string_view code;
    LevelCell::Ground ground;
} constexpr EMPTY[] = {
    {"x", LevelCell::Ground::nothing}, {"_", LevelCell::Ground::nothing}, {"^", LevelCell::Ground::gap},   {"v", LevelCell::Ground::exit},
    {"z", LevelCell::Ground::board},   {"s", LevelCell::Ground::board},   {"o", LevelCell::Ground::board}, {"w", LevelCell::Ground::board},
};

// What one part of a code adds to a cell with a tile. False when there is no such code.
bool add(LevelCell& cell, std::string_view part) {
    auto& piece = cell.piece;
    static constexpr struct {
        std::string_view code;
        int boxes, moss, illusion;
    } LAYERS[] = {
        {"b", 1, 0, 0}, {"c", 2, 0, 0},  {"d", 3, 0, 0},  {"e", 4, 0, 0}, {"f", 1, 0, 0}, {"r", 0, 0, 0}, {"t", 0, 1, 0},
        {"q", 0, 2, 0}, {"q2", 0, 3, 0}, {"q3", 0, 4, 0}, {"m", 0, 0, 1}, {"j", 0, 0, 2}, {"k", 0, 0, 3},
    };
    for (const auto& [code, boxes, moss, illusion] : LAYERS) {
        if (code != part) continue;
        piece.boxLayers = std::max(piece.boxLayers, boxes);
        piece.mossLayers = std::max(piece.mossLayers, moss);
        piece.illusion = std::max(piece.illusion, illusion);
        piece.isFireworks |= part == "f";
        cell.hasMoss |= part == "r" || moss > 0;
        return true;
    }
    static constexpr struct {
        std::string_view code;
        Color color;
        std::initializer_list<BlastLine> lines;
    } SPECIALS[] = {
        {"s1", Color::blue, {}},
        {"s2", Color::green, {}},
        {"s31", Color::pink, {BlastLine::h}},
        {"s32", Color::pink, {BlastLine::v}},
        {"s33", Color::pink, {BlastLine::d1}},
        {"s34", Color::pink, {BlastLine::d2}},
        {"s35", Color::pink, {BlastLine::h, BlastLine::v, BlastLine::d1, BlastLine::d2}},
    };
    for (const auto& [code, color, lines] : SPECIALS) {
        if (code != part) continue;
        piece.color = color;
        piece.aSpecialDirection = lines;
        return true;
    }

    if (part == "0") return true;
    if (part == "bb") return piece.kind = Kind::rock, true;
    if (part == "va") return piece.kind = Kind::hat, true;
    if (part == "ç") return piece.kind = Kind::movingObstacle, true;
    if (part.empty() || part.size() > 4) return false;

    const char first = part[0], last = part.back();
    const auto rest = part.substr(1);
    if (isDigit(first)) return piece.multiplier = first - '0', rest.empty();
    if (isLetter(first)) {
        piece.letter = first;
        if (rest.size() == 1 && isDigit(last)) piece.multiplier = last - '0';
        return rest.empty() || (rest.size() == 1 && (isDigit(last) || last == '0'));
    }
    if (first == 'n' && !rest.empty() && rest.find_first_not_of("0123456789") == rest.npos) {
        piece.timerBomb = Value(rest).toInt() - 1;
        piece.isTicking = true;
        return piece.timerBomb >= 0;
    }
    if (first == 'v' && rest.size() > 1 && isDigit(rest[0]) && (last == 'a' || last == 'b')) {
        cell.portal = rest[0];
        cell.isEntrance = last == 'a';
        return rest.find_first_not_of("0123456789") == rest.size() - 1;
    }
    return false;
}

}

std::optional<LevelCell> LevelCell::read(std::string code) {
    LevelCell cell;
    // "yrf|m": a conveyor to the right, with ice over it, that carries an illusion.
    if (code.size() > 1 && code[0] == 'y') {
        const auto parts = Text::split(code, "|");
        if (std::string_view("dulrz").find(code[1]) == std::string_view::npos) return {};
        if (parts.size() > 1 && parts[1][0] == 'y') return {};
        const auto carried = read(parts.size() > 1 ? parts[1] : "0");
        if (!carried) return {};
        cell = *carried;
        if (cell.hasMoss) cell = *read("0");  // moss doesn't grow on conveyors
        cell.isConveyor = true;
        cell.hasIce = code.size() > 2 && code[2] == 'f';
        if (code[1] != 'z') cell.walker = code[1];
        return cell;
    }

    cell.code = code;
    for (const auto& empty : EMPTY) {
        if (empty.code != code) continue;
        cell.ground = empty.ground;
        return cell;
    }
    if (code == "r|w" || code == "w|r") {
        cell.hasMoss = true;
        return cell;
    }

    cell.hasPiece = true;
    for (const auto& part : Text::split(code, "|")) {
        if (!add(cell, part)) return {};
    }
    auto& piece = cell.piece;
    if (piece.kind == Kind::letter && piece.illusion > 0) piece.kind = Kind::illusion;
    if (piece.isTicking) {
        piece.kind = Kind::bomb;
        piece.multiplier = 1;
    }
    return cell;
}

PieceModel LevelCell::getPiece(std::string_view letters, size_t position) const {
    auto made = piece;
    if (made.kind == Kind::movingObstacle) return made;
    if (made.letter) return made;
    made.letter = letters[position];
    // Whoever has to free a letter from moss first shall get one that is easy to use.
    if (code.find('t') != code.npos && made.kind != Kind::bomb && made.kind != Kind::hat) {
        for (size_t i = position; i < letters.size(); i++) {
            if (LevelPieceUtil::getCharWeight(letters[i]) > 1) {
                made.letter = letters[i];
                break;
            }
        }
    }
    return made;
}
