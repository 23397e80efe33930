/*
 * Offers the entry to the friend challenges on the map and opens the inbox on a click. offer waits
 * for the lists, then leaves it to the select controller to call back and make the button. Once
 * built, the button stays until VersusEvent::SUCCESS or its owner removes it.
 */
#include "meta/mode/versus/VersusButton.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "meta/mode/versus/VersusController.h"
#include "meta/mode/versus/VersusEvent.h"
#include "meta/mode/versus/VersusInboxController.h"
#include "meta/mode/versus/VersusSelectController.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

void VersusButton::offer(Container& map) {
    constexpr int FIRST_LEVEL = 31;
    const auto& versus = VersusController::getInstance();
    if (!versus.isActive || UserDataController::getInstance().model.maxLevel < FIRST_LEVEL) return;
    if (versus.dataLoaded) {
        // Tied to the map, like the retry below, since both callbacks use it by reference.
        VersusSelectController::getInstance().mountInvite({&map, [&map] { make<VersusButton>(map); }}, true);
    } else {
        // The lists come by request, so this looks again until dataLoaded is set.
        delayedCall(0.1, {&map, [&map] { offer(map); }});
    }
}

void VersusButton::build() {
    show("mcVersusButton", {this, &VersusButton::onClick});
    const auto waiting = VersusController::getInstance().model.vPending.size();
    content->text("$text").setText(Text::upper(LanguageData::localize(LanguageKey::CHALLENGE_FRIENDS_TITLE)));
    content->text("$amount.$text").setText(std::to_string(waiting));
    // The badge is hidden at zero; its number is the one at the time of building.
    content->child("$amount").visible = waiting > 0;
    addToLeftEdge(map);
    EventBroadcaster::addEventListener(VersusEvent::SUCCESS, this, &VersusButton::destroy);
}

void VersusButton::onClick() {
    VersusInboxController::getInstance().loadAndShowInbox();
    GameRequestController::getInstance().sendVersusButtonClickMetric();
}

void VersusButton::destroy() {
    // Holds the button until the method is over, whatever references are dropped on the way.
    const auto self = refTo(this);
    EventBroadcaster::removeEventListener(VersusEvent::SUCCESS, this, &VersusButton::destroy);
    EventMapButton::destroy();
}
