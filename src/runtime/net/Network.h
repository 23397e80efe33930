#pragma once
#include "runtime/net/Http.h"

// Carries requests over the network, in a thread of its own. Cookies last as long as the process.
Http::Carrier& network();
