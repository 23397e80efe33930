/*
 * Finds display texts in the one table that deserialize sets, building the key from numbers or
 * choosing it by isHearts. Only localize puts a marker in place of a missing text.
 */
#include "base/language/LanguageModel.h"

#include "base/language/LanguageKey.h"
#include "runtime/core/Text.h"

std::string LanguageModel::localize(std::string_view key) const {
    if (key.empty()) return "";
    const Value& text = texts[key];
    return text.isNull() ? Text::join("[", key, "]") : text.toText();
}

std::string LanguageModel::getTutorial(int tutorial, int step) const {
    // Numbers are padded to at least three digits and steps go up by one: tutorial 7, step 0 reads
    // "tutorial_007_1_rmw".
    std::string number = Text::of(tutorial);
    if (number.size() < 3) number.insert(0, 3 - number.size(), '0');
    return texts[Text::join("tutorial_", number, "_", step + 1, "_rmw")].toText();
}

// The 0 is a fixed part of the key, not padding: 5 gives "warning_05", 12 gives "warning_012".
std::string LanguageModel::getWarning(int id) const { return texts[Text::join("warning_0", id)].toText(); }

std::string LanguageModel::getLives() const { return livesText(LanguageKey::LIVES, LanguageKey::ENERGIES); }
std::string LanguageModel::getLife() const { return livesText(LanguageKey::LIFE, LanguageKey::ENERGY); }
std::string LanguageModel::getRechargeLives() const { return livesText(LanguageKey::RECHARGE_LIVES, LanguageKey::RECHARGE_ENERGIES); }
std::string LanguageModel::getAskFriendsLives() const {
    return livesText(LanguageKey::ASK_FRIENDS_LIVES, LanguageKey::ASK_FRIENDS_ENERGIES);
}
std::string LanguageModel::getNoLivesLeft() const { return livesText(LanguageKey::NO_LIVES_LEFT, LanguageKey::NO_ENERGIES_LEFT); }

std::string LanguageModel::livesText(std::string_view lives, std::string_view energies) const {
    // Read on each call, so a changed isHearts shows at the next lookup.
    return texts[isHearts ? lives : energies].toText();
}
