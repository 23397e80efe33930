/*
 * Keeps a column of power buttons in step with the board and draws attention to the first when the
 * player is idle. Two events trigger refreshItems(), and reset() restarts the wait. On the way
 * out, listeners and timer go before the items they would reach.
 */
#include "desktop/level/PowersView.h"

#include <algorithm>
#include <utility>

#include "base/player/PowerNames.h"
#include "base/player/UserDataController.h"
#include "desktop/level/PowerItemView.h"
#include "engine/event/EventBroadcaster.h"
#include "game/level/rules/PieceEvent.h"
#include "game/power/PowerEvent.h"
#include "game/power/PowersController.h"
#include "game/power/PowersLevel.h"
#include "runtime/display/Container.h"
#include "runtime/vector/Clip.h"

// An aimed power has been paid; a word or a power has changed the board.
constexpr std::string_view CHANGES[] = {PowerEvent::ON_POWER_UNSELECTED, PieceEvent::ON_MUTATE_PIECES};

PowersView::PowersView(Container& page, Point place) : content(make<Container>()) {
    content->x = place.x;
    content->y = place.y;
    page.addChild(content);
}

void PowersView::build() {
    constexpr double ROW = 76;
    for (const auto name : PowerNames::ORDER) {
        // Rows follow the number of buttons made so far, so a power still locked leaves no gap: if
        // the second is missing, the third stands at 76.
        if (PowersLevel::isPowerValid(UserDataController::getInstance().model.maxLevel, name))
            vPower.push_back(make<PowerItemView>(*content, name, Point{0, ROW * double(vPower.size())}));
    }
    refreshItems();
    for (const auto change : CHANGES) EventBroadcaster::addEventListener(change, this, &PowersView::refreshItems);
}

// Null for a power the player hasn't got to; the panel keeps its Ref to the one returned.
PowerItemView* PowersView::getPowerItemViewByName(std::string_view name) const {
    const auto found = std::ranges::find(vPower, name, &PowerItemView::powerName);
    return found == vPower.end() ? nullptr : found->get();
}

void PowersView::refreshItems() {
    for (const auto& item : vPower) {
        item->refresh();
        item->enable(PowersController::getInstance().model.getPowerByName(item->powerName)->behavior->canBeUsed());
    }
}

void PowersView::reset() {
    idle.cancel();
    if (!hasPowers || vPower.empty()) return;
    // bounce() overwrites its stored call, so a running one is ended before another is scheduled.
    vPower.front()->stopBounce();
    idle = timeout(DELAY, {vPower.front(), &PowerItemView::bounce});
}

void PowersView::destroy() {
    for (const auto change : CHANGES) EventBroadcaster::removeEventListener(change, this, &PowersView::refreshItems);
    hide();
    for (const auto& item : std::exchange(vPower, {})) item->destroy();
    content->destroy();
    end();
}
