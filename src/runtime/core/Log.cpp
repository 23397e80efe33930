#include "runtime/core/Log.h"

#include <cstdio>

void traceLine(const std::string& line) {
    std::fprintf(stderr, "%s\n", line.c_str());
    if (traceListener) traceListener(line);
}
