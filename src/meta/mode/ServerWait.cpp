/*
 * Ends a wait from outside through finish or cancel, or by its own timer; each way passes through
 * cancel, which undoes what build set up.
 */
#include "meta/mode/ServerWait.h"

#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/window/BackKey.h"
#include "runtime/time/Calls.h"

void ServerWait::build() {
    constexpr double UNNOTICED = 0.2;  // seconds: for a shorter wait the indicator would only flicker
    BackKey::bind({this, &ServerWait::swallowBackKey});
    // Counts in seconds, while the timeout below counts in milliseconds.
    delayedCall(UNNOTICED, {this, &ServerWait::showIndicator});
    timeout(PATIENCE, {this, &ServerWait::finish});
}

void ServerWait::showIndicator() {
    isShown = true;
    EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::SHOW_DATA_LOADER));
}

void ServerWait::cancel() {
    if (hasEnded()) return;
    const auto self = refTo(this);
    BackKey::unbind({this, &ServerWait::swallowBackKey});
    if (isShown) EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
    then = {};
    end();
}

void ServerWait::finish() {
    // Copied first, because cancel empties `then` before the call is made.
    const auto callback = then;
    cancel();
    callback();
}
