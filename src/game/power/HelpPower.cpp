#include "game/power/HelpPower.h"

#include "game/level/board/LevelView.h"
#include "game/level/board/LevelWordLength.h"
#include "game/level/board/obstacle/PieceFrogController.h"
#include "game/word/WordsController.h"
#include "runtime/core/Random.h"

bool HelpPower::execute(PieceView*) {
    if (const auto way = board() ? getHelp() : Way(); !way.empty()) show(way);
    return true;
}

// Long words first. From each tile it goes on to the first neighbour that it can, and never back: so it misses many words, and is quick.
HelpPower::Way HelpPower::getHelp() {
    constexpr Cell AROUND[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}, {1, 1}, {1, -1}, {-1, 1}, {-1, -1}};
    const auto& view = *board();
    const auto& pieces = *view.levelPieces;
    const auto canPlay = [&](const PieceView* piece) {
        return piece && piece->isLetter() && !piece->isMovingObstacle() && !(view.frog && view.frog->isFrogAt(piece->grid()));
    };
    auto starts = pieces.vPieces();
    Random::rules().shuffle(starts);
    // Words beside moss help most.
    std::stable_partition(starts.begin(), starts.end(),
                          [&](auto& piece) { return view.model->getFirstStationaryObstacleByGrid(piece->grid()); });
    for (size_t length = 5; length >= LevelWordLength::MINIMUM; length--) {
        for (const auto& start : starts) {
            if (!canPlay(start.get())) continue;
            Way way = {start};
            std::string word{start->letter};
            while (way.size() < length) {
                const auto before = way.size();
                for (const auto [right, down] : AROUND) {
                    const Cell from = way.back()->grid();
                    auto* const next = pieces.at({from.x + right, from.y + down});
                    if (!canPlay(next) || std::find(way.begin(), way.end(), refTo(next)) != way.end()) continue;
                    way.push_back(refTo(next));
                    word += next->letter;
                    break;
                }
                if (way.size() == before) break;
            }
            if (way.size() == length && !view.model->isWordUsed(word) && WordsController::getInstance().model.isValidWord(word)) return way;
        }
    }
    return {};
}

void HelpPower::show(const Way& way) {
    auto* const view = board();
    for (size_t i = 0; i < way.size(); i++) {
        delayedCall(0.1 * double(i), {view, [view, piece = way[i], i] {
                                          if (i == 0) isActive = true;
                                          if (!isActive || !piece->board) return;
                                          if (i == 0) view->doPieceSelected(*piece);
                                          if (i > 0) view->doOver(*piece);
                                      }});
    }
}

void HelpPower::unhelpAll() {
    if (std::exchange(isActive, false) && board()) board()->cancelSelection();
}
