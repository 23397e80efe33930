/*
 * Maps a level number to a newly made lesson, either words to draw or a power button to tap.
 * Levels without a case get null, which the controller takes as no lesson.
 */
#include "game/tutorial/TutorialFactory.h"

#include "base/config/LevelMode.h"
#include "base/player/PowerNames.h"
#include "game/level/board/PlayerUtil.h"
#include "game/tutorial/TutorialPowerButton.h"
#include "game/tutorial/TutorialWords.h"

Ref<MobileTutorialLevel> TutorialFactory::getTutorialLevelByNumber(int number) {
    if (PlayerUtil::IS_RUNNING || !LevelMode::hasLessons()) return nullptr;
    const auto words = [](int text, TutorialWords::Words cells, bool isBelow = false) {
        return make<TutorialWords>(text, std::move(cells), isBelow);
    };
    switch (number) {
        // Cells are column, then row, in the order of drawing. The first argument numbers the
        // texts and not the level: level 6 uses 11. Here three words are followed by an empty
        // step, which frees the board.
        case 1: return words(1, {{{2, 2}, {3, 2}, {4, 2}}, {{4, 2}, {4, 3}, {4, 4}}, {{5, 4}, {4, 4}, {3, 4}}, {}});
        case 2: return words(2, {{{2, 2}, {3, 3}, {4, 4}, {5, 3}}, {{5, 5}, {6, 4}, {5, 3}}});
        case 4: return words(4, {{{3, 2}, {3, 3}, {4, 3}, {5, 4}, {4, 5}}, {{3, 6}, {4, 5}, {3, 4}}});
        case 6: return words(11, {{{2, 0}, {1, 1}, {2, 2}}});
        case 9: return make<TutorialPowerButton>(9, PowerNames::SHUFFLE);
        case 10: return words(10, {{{2, 4}, {3, 4}, {4, 4}}});
        case 11: return words(21, {{{1, 5}, {2, 4}, {3, 5}}}, true);
        case 14: return make<TutorialPowerButton>(23, PowerNames::HAMMER);
        case 21: return words(41, {{{4, 2}, {3, 3}, {3, 4}}});
        case 29: return make<TutorialPowerButton>(18, PowerNames::SPECIAL_PIECE);
        default: return nullptr;
    }
}
