/*
 * Sums up what counts for a goal, by type, and tells it in one text once nothing more has come for
 * a moment. addVisualRegister() restarts the wait each time, and show() empties the sum.
 */
#include "game/level/display/LevelGoalController.h"

#include "base/config/LevelGoalType.h"
#include "base/config/LevelMode.h"
#include "game/level/display/MobileLevelGoalText.h"
#include "runtime/core/Text.h"

namespace {

using Type = LevelGoalType;

// Seconds in which more of it may come.
double getWait(std::string_view type) {
    if (type == Type::CHARS) return 0.2;
    return type == Type::BLUE_SPECIAL || type == Type::GREEN_SPECIAL ? 0.6 : 0.4;
}

}

void LevelGoalController::addVisualRegister(std::string_view counted, Point position) {
    if (!LevelMode::showsGoalMarkers()) return;
    const std::string type(counted == Type::MOSS_OVER ? Type::MOSS : counted);
    auto& known = registers[type];
    known.amount++;
    known.position = position;
    known.show.cancel();
    // Three CHARS at 0, 0.1 and 0.25 seconds become one text with a 3 at 0.45, where the last one
    // was.
    known.show = delayedCall(getWait(type), {this, [this, type] { show(type); }});
}

void LevelGoalController::show(const std::string& type) {
    auto& known = registers[type];
    const int amount = std::exchange(known.amount, 0);
    make<MobileLevelGoalText>(known.position, Text::join(amount, " ", Type::getTextByType(type, 0, amount == 1)));
}
