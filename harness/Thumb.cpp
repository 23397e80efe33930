/*
 * Holds one touch down from build() to lift() and shifts it every 0.1 seconds.
 */
#include "harness/Thumb.h"

#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"

void Thumb::build() {
    touch(Touch::began);
    tremble();
}

void Thumb::touch(Touch::Phase phase) {
    constexpr int NUMBER = 9;  // no other finger has it
    Stage::get().touch(phase, NUMBER, place);
}

void Thumb::tremble() {
    // From 40 to 41 and back to 40, so it never wanders off.
    place.x += int(place.x) % 2 == 0 ? 1 : -1;
    touch(Touch::moved);
    delayedCall(0.1, {this, &Thumb::tremble});
}

void Thumb::lift() {
    touch(Touch::ended);
    end();
}
