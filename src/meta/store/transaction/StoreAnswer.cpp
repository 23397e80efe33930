#include "meta/store/transaction/StoreAnswer.h"

#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"

namespace {

constexpr int PATIENCE = 30;  // seconds that the store may stay silent while the game is in front

// While the store's own window covers the game, the player may take any time.
void giveUpAfter(int seconds, const OnServiceAnswer& then) {
    if (seconds == 0) return then({ServiceAnswer::cancelled, {}, "the store is silent"});
    if (!then) return;
    timeout(1000, {make<Owner>(), [=] { giveUpAfter(Steps::inBackground ? PATIENCE : seconds - 1, then); }});
}

}

OnServiceAnswer StoreAnswer::once(const OnServiceAnswer& then) {
    const auto wait = make<Owner>();
    const auto tell = [then, wait = wait.get()](const ServiceAnswer& answer) {
        wait->end();
        then(answer);
    };
    const OnServiceAnswer first(wait, tell);
    giveUpAfter(PATIENCE, first);
    return first;
}
