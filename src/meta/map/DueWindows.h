#pragma once
#include "runtime/core/Callback.h"

// Windows that open by themselves over the map: a reward, an offer, a friend's news. They come one at a time, in the order in which they
// fall due, and none is dropped because another was open.
namespace DueWindows {

// `open` is called once `delay` seconds have passed, the map is shown and free, and the windows that fell due earlier have closed. It
// opens its Popup within the call, or nothing if the reason has gone. It is forgotten when its object ends.
void add(const Callback& open, double delay = 0);

// For what changes the whole map: `act` is called as soon as the map is shown and free, before any window that waits.
void whenFree(const Callback& act);

// Whether one is still to come, or gold is still flying to the bar. The level's window waits for them all.
bool isWaiting();

// Whoever frees the map calls this, so that the next window follows without a gap.
void openNext();

}
