#pragma once
#include "runtime/value/Value.h"

// The texts that are built in: Portuguese. They also serve where the file of another language is missing.
struct LanguageDefault {
    static const Value& data();
};
