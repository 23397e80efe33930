#pragma once
#include <functional>
#include <string_view>
#include <vector>

#include "runtime/display/Geometry.h"

class Button;
class DisplayObject;

// What people do with a screen, and how they wait for it.

Point middleOf(const DisplayObject& object);  // on the stage
void tap(const DisplayObject& object);
void slide(Point from, Point to);  // evenly, within a fifth of a second

// Those that are not hidden, from the top down.
std::vector<Button*> allButtons();
// The same of live clips: their named parts that take touches.
std::vector<DisplayObject*> allLiveButtons();
// The topmost button whose name or picture is called so; else the topmost live one; or none.
DisplayObject* findButton(std::string_view name);
// Taps it; throws when there is none.
void press(std::string_view name);

// Time passes until it is so, at most so many seconds.
bool wait(const std::function<bool()>& isTime, double seconds = 15);
