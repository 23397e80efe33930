/*
 * Announces on the event bus, with the screen's id, that its transition has ended, a short wait
 * after the screen says so.
 */
#include "engine/screen/AbstractScreen.h"

#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "runtime/time/Calls.h"

namespace {

// About 33.3 ms, which is two frames at 60 a second.
constexpr double TWO_FRAMES = 1000.0 / 30;  // milliseconds

void report(std::string_view type, AbstractScreen* screen) {
    timeout(TWO_FRAMES, {screen, [=] { EventBroadcaster::broadcastEvent(ScreenEvent(type, screen->id)); }});
}

}

void AbstractScreen::transitionInComplete() { report(ScreenEvent::TRANSITION_IN_COMPLETE, this); }

void AbstractScreen::transitionOutComplete() { report(ScreenEvent::TRANSITION_OUT_COMPLETE, this); }
