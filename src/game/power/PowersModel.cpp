#include "game/power/PowersModel.h"

#include "base/language/LanguageKey.h"
#include "base/player/PowerNames.h"
#include "game/power/HammerPower.h"
#include "game/power/HelpPower.h"
#include "game/power/RainbowPower.h"
#include "game/power/ShufflePower.h"
#include "game/power/SpecialPiecePower.h"
#include "game/power/SwitchPower.h"

namespace {

constexpr PowerModel::Data HELP = {PowerNames::GET_HELP, "power_hint", "power_description_hint_rmw", 350, 3, true, false},
                           SHUFFLE = {PowerNames::SHUFFLE, "power_shuffle_rmw", "power_description_shuffle_rmw", 400, 9, true, false},
                           HAMMER = {PowerNames::HAMMER, "power_hammer", "power_description_hammer", 450, 0, false, true},
                           WAND = {PowerNames::SPECIAL_PIECE, "power_wand", "power_description_wand_rmw", 600, 0, false, true},
                           RAINBOW = {PowerNames::RAINBOW, "power_rainbow_rmw", "power_description_rainbow_rmw", 650, 134, true, true},
                           SWITCH = {PowerNames::SWITCH, "power_switch", "power_description_switch_rmw", 300, 0, false, false};

}

void PowersModel::setData() {
    selected = {};
    powers.clear();
    powers.reserve(PowerNames::ORDER.size());
    powers.emplace_back(HELP, make<HelpPower>());
    powers.emplace_back(SHUFFLE, make<ShufflePower>());
    powers.emplace_back(HAMMER, make<HammerPower>());
    powers.emplace_back(WAND, make<SpecialPiecePower>());
    powers.emplace_back(RAINBOW, make<RainbowPower>());
    powers.emplace_back(SWITCH, make<SwitchPower>());
}

PowerModel* PowersModel::getPowerByName(std::string_view name) {
    const auto found = std::find_if(powers.begin(), powers.end(), [&](auto& power) { return power.name == name; });
    return found == powers.end() ? nullptr : &*found;
}

void PowersModel::tellOthers(const PowerModel& chosen) {
    for (const auto& power : powers) {
        if (&power != &chosen) power.behavior->onActivateOtherPower();
    }
}
