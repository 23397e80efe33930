/*
 * Turns a reward's number into the id of its power and into the localized words of the prize
 * window.
 */
#include "meta/reward/RewardType.h"

#include "base/language/LanguageData.h"
#include "base/player/PowerNames.h"
#include "runtime/core/Text.h"

// The powers' numbers start at HINT, 3, so WAND, 5, reads ORDER[2]. That list must keep the order
// of the constants.
std::string_view RewardType::getPower(int type) { return type >= HINT && type <= SWITCH ? PowerNames::ORDER[size_t(type - HINT)] : ""; }

std::string RewardType::getTitle() { return LanguageData::localize(LanguageKey::YOU_WON_); }
std::string RewardType::getTitleUp() { return LanguageData::localize(LanguageKey::PRIZE); }
std::string RewardType::getUsedText() { return LanguageData::localize(LanguageKey::ALREADY_CLAIMED_PRIZE); }
std::string RewardType::getExpiredText() { return LanguageData::localize(LanguageKey::PRIZE_HAS_EXPIRED); }
std::string RewardType::getButton() { return LanguageData::localize(LanguageKey::TO_CONTINUE); }

std::string RewardType::getAmountText(int amount, int type) {
    constexpr std::string_view POWERS[] = {LanguageKey::POWER_HINT,   LanguageKey::POWER_SHUFFLE_RMW, LanguageKey::POWER_WAND,
                                           LanguageKey::POWER_HAMMER, LanguageKey::POWER_RAINBOW_RMW, LanguageKey::POWER_SWITCH};
    // Zero is treated differently below: gold takes the plural for anything but 1, lives only from
    // 2 up.
    if (type == GOLD) return Text::join(amount, " ", LanguageData::localize(amount == 1 ? LanguageKey::GOLD : LanguageKey::BARS));
    if (type == LIFE) return Text::join(amount, " ", LanguageData::localize(amount > 1 ? LanguageKey::LIVES : LanguageKey::LIFE));
    // getPower() is empty outside HINT to SWITCH, so this test also keeps the index within POWERS.
    return getPower(type).empty() ? " " : Text::join(amount, "x ", Text::upper(LanguageData::localize(POWERS[type - HINT])));
}
