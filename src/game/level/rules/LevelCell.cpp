/*
 * Reads the text codes of a level's cells and gives out the tiles that stand on them. read tries a
 * conveyor first, then the codes that stand alone, then moss without a tile. Whatever is left is
 * split at each bar, and add applies the parts to one cell; a single unknown part makes the whole
 * result empty. Only after the last part does read settle what depends on several of them.
 * getPiece then copies the tile and fills in a letter if the code gave none.
 */
#include "game/level/rules/LevelCell.h"

#include <map>

#include "game/level/rules/LevelPieceUtil.h"
#include "runtime/core/Text.h"
#include "runtime/value/Value.h"

namespace {

using Kind = PieceModel::Kind;
using Color = PieceModel::Color;

// Zero is left out, so a portal can't have it as its number. Where '0' is allowed, it is tested
// for separately.
bool isDigit(char c) { return c >= '1' && c <= '9'; }
bool isLetterCode(char c) { return c >= 'A' && c <= 'Z'; }

// The codes that stand alone and hold no tile.
struct Empty {
    std::string_view code;
    LevelCell::Ground ground;
} constexpr EMPTY[] = {
    {"x", LevelCell::Ground::nothing}, {"_", LevelCell::Ground::nothing}, {"^", LevelCell::Ground::gap},   {"v", LevelCell::Ground::exit},
    {"z", LevelCell::Ground::board},   {"s", LevelCell::Ground::board},   {"o", LevelCell::Ground::board}, {"w", LevelCell::Ground::board},
};

// What one part of a code adds to a cell with a tile. False when there is no such code.
bool add(LevelCell& cell, std::string_view code) {
    using enum BlastLine;
    // Only whole parts match, and they are looked up before the patterns below: "va" is a hat and
    // never gets to the portals. "0" adds nothing and just stands for a plain tile, while "r"
    // counts only for hasMoss further down.
    static const std::map<std::string_view, void (*)(PieceModel & piece)> FEATURES = {
        {"0", [](auto&) {}},
        {"b", [](auto& piece) { piece.boxLayers = 1; }},
        {"c", [](auto& piece) { piece.boxLayers = 2; }},
        {"d", [](auto& piece) { piece.boxLayers = 3; }},
        {"e", [](auto& piece) { piece.boxLayers = 4; }},
        {"f", [](auto& piece) { piece.boxLayers = 1, piece.isFireworks = true; }},
        {"m", [](auto& piece) { piece.illusion = 1; }},
        {"j", [](auto& piece) { piece.illusion = 2; }},
        {"k", [](auto& piece) { piece.illusion = 3; }},
        {"r", [](auto&) {}},
        {"t", [](auto& piece) { piece.mossLayers = 1; }},
        {"q", [](auto& piece) { piece.mossLayers = 2; }},
        {"q2", [](auto& piece) { piece.mossLayers = 3; }},
        {"q3", [](auto& piece) { piece.mossLayers = 4; }},
        {"s1", [](auto& piece) { piece.color = Color::blue; }},
        {"s2", [](auto& piece) { piece.color = Color::green; }},
        {"s31", [](auto& piece) { piece.aSpecialDirection = {h}; }},
        {"s32", [](auto& piece) { piece.aSpecialDirection = {v}; }},
        {"s33", [](auto& piece) { piece.aSpecialDirection = {d1}; }},
        {"s34", [](auto& piece) { piece.aSpecialDirection = {d2}; }},
        {"s35",
         [](auto& piece) {
             piece.aSpecialDirection = {h, v, d1, d2};
         }},
        {"va", [](auto& piece) { piece.kind = Kind::hat; }},
        {"bb", [](auto& piece) { piece.kind = Kind::rock; }},
        {"ç", [](auto& piece) { piece.kind = Kind::movingObstacle; }},
    };
    auto& piece = cell.piece;
    if (const auto feature = FEATURES.find(code); feature != FEATURES.end()) {
        feature->second(piece);
        // "r" puts moss on the cell without any layer on the tile. What an earlier part has set is
        // kept.
        cell.hasMoss |= code == "r" || piece.mossLayers > 0;
        return true;
    }

    // A letter, a multiplier, or both.
    const char first = code.empty() ? 0 : code[0];
    // substr(1) would throw on an empty part. Such a part passes every test below and is refused
    // at the end.
    auto rest = code.substr(code.empty() ? 0 : 1);
    if (isLetterCode(first)) {
        piece.letter = first;
        if (rest.empty()) return true;
        // "A3" is an A that counts three times; "A0" is accepted and gets 1. A longer part such as
        // "A12" is refused, and read drops the half-filled cell.
        piece.multiplier = std::max(rest[0] - '0', 1);
        return rest.size() == 1 && (isDigit(rest[0]) || rest[0] == '0');
    }
    if (isDigit(first)) {
        piece.multiplier = first - '0';
        return rest.empty();
    }

    // "v1a", "v1b": the ends of a portal.
    const auto isNumber = [](std::string_view text) {
        return !text.empty() && text.size() < 3 && text.find_first_not_of("0123456789") == text.npos;
    };
    // "v1a" leaves "1a" here: the 'a' makes it an entrance, and portal becomes the character '1',
    // not the number. "vb" has no number and "v0a" has a zero, so both are refused.
    if (first == 'v' && (rest.ends_with('a') || rest.ends_with('b'))) {
        cell.isEntrance = rest.ends_with('a');
        rest.remove_suffix(1);
        cell.portal = isNumber(rest) ? rest[0] : 0;
        return isDigit(cell.portal);
    }
    // "n5": a bomb that shows 4.
    if (first != 'n' || !isNumber(rest)) return false;
    piece.isTicking = true;
    // "n1" gives 0 and is the lowest allowed; "n0" gives -1 and is refused.
    piece.timerBomb = Value(rest).toInt() - 1;
    return piece.timerBomb >= 0;
}

}

std::optional<LevelCell> LevelCell::read(std::string code) {
    LevelCell cell;
    // "yrf|m": a conveyor to the right, with ice over it, that carries an illusion.
    if (code.size() > 1 && code[0] == 'y') {
        const auto parts = Text::split(code, "|");
        if (std::string_view("dulrz").find(code[1]) == std::string_view::npos) return {};
        // A conveyor can't carry another one, so read calls itself no deeper than once for what is
        // carried.
        if (parts.size() > 1 && parts[1][0] == 'y') return {};
        // Without a second part the conveyor carries a plain tile.
        const auto carried = read(parts.size() > 1 ? parts[1] : "0");
        if (!carried) return {};
        cell = *carried;
        // The whole carried cell is replaced, its letter included. "0" is in the table, so this
        // read can't come back empty.
        if (cell.hasMoss) cell = *read("0");  // moss doesn't grow on conveyors
        cell.isConveyor = true;
        cell.hasIce = code.size() > 2 && code[2] == 'f';
        // 'z' is a valid letter too, but leaves walker at its default.
        if (code[1] != 'z') cell.walker = code[1];
        return cell;
    }

    cell.code = code;
    // These match only as the whole code and return before hasPiece is set.
    for (const auto& empty : EMPTY) {
        if (empty.code != code) continue;
        cell.ground = empty.ground;
        return cell;
    }
    // "w" is no part that add knows, so this pair would be refused further down. The cell gets
    // moss but no tile.
    if (code == "r|w" || code == "w|r") {
        cell.hasMoss = true;
        return cell;
    }

    cell.hasPiece = true;
    for (const auto& part : Text::split(code, "|")) {
        if (!add(cell, part)) return {};
    }
    auto& piece = cell.piece;
    // Settled after all parts, so "m|A" and "A|m" give the same tile. A hat or a rock with an
    // illusion keeps its kind.
    if (piece.kind == Kind::letter && piece.illusion > 0) piece.kind = Kind::illusion;
    // A special direction wins over a colour from "s1" or "s2", whichever came first.
    if (!piece.aSpecialDirection.empty()) piece.color = Color::pink;
    // The bomb wins over any other kind, and its multiplier is taken back: "A3|n5" is a bomb with
    // an A that counts once and shows 4.
    if (piece.isTicking) {
        piece.kind = Kind::bomb;
        piece.multiplier = 1;
    }
    return cell;
}

// Works on a copy, so the cell can be asked again. Unless the tile has its letter or is a moving
// obstacle, position must lie within letters, which isn't checked here.
PieceModel LevelCell::getPiece(std::string_view letters, size_t position) const {
    auto made = piece;
    if (made.letter || made.kind == Kind::movingObstacle) return made;
    made.letter = letters[position];
    // Whoever has to free a letter from moss first shall get one that is easy to use.
    if (made.mossLayers == 1 && made.kind != Kind::bomb && made.kind != Kind::hat) {
        // Looks from the tile's own position onwards and takes the first letter with a weight
        // above 1; if there is none, the letter set above stays. Nothing is removed from letters,
        // so the same one can also be given out at its own position.
        for (size_t i = position; i < letters.size(); i++) {
            if (LevelPieceUtil::getCharWeight(letters[i]) > 1) {
                made.letter = letters[i];
                break;
            }
        }
    }
    return made;
}
