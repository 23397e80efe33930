#pragma once
#include "runtime/net/Http.h"

// Carries requests over the network, in a thread of its own.
Http::Carrier& network();
