#pragma once
#include "runtime/services/ServiceAnswer.h"

namespace StoreAnswer {

// What to hand to the phone's store: `then` hears its first answer, or "cancelled" when it stays silent.
OnServiceAnswer once(const OnServiceAnswer& then);

}
