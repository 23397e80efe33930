/*
 * Writes the remaining time and, on the last days, calls itself each second until the end is
 * reported once.
 */
#include "meta/mode/season/SeasonCountdown.h"

#include "base/config/DateUtil.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/time/TimeUtil.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/ClipText.h"

SeasonCountdown::SeasonCountdown(ClipText& text, Form form, Callback onEnd) : text(refTo(&text)), form(form), onEnd(std::move(onEnd)) {}

void SeasonCountdown::tick() {
    constexpr int DAYS_WITH_CLOCK = 3;
    seconds = std::max(DateUtil::getRemainingTimeToValentinesEvent(), 0);
    // Exactly 4 days are written as days without a further tick; one second less is 3:23:59:59 and
    // starts the clock.
    if (const int days = TimeUtil::getDay(seconds); days > DAYS_WITH_CLOCK)
        return text->setText(Text::join(days, " ", LanguageData::localize(LanguageKey::DAYS_LEFT)));
    text->setText(TimeUtil::getTimeBySeconds(seconds, form == daysAndHours));
    if (seconds > 1) {
        timeout(1000, {this, &SeasonCountdown::tick});
    } else {
        // Deferred even when no time is left, because the first tick runs while the owner is still
        // making this object.
        timeout(0, {this, [this] { onEnd(); }});
    }
}
