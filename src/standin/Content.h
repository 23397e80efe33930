#pragma once
#include "runtime/value/Value.h"

// What the stand-ins have to offer: the files in the package's standin/, each read once.
class Content {
public:
    // The file of that name, without its ending; nothing, and a line in the log, when it is missing or broken.
    const Value& operator[](const std::string& name);

    std::map<std::string, Value> files;  // those read so far; tests put their own here
};
