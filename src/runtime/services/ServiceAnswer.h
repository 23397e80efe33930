#pragma once
#include "runtime/core/Callback.h"
#include "runtime/value/Value.h"

// What came of something that was asked of an outside service. It is told once, on a later step.
struct ServiceAnswer {
    enum Outcome { done, cancelled, failed };

    Outcome outcome = done;
    Value data = {};
    std::string error = {};
};
using OnServiceAnswer = CallbackWith<const ServiceAnswer&>;
