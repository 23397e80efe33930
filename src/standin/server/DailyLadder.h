#pragma once
#include "standin/server/ServiceCall.h"

// The ladder of daily rewards: a step up on the day after a claim, back to the first after the fifth, or after a day without one.
// The account's field "daily" is its last claim: {days, last}, the latter in seconds since 1970. One that lies in the future counts as
// made now.
namespace DailyLadder {

// Today's step, as the game reads it: {days, received, last}.
Value today(const ServiceCall& call);

// Takes in what a device says of its ladder, unless the account knows of a later claim.
void save(const ServiceCall& call, const Value& daily);

}
