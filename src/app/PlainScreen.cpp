/*
 * Covers the stage with one plain quad and ends the transition at once; the controller soon
 * reports loading as over.
 */
#include "app/PlainScreen.h"

#include "engine/event/EventBroadcaster.h"
#include "engine/loading/PreloaderEvent.h"
#include "engine/window/GpuGlobal.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"

void PlainScreen::show(Container&) {
    ground = make<Quad>(Stage::get().area, 0x9BD65C);
    GpuGlobal::CONTAINER->addChild(ground);
    transitionInComplete();
}

// Needs a show() before it, once for each: the field is null afterwards.
void PlainScreen::destroy() { std::exchange(ground, nullptr)->destroy(); }

void PlainScreenController::init(Container&, AbstractScreen&) {
    delayedCall(0.1, {this, [] { EventBroadcaster::broadcastEvent(PreloaderEvent(PreloaderEvent::DESTROY)); }});
}
