/*
 * Turns ids and spending reasons into reporting names, by exact lookup in small tables or by
 * searching the reason for a known part. getNameByReason() builds on getTypeByReason(), and
 * getPromotionName() on getPowerName(). The names for continues are built from the shared count
 * `continues`, so they are right only while the level flow keeps it current.
 */
#include "base/analytics/MixpanelUtil.h"

#include <algorithm>

#include "base/config/LevelGoalType.h"
#include "base/player/BoosterNames.h"
#include "base/player/PowerNames.h"
#include "runtime/core/Text.h"

namespace {

constexpr std::string_view POWER_PROMOTION = "power_promotion_";

struct Name {
    std::string_view id, name;
};

constexpr Name GOALS[] = {
    {LevelGoalType::MUTATOR, "illusion"}, {LevelGoalType::MOSS, "moss"}, {LevelGoalType::HOLES, "hat"}, {LevelGoalType::VOGAL, "vowel"}};

constexpr Name POWERS[] = {
    {PowerNames::SHUFFLE, "shuffle"}, {PowerNames::SPECIAL_PIECE, "wand"}, {PowerNames::HAMMER, "hammer"}, {PowerNames::SWITCH, "switch"}};

// The first that a reason contains decides.
constexpr Name REASONS[] = {{"promotion", MixpanelUtil::PROMOTION},
                            {"coins", MixpanelUtil::PURCHASE},
                            {"friends", MixpanelUtil::UNLOCK},
                            {"daily_reward", MixpanelUtil::DAILY_REWARD},
                            {"daily_deal", "deal"},
                            {"starter_pack", "deal"},
                            {"champions_pack", "deal"},
                            {"super_pack", "deal"},
                            {"power", "power"},
                            {"booster", "booster"}};

// An id that the table lacks comes back unchanged, so a new goal or power shows up under its raw
// id.
template <size_t Count>
std::string nameOf(std::string_view id, const Name (&names)[Count]) {
    const auto found = std::find_if(std::begin(names), std::end(names), [&](auto& entry) { return entry.id == id; });
    return std::string(found == std::end(names) ? id : found->name);
}

bool contains(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

}

// Goals after the second are dropped. A words goal with wordSize 5 becomes "words_5"; with
// wordSize 0 it goes through the table, which has no entry for it, and keeps its id.
Value::List MixpanelUtil::getGoalTypeArray(const TrackedLevel& level) {
    Value::List names;
    for (const auto& goal : level.goals) {
        if (names.size() == 2) break;
        const bool hasLength = goal.type == LevelGoalType::WORDS && level.wordSize > 0;
        names.push_back(hasLength ? Text::join("words_", level.wordSize) : nameOf(goal.type, GOALS));
    }
    return names;
}

bool MixpanelUtil::isPower(std::string_view id) {
    return std::find(PowerNames::LIST.begin(), PowerNames::LIST.end(), id) != PowerNames::LIST.end();
}

bool MixpanelUtil::isBooster(std::string_view id) {
    return std::find(BoosterNames::LIST.begin(), BoosterNames::LIST.end(), id) != BoosterNames::LIST.end();
}

std::string MixpanelUtil::getPowerName(std::string_view id) { return nameOf(id, POWERS); }

std::string MixpanelUtil::getTypeByReason(std::string_view reason) {
    // The order of the table matters: "power_promotion_power_hammer" contains "power" too, but
    // meets "promotion" first.
    for (const auto& [part, type] : REASONS) {
        if (contains(reason, part)) return std::string(type);
    }
    return std::string(reason);
}

std::string MixpanelUtil::getNameByReason(std::string_view reason) {
    const auto type = getTypeByReason(reason) + "_";
    std::string name(reason);
    // "power_suffle" has the type "power", so "power_" is cut out. "coins_890" has the type
    // "store", and as "store_" isn't in it, the reason stays whole.
    if (const auto place = name.find(type); place != name.npos) name.erase(place, type.size());
    return name;
}

std::string MixpanelUtil::getNameByType(std::string_view type, bool purchase) {
    if (type != CONTINUE && type != BEFORE_CONTINUE) return std::string(type);
    // `purchase` adds one: with `continues` at 1, "continue" gives "continue_2" when it is true
    // and "continue_1" otherwise.
    return Text::join(type, "_", continues + purchase);
}

std::string MixpanelUtil::getPurchaseReasonName(std::string_view reason) {
    // Must be tested before "new_chance", which such a reason contains as well. The count follows
    // without an underscore, as in "continue1".
    if (contains(reason, "new_chance_before")) return Text::join(BEFORE_CONTINUE, continues);
    if (contains(reason, "new_chance")) return Text::join(CONTINUE, continues);
    for (const auto part : {HEARTS, std::string_view("power"), std::string_view("booster")}) {
        if (contains(reason, part)) return std::string(part);
    }
    return std::string(reason);
}

std::string MixpanelUtil::getPromotionName(std::string_view reason, int amount) {
    const auto place = reason.find(POWER_PROMOTION);
    if (place == reason.npos) return Text::join("promotion_", amount);
    return Text::join("promotion_", getPowerName(reason.substr(place + POWER_PROMOTION.size())));
}
