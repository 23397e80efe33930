#pragma once
#include <functional>
#include <string_view>

#include "runtime/display/Geometry.h"

class DisplayObject;

// What people do with a screen, and how they wait for it.

Point middleOf(const DisplayObject& object);  // on the stage
void tap(const DisplayObject& object);

// The topmost button to be seen whose name or picture is called so, or none.
DisplayObject* findButton(std::string_view name);
// Taps it; throws when there is none.
void press(std::string_view name);

// Time passes until it is so, at most so many seconds.
bool wait(const std::function<bool()>& isTime, double seconds = 15);
