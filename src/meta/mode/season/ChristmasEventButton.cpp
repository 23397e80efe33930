/*
 * Puts the entry to the seasonal event on the map and takes it away when the countdown ends. A
 * click opens the event's window through the controller. The same click handler is queued as a due
 * window when the map is built in season mode.
 */
#include "meta/mode/season/ChristmasEventButton.h"

#include "base/config/ABTestController.h"
#include "base/config/DateUtil.h"
#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/player/UserDataController.h"
#include "engine/util/StageUtil.h"
#include "engine/window/WindowScale.h"
#include "meta/map/DueWindows.h"
#include "meta/mode/season/ChristmasEventController.h"
#include "meta/mode/season/SeasonCountdown.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

bool ChristmasEventButton::isOffered() {
    constexpr int FIRST_LEVEL = 62;
    return ABTestController::getInstance().getTestGroup("valentines_event") == "B" && DateUtil::isValentinesPeriod() &&
           UserDataController::getInstance().model.maxLevel >= FIRST_LEVEL;
}

void ChristmasEventButton::build() {
    show("mcChristmasButton", {this, &ChristmasEventButton::onClick});
    content->text("$text").setText(Text::upper(LanguageData::localize(LanguageKey::CHRISTMAS_TITLE)));
    x = StageUtil::STAGE_WIDTH / 2 - int(width()) / 2;
    // The larger value wins, so the button doesn't overlap the interface: at scale 1 and an
    // interface height of 80, y is 80, not 61.
    y = std::max<int>(int(61 * getWindowScale()), UserInterfaceController::getInstance().height());
    map.addChild(refTo(this));
    // The countdown ticks while it is being made, but reports the end a step later at the
    // earliest, when this member is set.
    countdown = make<SeasonCountdown>(content->text("$timer"), SeasonCountdown::hours, Callback{this, &ChristmasEventButton::destroy});
    // The player comes back from one of the event's levels.
    if (LevelMode::is(LevelMode::season)) DueWindows::add({this, &ChristmasEventButton::onClick}, 1);
}

void ChristmasEventButton::onClick() { ChristmasEventController::getInstance().show(); }

void ChristmasEventButton::destroy() {
    // Emptied before it is ended, so a second call finds nothing to stop.
    if (countdown) std::exchange(countdown, nullptr)->end();
    EventMapButton::destroy();
}
