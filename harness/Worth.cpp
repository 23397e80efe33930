/*
 * Rates a word by how much it brings the level nearer to its goals, so that words can be compared.
 * The constructor gives each place on the board a worth for one hit, made up of its shares in the
 * open goals and the danger of a ticking bomb. `of` then plays a word through on a copy of the
 * layers, with its blasts and the boxes beside it, and adds up the worth of what is hit. The
 * pieces are kept by reference and the worths are not renewed, so a changed board needs a new
 * object.
 */
#include "harness/Worth.h"

#include "base/config/LevelGoalType.h"
#include "base/config/LevelMode.h"
#include "game/level/flow/LevelAlmostWinUtil.h"
#include "game/level/rules/LevelInstancePieces.h"
#include "game/level/rules/PieceCharUtil.h"
#include "game/level/rules/PieceScoreUtil.h"
#include "game/level/rules/PiecesSpecial.h"
#include "meta/mode/word/WordDayController.h"

using Type = LevelGoalType;

Worth::Worth(const LevelInstancePieces& pieces) : pieces(pieces), places(size_t(pieces.col * pieces.row)) {
    for (const auto& piece : pieces.vPieces()) {
        if (!pieces.isOnBoard(piece->grid()) || piece->isHat() || piece->isRock()) continue;
        // Hits until the place is cleared: a plain letter with illusion 0 takes 1, a box with two
        // layers 2.
        const int layers = piece->isBox() ? piece->boxLayers : piece->isUnderMoss() ? piece->mossLayers : std::max(piece->illusion, 1);
        places[size_t(piece->grid().y * pieces.col + piece->grid().x)] = {piece.get(), 0, layers};
    }
    // Goals already reached stay out, as `addGoal` divides by what is missing.
    for (const auto& goal : pieces.level->vGoals) {
        if (!goal.isCompleted()) addGoal(goal);
    }
    // Nobody waits for a bomb.
    for (auto& place : places) {
        // A timer at 3 adds 0.5, at 2 adds 2, and at 1 or less 20.
        constexpr double DANGER[] = {20, 2, 0.5};
        if (place.piece && place.piece->isTicking && place.piece->timerBomb <= 3)
            place.worth += DANGER[std::max(place.piece->timerBomb, 1) - 1];
    }
}

void Worth::addGoal(const LevelGoalModel& goal) {
    const int missing = goal.amount - goal.current;
    // With four words missing, each is worth 0.25.
    if (goal.type == Type::WORDS) wordWorth = 1.0 / missing;
    std::vector<double> gains(places.size());
    if (goal.type == Type::HOLES) {
        for (const auto& piece : pieces.vPieces()) {
            if (!piece->isHat()) continue;
            // A place on the way of two hats counts twice.
            for (const auto* const below : LevelAlmostWinUtil::getHatWay(pieces, piece->grid())) {
                gains[size_t(below->grid().y * pieces.col + below->grid().x)]++;
            }
        }
    }
    double all = 0;
    for (size_t i = 0; i < places.size(); i++) {
        const auto* const piece = places[i].piece;
        if (!piece) continue;
        const bool isFree = !piece->isBox() && !piece->isUnderMoss() && piece->illusion < 2;  // the next hit takes the letter
        const bool isVowel = PieceCharUtil::isVogal(piece->letter);
        auto& gain = gains[i];
        if (goal.type == Type::POINTS) {
            gain = piece->isBox() ? PieceScoreUtil::BOX : piece->getPoints(piece->isBomb() ? PieceScoreUtil::BOMB : PieceScoreUtil::PIECE);
        } else if (goal.type == Type::BOXES) {
            gain = piece->isBox();
        } else if (goal.type == Type::MUTATOR) {
            gain = piece->illusion > 0;
        } else if (goal.type == Type::MOSS) {
            gain = pieces.level->getFirstStationaryObstacleByGrid(piece->grid()) != nullptr;
        } else if (isFree) {
            if (goal.type == Type::CHARS) gain = !goal.letter || goal.letter == piece->letter;
            if (goal.type == Type::VOGAL) gain = isVowel;
            if (goal.type == Type::CONSONANT) gain = !isVowel;
            if (goal.type == Type::BLUE_SPECIAL) gain = piece->isBlue();
            if (goal.type == Type::GREEN_SPECIAL) gain = piece->isGreen();
        }
        // A box is gone with its layers; all else needs a hit for each of what lies on it, too.
        all += gain * (piece->boxLayers + (goal.type == Type::BOXES ? 0 : piece->mossLayers + std::max(piece->illusion, 1)));
    }
    // Things on the board are all to go; of what comes anew, only what is missing counts.
    const bool isOnBoard = goal.type == Type::BOXES || goal.type == Type::MUTATOR || goal.type == Type::MOSS || goal.type == Type::HOLES;
    // Three boxes of two layers make 6, so each hit is worth 1/6. The lower bound of 1 avoids a
    // division by zero when nothing fits.
    const double left = isOnBoard ? std::max(all, 1.0) : missing;
    for (size_t i = 0; i < places.size(); i++) places[i].worth += gains[i] / left;
}

bool Worth::isDayWord(WordSearch::Way word) {
    const auto& day = WordDayController::getInstance().model;
    if (!day || !LevelMode::dealsDayLetters()) return false;
    const auto letters = WordSearch::spell(word);
    return day->hasWord(letters) && !day->hasWordComplete(letters);
}

double Worth::of(WordSearch::Way word) const {
    if (isDayWord(word)) return 10;
    // One entry for each place, so a board may have 81 at most.
    std::array<int, 81> layers{};
    for (size_t i = 0; i < places.size(); i++) layers[i] = places[i].layers;
    // A level that asks for no length still needs three letters.
    double sum = int(word.size()) >= std::max(pieces.level->wordSize, 3) ? wordWorth : 0;

    const auto index = [&](Cell grid) { return size_t(grid.y * pieces.col + grid.x); };
    for (const auto* const piece : word) {
        sum += places[index(piece->grid())].worth;
        // Taken letters are empty for the blasts, so they do not count twice.
        layers[index(piece->grid())] = 0;
    }
    // The lambda gets itself as an argument to call itself. Each step takes a layer and empty
    // places are skipped, so a chain of blasts ends.
    const auto blast = [&](auto& blast, const PieceView& from) -> void {
        for (const auto grid : PiecesSpecial::getBlastArea(from, from.color)) {
            if (!pieces.isOnBoard(grid) || layers[index(grid)] == 0) continue;
            const auto& [piece, worth, all] = places[index(grid)];
            sum += worth;
            if (--layers[index(grid)] == 0 && piece->isSpecial() && piece->isLetter()) blast(blast, *piece);
        }
    };
    for (const auto* const piece : word) {
        if (piece->isSpecial()) blast(blast, *piece);
        const auto [x, y] = piece->grid();
        for (const Cell beside : {Cell{x, y + 1}, {x, y - 1}, {x + 1, y}, {x - 1, y}}) {
            const auto* const box = pieces.at(beside);
            if (!box || !box->isBreakeableBox() || layers[index(beside)] == 0) continue;
            sum += places[index(beside)].worth;
            // A box with two layers beside three letters of the word counts twice, not three
            // times.
            layers[index(beside)]--;
        }
    }
    return sum;
}
