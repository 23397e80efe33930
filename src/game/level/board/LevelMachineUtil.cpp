/*
 * Lets the machines over a new tile's column change it. Each of them rolls against its own chance,
 * and the one that hits applies what its type says; with several hits, the later ones work on what
 * the earlier ones left.
 */
#include "game/level/board/LevelMachineUtil.h"

#include "game/level/flow/LevelController.h"
#include "game/level/rules/LevelGoalType.h"
#include "game/level/rules/PieceView.h"
#include "game/level/rules/PiecesSpecial.h"
#include "runtime/core/Random.h"
#include "runtime/core/Text.h"

void LevelMachineUtil::checkPiece(const LevelModel& level, PieceView& piece) {
    using Color = PieceModel::Color;
    if (LevelController::getInstance().isLevelEnded) return;
    for (const auto& machine : level.levelMachine) {
        // A number is drawn just for machines of this column, since the comparison of columns
        // comes first.
        if (machine.col != piece.grid().x || Random::rules().number() >= machine.chance) continue;
        // Set for any type, even one that matches nothing below.
        piece.multiplier = machine.multiplier;
        const auto& type = machine.type;
        if (type == "mo") {
            piece.turnToMovingObstacle();
        } else if (type.find("specific") != type.npos) {
            // The letter is the first character of the third part: "a_specific_q" gives q.
            if (const auto parts = Text::split(type, "_"); parts.size() > 2 && !parts[2].empty()) piece.letter = parts[2][0];
        } else if (type == "bomb") {
            piece.turnToBomb(machine.level);
        } else if (type == LevelGoalType::MUTATOR) {
            piece.turnToIlusion(std::clamp(machine.level, 1, 3));
        } else if (type == LevelGoalType::BOXES) {
            piece.box();
        } else if (type == LevelGoalType::BLUE_SPECIAL) {
            piece.turnToSpecial(Color::blue);
        } else if (type == LevelGoalType::GREEN_SPECIAL) {
            piece.turnToSpecial(Color::green);
        } else if (type == LevelGoalType::PINK_SPECIAL) {
            piece.aSpecialDirection.push_back(PiecesSpecial::getRandomBlueSpecialDirection());
            piece.turnToSpecial(Color::pink);
        }
    }
}
