/*
 * Lays word bars, points, a goal and goo over an emptied stage, without loading a level: once the
 * game is up, two containers lose their children and the parts are added by hand.
 */
#include "engine/window/GpuGlobal.h"
#include "game/level/board/LevelWordView.h"
#include "game/level/board/effect/PieceScore.h"
#include "game/level/board/piece/PieceBlobImage.h"
#include "game/level/display/GoalText.h"
#include "game/level/rules/ScoreColor.h"
#include "runtime/display/Stage.h"
#include "runtime/vector/Clip.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

static const Exhibit classic(
    "classic", "what the board offers for the classic layer: word bars, points, goals, goo", [](const std::string&) {
        startGame(800);
        GpuGlobal::CONTAINER->removeChildren();
        GpuGlobal::FRONT->removeChildren();
        auto* const layer = Stage::get().classic.get();
        double lower = 0;
        for (const std::string word : {"ME", "MEADO", "MEAD", "MEALS", "MEADOW"}) {
            const auto bar = make<LevelWordView>(layer);
            // The number is 250 for each letter, so MEADOW gets 1500.
            bar->refreshWord(word, word != "ME" && word != "MEADO", 250 * int(word.size()));
            // std::exchange hands back the old value: the bars are moved by 0, 50, 100, 150 and
            // 200, and lower ends at 250.
            bar->content->y += std::exchange(lower, lower + 50);
        }
        // Climbs back from 250, so the scores start at 210, 170, 130 and 90.
        for (const uint32_t color : {ScoreColor::NORMAL_SCORE, ScoreColor::BOX_SCORE, ScoreColor::MUSGO_SCORE, ScoreColor::CARTOLA_SCORE})
            PieceScore::show(layer, {345, lower -= 40}, 1250, color);
        GoalText::show(*layer, {345, 260}, "3 boxes");
        PieceBlobImage::add({1, 1});
        return Rect{0, 0, 720, 340};
    });
