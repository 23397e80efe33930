#pragma once
#include <functional>

#include "runtime/core/Text.h"

// One line for developers: a tag in brackets, the file or service, what is the matter. Never a token or a password.
void traceLine(const std::string& line);

template <class... Parts>
void trace(const Parts&... parts) {
    traceLine(Text::join(parts...));
}

// Whether the lines are printed. For a player they are not: see the setting "trace".
void showTraces(bool onTerminal);

// Hears every line as well; for tests.
inline std::function<void(const std::string&)> traceListener;
