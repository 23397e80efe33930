#pragma once
#include <functional>

#include "runtime/core/Text.h"

// One line for developers: a tag in brackets, the file or service, what is the matter. Never a token or a password.
void traceLine(const std::string& line);

template <class... Parts>
void trace(const Parts&... parts) {
    traceLine(Text::join(parts...));
}

// Which lines are printed: "on" for all, "off" for none, or those with one of these tags: "ART,MAP". For a player it is "off", see the
// setting "trace".
void showTraces(std::string_view which);

// Hears every line as well; for tests.
inline std::function<void(const std::string&)> traceListener;
