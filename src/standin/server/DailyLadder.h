#pragma once
#include "standin/server/ServiceCall.h"

// The ladder of daily rewards: a step up on the day after a claim, back to the first after the fifth, or after a day without one.
// The account's field "daily" is its last claim: {days, last}, the latter in seconds since 1970. Its days are those of the server's clock.
namespace DailyLadder {

// Today's step, as the game reads it: {days, received, last}.
Value today(const ServiceCall& call);

// Takes in what a device says of its ladder: one claim a day, and no step down.
void save(const ServiceCall& call, const Value& daily);

}
