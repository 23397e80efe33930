/*
 * Keeps two lists: `early` for windows whose delay still runs, and `due` for those that may open.
 * When a delay ends, the entry moves to the end of `due`, and openNext() opens what it can; while
 * the map is busy it tries again every tenth of a second.
 */
#include "meta/map/DueWindows.h"

#include <algorithm>
#include <list>

#include "game/level/display/LevelDataGold.h"
#include "meta/loading/GameLoaderView.h"
#include "meta/map/MapController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/store/StoreController.h"
#include "runtime/time/Calls.h"

namespace {

struct Queue : Owner {
    std::list<Callback> early;  // not yet due
    std::list<Callback> due;
    TimedCall nextTry;
};

Queue& queue() { return single<Queue>(); }

// A store that has been asked for may still wait for the server.
bool isMapFree() {
    return MapController::getInstance().screen && MobileMapScreen::isEnable && !GameLoaderView::isOn && !LevelDataGold::isUnderWay() &&
           !StoreController::getInstance().isGoldOpen;
}

}

void DueWindows::add(const Callback& open, double delay) {
    const auto entry = queue().early.insert(queue().early.end(), open);
    const auto fallDue = [entry] {
        // Splicing moves the list node itself, so `entry` stays valid however the lists have
        // changed meanwhile.
        queue().due.splice(queue().due.end(), queue().early, entry);
        openNext();
    };
    delayedCall(delay, {&queue(), fallDue});
}

void DueWindows::whenFree(const Callback& act) {
    queue().due.push_front(act);
    openNext();
}

bool DueWindows::isWaiting() {
    // A callback whose object has ended may still lie in a list, but doesn't count as waiting.
    const auto isAlive = [](const Callback& open) { return bool(open); };
    return LevelDataGold::isUnderWay() || std::ranges::any_of(queue().early, isAlive) || std::ranges::any_of(queue().due, isAlive);
}

void DueWindows::openNext() {
    auto& due = queue().due;
    while (!due.empty() && isMapFree()) {
        // Taken out before it is called, for it may call add() or openNext() and so change the
        // list.
        const auto open = due.front();
        due.pop_front();
        open();
    }
    if (!due.empty() && !queue().nextTry.isWaiting()) queue().nextTry = delayedCall(0.1, {&queue(), &openNext});
}
