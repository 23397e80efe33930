/*
 * Works out which colour a word leaves behind, which cells a coloured tile reaches when it goes
 * off, and what happens to the tiles there. A colour counts only once isOpen allows it, so both
 * the reward and the blast depend on the player's highest level. checkSpecial starts one Blast for
 * the whole word; setOff strikes each cell of the area, and strike calls setOff again for a
 * coloured tile that it removes. checkBoxes is a separate pass over the four neighbours of each
 * chosen tile.
 */
#include "game/level/rules/PiecesSpecial.h"

#include <algorithm>

#include "base/config/LevelMode.h"
#include "base/player/UserDataController.h"
#include "engine/sound/SoundController.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelInstancePieces.h"
#include "runtime/core/Random.h"

using Color = PieceModel::Color;

namespace {

int maxLevel() { return UserDataController::getInstance().model.maxLevel; }

bool isOpen(Color color) {
    switch (color) {
        case Color::none: return false;
        case Color::blue: return maxLevel() >= PiecesSpecial::MIN_LEVEL_S_1;
        case Color::green: return maxLevel() >= PiecesSpecial::MIN_LEVEL_S_2;
        case Color::pink: return maxLevel() >= PiecesSpecial::MIN_LEVEL_S_3 || LevelMode::hasPinkTiles();
    }
    return false;
}

// A blast and all those that it sets off.
struct Blast {
    const std::vector<Ref<PieceView>>& spared;
    LevelInstancePieces& pieces;

    void setOff(PieceView& piece) {
        // A tile whose colour isn't open yet blasts nothing, and a chain ends at it.
        if (!isOpen(piece.color)) return;
        piece.blast();
        const auto area = PiecesSpecial::getBlastArea(piece, piece.color);
        for (const auto grid : area) strike(grid);
        if (!piece.isPink()) SoundController::getInstance().playSoundFX("sPieceSpecial1");
    }

    void strike(Cell grid) {
        auto* const piece = pieces.at(grid);
        if (!piece || piece->isRock() || piece->isHat()) return;
        // This stands before the test for spared tiles, so a strong illusion inside the word is
        // worn down by a blast too.
        if (piece->illusion > 1 && !piece->isUnderMoss()) return piece->backToIlusion();
        // Tiles of the word don't set each other off: checkSpecial gives each coloured one its own
        // blast.
        if (std::any_of(spared.begin(), spared.end(), [&](auto& other) { return other.get() == piece; })) return;
        if (piece->isBreakeableBox()) {
            piece->createBoxScore();
            return piece->unbox();
        }
        auto& controller = LevelController::getInstance();
        // Moss takes the hit, so a coloured tile under it isn't set off here.
        if (piece->isUnderMoss()) return controller.destroyOverMoss(*piece);
        if (!piece->isLetter()) return;  // its rocket has left

        // Keeps the tile alive after splice, since explode and setOff still need it.
        const auto kept = refTo(piece);
        // Has to come before setOff: two coloured neighbours would otherwise strike each other
        // without end.
        pieces.splice(*piece);
        controller.notifyPieceMatch(*piece);
        piece->explode();
        if (piece->isSpecial()) setOff(*piece);
    }
};

}

Color PiecesSpecial::getFrame(int wordLength) {
    // A colour that is still shut falls through to the next lower one: at highest level 3, a word
    // of five letters gets blue, since green needs 4.
    if (wordLength >= 6 && isOpen(Color::pink)) return Color::pink;
    if (wordLength >= 5 && isOpen(Color::green)) return Color::green;
    if (wordLength >= 4 && isOpen(Color::blue)) return Color::blue;
    return Color::none;
}

BlastLine PiecesSpecial::getBlueSpecialDirection(Cell last, Cell before) {
    if (last.y == before.y) return BlastLine::h;
    if (last.x == before.x) return BlastLine::v;
    // From (2,2) to (3,3) both coordinates grow, which gives d1; from (3,2) to (2,3) they part,
    // which gives d2.
    return (last.x > before.x) == (last.y > before.y) ? BlastLine::d1 : BlastLine::d2;
}

std::vector<BlastLine> PiecesSpecial::getDirections(int wordLength, Cell last, Cell before) {
    using enum BlastLine;
    if (wordLength >= 8) return {h, v, d1, d2};
    const auto line = getBlueSpecialDirection(last, before);
    if (wordLength < 7) return {line};
    return line == h || line == v ? std::vector{h, v} : std::vector{d1, d2};
}

BlastLine PiecesSpecial::getRandomBlueSpecialDirection() {
    return std::array{BlastLine::h, BlastLine::v, BlastLine::d1, BlastLine::d2}[size_t(Random::rules().below(4))];
}

std::vector<Cell> PiecesSpecial::getBlastArea(const PieceView& piece, Color color) {
    const auto [x, y] = piece.grid();
    const int size = piece.board ? std::max(piece.board->col, piece.board->row) : 9;
    std::vector<Cell> area;
    const auto sweep = [&, x = x, y = y](BlastLine line) {
        for (int i = 0; i < size; i++) {
            // For h and v, i is a column or row of the board; for the diagonals it is the distance
            // from the tile. On d1 from (2,3), i = 1 gives (1,2) and (3,4), while i = 3 gives
            // (-1,0), beyond the board.
            if (line == BlastLine::h && i != x) area.push_back({i, y});
            if (line == BlastLine::v && i != y) area.push_back({x, i});
            if (line == BlastLine::d1 && i > 0) area.insert(area.end(), {{x - i, y - i}, {x + i, y + i}});
            if (line == BlastLine::d2 && i > 0) area.insert(area.end(), {{x + i, y - i}, {x - i, y + i}});
        }
    };
    if (color != Color::none && maxLevel() >= MIN_LEVEL_S_4) {
        sweep(BlastLine::h);
        sweep(BlastLine::v);
    } else if (color == Color::pink) {
        for (const auto line : piece.aSpecialDirection) sweep(line);
    } else if (color != Color::none) {
        area = {{x, y - 1}, {x, y + 1}, {x - 1, y}, {x + 1, y}};
        if (color == Color::green) area.insert(area.end(), {{x - 1, y - 1}, {x + 1, y + 1}, {x - 1, y + 1}, {x + 1, y - 1}});
    }
    return area;
}

bool PiecesSpecial::checkSpecial(const std::vector<Ref<PieceView>>& selected, LevelInstancePieces& pieces) {
    Blast blast{selected, pieces};
    bool found = false;
    for (const auto& piece : selected) {
        if (!piece->isSpecial()) continue;
        found = true;
        blast.setOff(*piece);
    }
    return found;
}

void PiecesSpecial::checkBoxes(const std::vector<Ref<PieceView>>& selected, LevelInstancePieces& pieces) {
    for (const auto& piece : selected) {
        const auto [x, y] = piece->grid();
        for (const Cell grid : {Cell{x, y + 1}, {x, y - 1}, {x + 1, y}, {x - 1, y}}) {
            // Looked up anew for each neighbour, so a box that touches two tiles of the word is
            // cracked twice if it has the layers.
            auto* const box = pieces.at(grid);
            if (!box || !box->isBreakeableBox()) continue;
            box->createBoxScore();
            box->unbox();
        }
    }
}
