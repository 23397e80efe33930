/*
 * Finds the localized title and text of a reminder, the text through its code's entry in
 * NotificationsType.
 */
#include "meta/notification/NotificationsText.h"

#include "base/language/LanguageData.h"
#include "meta/notification/NotificationsType.h"

std::string NotificationsText::getGameName() { return LanguageData::localize(LanguageKey::RMW); }

std::string NotificationsText::getTextByType(std::string_view code) {
    const auto* const type = NotificationsType::find(code);
    return type ? LanguageData::localize(type->text) : "";
}
