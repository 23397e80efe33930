#include "runtime/core/Log.h"

#include <cstdio>

namespace {
bool tracesToTerminal = true;
}

void showTraces(bool onTerminal) { tracesToTerminal = onTerminal; }

void traceLine(const std::string& line) {
    if (tracesToTerminal) std::fprintf(stderr, "%s\n", line.c_str());
    if (traceListener) traceListener(line);
}
