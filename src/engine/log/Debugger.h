#pragma once
#include <string>

// One call for a developer's lines, wherever they are wanted: on a device without a terminal, the screen. The game itself has none.
namespace Debugger {

enum class Target { trace, firebug, screen };

// Only the first choice counts. Until then lines go to the trace.
void init(Target target);
void log(const std::string& line);

}
