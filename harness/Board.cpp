/*
 * Builds a level's board without its view and plays words on it by the game's own rules. levelFile
 * turns rows of text into a level's details, from which Board makes a model and its pieces. A move
 * takes two calls: play removes the word and may leave a special piece, then fall lets the pieces
 * drop and fills the gaps. The current level is set in the shared LevelController, so a board made
 * later takes the place of an earlier one there.
 */
#include "harness/Board.h"

#include <sstream>

#include "game/level/rules/PieceTrajectoryHelper.h"
#include "game/level/rules/PieceUtil.h"
#include "game/level/rules/PiecesSpecial.h"

// Cells are parted by spaces and rows by line ends: "0 b\nm 0" gives the rows [0, b] and [m, 0].
// An entry of changes replaces the default of the same key, and a null removes it, which makes
// files with missing fields possible.
Value levelFile(std::string_view rows, const Value::Object& changes) {
    Value::List layout;
    std::istringstream lines{std::string(rows)};
    for (std::string line; std::getline(lines, line);) {
        Value::List cells;
        std::istringstream codes(line);
        for (std::string code; codes >> code;) cells.push_back(code);
        layout.push_back(cells);
    }
    Value file = Value::Object{
        {"id", "30"},
        {"number", "30"},
        {"description", "Combine 10 letras"},
        {"challenge_type", "plays"},
        {"challenge_value", 10},
        {"extra_pieces", Value::List{"box"}},
        {"goals", Value::List{Value::Object{{"type", "chars"}, {"amount", 10}}}},
        {"stars_points", Value::List{1000, 2000, 3000}},
        {"layout", layout},
    };
    for (const auto& [key, value] : changes) {
        if (value.isNull()) {
            file.remove(key);
        } else {
            file.set(key, value);
        }
    }
    return file;
}

std::string damage(std::string text, Random& dice) {
    const auto below = [&](size_t count) { return size_t(dice.below(int(count))); };
    // One to three hits. An erasure may take the whole text, and the loop then stops, as there is
    // no position left to choose.
    for (size_t hits = 1 + below(3); hits > 0 && !text.empty(); hits--) {
        const size_t at = below(text.size());
        switch (below(4)) {
            case 0: text.erase(at, 1 + below(20)); break;
            case 1: text.insert(at, text.substr(below(text.size()), below(20))); break;
            // The string has 20 characters, and the number below has to match it.
            case 2: text[at] = "0129-,[]{}\"bvxynqAZ|"[below(20)]; break;
            case 3: text[at] = char(below(256)); break;
        }
    }
    return text;
}

Board::Board(const Value& file) : level(std::make_shared<LevelModel>()) {
    level->id = "30";
    if (!level->deserializeDetails("30", file)) throw std::runtime_error("no level");
    LevelController::getInstance().currLevelModel = level;
    LevelController::getInstance().isLevelEnded = false;
    pieces = std::make_unique<LevelInstancePieces>(level);
    for (int y = 0; y < level->row; y++) {
        for (int x = 0; x < level->col; x++) {
            const auto& cell = level->getCell({x, y});
            // A cell without a piece leaves a gap, for which at gives null.
            if (!cell.hasPiece) continue;
            const auto piece = make<PieceView>(cell.getPiece("Z", 0));
            piece->setGrid({x, y});
            pieces->add(piece);
        }
    }
}

Board::~Board() {
    for (const auto& piece : pieces->vPieces()) piece->destroy();
}

void Board::fall(std::string_view letters) {
    // Repeats until a round adds no piece; before starts at 1 only to let the first round begin.
    // next counts the new pieces over all rounds and wraps around the letters: with "AB" and three
    // gaps come A, B, A. Without letters there is a single round, in which the pieces only drop.
    for (size_t next = 0, before = 1; next != before;) {
        before = next;
        for (int x = 0; x < level->col; x++) {
            // From the bottom up, so that a lower piece has moved away before the one above it
            // looks for its place.
            for (int y = level->row - 1; y >= 0; y--) {
                auto* const piece = at(x, y);
                if (piece && !piece->isBox() && !piece->isRock() && !piece->isUnderMoss())
                    PieceTrajectoryHelper::getPieceTrajectory(*piece);
            }
        }
        for (int x = 0; x < level->col && !letters.empty(); x++) {
            if (PieceUtil::hasTeleportOnCol(*level, x)) continue;
            for (int free = PieceUtil::getFreeToDropPiecesInCol(*pieces, x); free > 0; free--) {
                PieceModel model;
                model.letter = letters[next++ % letters.size()];
                const auto piece = make<PieceView>(model);
                piece->setGrid({x, PieceUtil::getInitialRow(*level, x)});
                pieces->add(piece);
                // Dropped at once, so that it has left the top of the column before the next new
                // piece is set there.
                PieceTrajectoryHelper::getPieceTrajectory(*piece);
            }
        }
    }
}

void Board::play(const std::vector<Ref<PieceView>>& word) {
    auto& controller = LevelController::getInstance();
    // Has to run while the word's pieces are still on the board.
    PiecesSpecial::checkSpecial(word, *pieces);
    for (const auto& piece : word) {
        // A piece under moss explodes too, but stays on the board and is not reported as matched.
        if (!piece->isUnderMoss()) {
            pieces->splice(*piece);
            controller.notifyPieceMatch(*piece);
        }
        piece->explode();
    }
    PiecesSpecial::checkBoxes(word, *pieces);
    controller.notifyWordMatch(int(word.size()));

    PieceModel model;
    model.letter = word.back()->letter;
    model.color = PiecesSpecial::getFrame(int(word.size()));
    // Nothing is left behind when the word's length earns no colour, or when its last cell is
    // still taken, as by a piece under moss.
    if (model.color == PieceModel::Color::none || at(word.back()->grid().x, word.back()->grid().y)) return;
    const auto left = make<PieceView>(model);
    left->setGrid(word.back()->grid());
    pieces->add(left);
}

// Takes every piece with a given letter, not just one, so a word comes out as spelled only if each
// of its letters is on the board once.
std::vector<Ref<PieceView>> Board::word(std::string_view letters) const {
    std::vector<Ref<PieceView>> found;
    for (const char letter : letters) {
        for (const auto& piece : pieces->vPieces()) {
            if (piece->letter == letter) found.push_back(piece);
        }
    }
    return found;
}

std::string Board::text() const {
    std::string drawn;
    for (int y = 0; y < level->row; y++) {
        // An empty cell is drawn as a dot. A piece whose letter sorts before '#', such as 0 for
        // none, is drawn as '#', so the text stays readable.
        for (int x = 0; x < level->col; x++) drawn += at(x, y) ? std::max(at(x, y)->letter, '#') : '.';
        drawn += '\n';
    }
    return drawn;
}
