/*
 * Looks up the names of days in a built-in table of five languages. setLanguage() picks a row,
 * which stays chosen for later callers, and getDayByID() changes that choice too. getDayText()
 * reads the chosen row and today's weekday from the local clock.
 */
#include "meta/reward/daily/DailyRewardData.h"

#include <algorithm>
#include <array>

#include "base/config/Configuration.h"
#include "base/config/GameState.h"
#include "runtime/time/LocalTime.h"

namespace {

struct DayNames {
    std::string_view language;
    std::array<std::string_view, 7> weekdays;
    std::array<std::string_view, 3> aroundToday;
};

constexpr DayNames NAMES[] = {
    {"en", {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"}, {"Yesterday", "Today", "Tomorrow"}},
    {"fr", {"Dimanche", "Lundi", "Mardi", "Mercredi", "Jeudi", "Vendredi", "Samedi"}, {"Hier", "Aujourd'hui", "Demain"}},
    {"de", {"Sonntag", "Montag", "Dienstag", "Mittwoch", "Donnerstag", "Freitag", "Samstag"}, {"Gestern", "Heute", "Morgen"}},
    {"pt", {"Domingo", "Segunda", "Terça", "Quarta", "Quinta", "Sexta", "Sábado"}, {"Ontem", "Hoje", "Amanhã"}},
    {"es", {"Domingo", "Lunes", "Martes", "Miércoles", "Jueves", "Viernes", "Sábado"}, {"Ayer", "Hoy", "Mañana"}},
};

// Null until a language is first set; getDayText() uses English until then.
const DayNames* names = nullptr;

}

void DailyRewardData::setLanguage(std::string_view language) {
    names = std::ranges::find(NAMES, language, &DayNames::language);
    // The first row is the fallback, so English must stay there.
    if (names == std::end(NAMES)) names = NAMES;
}

std::string_view DailyRewardData::getDayByID(int id, std::string_view language) {
    setLanguage(language);
    return names->weekdays.at(size_t(id));
}

std::string_view DailyRewardData::getDayText(int daysAhead) {
    const auto& known = names ? *names : NAMES[0];
    // -1, 0 and 1 become the places 0, 1 and 2.
    if (std::abs(daysAhead) <= 1) return known.aroundToday[size_t(daysAhead + 1)];
    // The 7 keeps the sum from going negative, where % would give a negative place: on a Sunday,
    // 0, two days back is (0 - 2 + 7) % 7 = 5, Friday.
    return known.weekdays.at(size_t((LocalTime::now().weekday + daysAhead + 7) % 7));
}

std::string DailyRewardData::getURL() { return GameState::isLocalTest() ? "shared/daily.svg" : Configuration::assets().movie("daily"); }
