#pragma once
#include <string>

#include "runtime/core/Owner.h"

class Clip;

// The log of the start and of the word lists, and a panel that can show lines over the game. Only Debugger writes into the panel.
namespace ScreenDebugView {

// To the trace alone.
void addText(const std::string& line);

inline Ref<Clip> text;  // the panel; none before create()

// Makes the panel, for the caller to put somewhere. From then on it stays above its siblings.
void create();
// At the panel's end. Older lines leave at its top.
void write(const std::string& line);
void clear();
// Raises the panel, now and once a second.
void resetDepth();

}
