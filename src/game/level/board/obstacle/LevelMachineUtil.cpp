/*
 * Lets the machines of a level alter a tile newly made in their column, and picks the picture for
 * a machine. checkPiece draws from the rules' random numbers and notes the time of a hit in the
 * view, at the machine's own index. getPicture takes such a time and derives the flicker from its
 * age, so no timer has to end it.
 */
#include "game/level/board/obstacle/LevelMachineUtil.h"

#include "base/config/LevelGoalType.h"
#include "game/level/board/LevelView.h"
#include "game/level/board/piece/PieceTextures.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/PieceView.h"
#include "game/level/rules/PiecesSpecial.h"
#include "runtime/core/Random.h"
#include "runtime/core/Text.h"

namespace {

// The picture that shows what a machine makes.
int getFrameByType(const LevelMachineModel& machine) {
    constexpr std::pair<std::string_view, int> FRAMES[] = {
        {LevelGoalType::GREEN_SPECIAL, 4}, {LevelGoalType::BLUE_SPECIAL, 5}, {"bomb", 6}, {LevelGoalType::PINK_SPECIAL, 8}, {"mo", 9}};
    if (machine.type == LevelGoalType::MUTATOR) return std::clamp(machine.level, 1, 3);
    for (const auto& [type, frame] : FRAMES) {
        if (machine.type == type) return frame;
    }
    // What the table lacks shares this picture, the machines for specific letters among them.
    return 7;
}

}

const Ref<Texture>& LevelMachineUtil::getPicture(const LevelMachineModel& machine, const Moment& fired) {
    static const auto screen = PieceTextures::get("machine_screen.png");
    static std::map<int, Ref<Texture>> pictures;
    // Tenths of a second are counted and the odd ones show the screen: an age of 0.37 gives 3, so
    // screen; 0.42 gives 4, so the usual picture.
    if (fired.isWithin(0.6) && int(fired.age() * 10) % 2) return screen;
    // Kept by frame number, so mutators of level 3 and above share one texture, loaded on first
    // use. References into a map stay valid as it grows, so returning one is possible.
    auto& known = pictures[getFrameByType(machine)];
    if (!known) known = PieceTextures::get(Text::join("machine", getFrameByType(machine), ".png"));
    return known;
}

void LevelMachineUtil::checkPiece(LevelView& view, PieceView& piece) {
    using Color = PieceModel::Color;
    if (LevelController::getInstance().isLevelEnded) return;
    const auto& machines = view.model->levelMachine;
    for (size_t i = 0; i < machines.size(); i++) {
        const auto& machine = machines[i];
        // The column is tested first, so machines elsewhere use up no random number. A chance of
        // 0.25 hits on 0.1 and misses on 0.25.
        if (machine.col != piece.grid().x || Random::rules().number() >= machine.chance) continue;
        view.machinesFired[i] = Moment::now();
        // Set for whatever type has hit. The loop goes on afterwards, so a later machine over the
        // same column can overwrite it.
        piece.multiplier = machine.multiplier;
        const auto& type = machine.type;
        if (type == "mo") {
            piece.turnToMovingObstacle();
        } else if (type.find("specific") != type.npos) {
            // The letter is the first character of the third part: "x_specific_q" gives q. Such a
            // type needs two underscores and something behind the second.
            piece.letter = Text::split(type, "_")[2][0];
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
