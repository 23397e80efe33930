#pragma once
#include <string>

#include "runtime/core/Callback.h"
#include "runtime/display/Geometry.h"

class Clip;

// Names and pictures of people come from outside, and may be anything. This is how they get into a clip.
namespace PersonUtil {

// On one line, and cut short with "…" after so many letters.
std::string getName(std::string_view name, size_t most = 24);
// The same up to the first blank.
std::string getFirstName(std::string_view name);

// Fetches the picture at `address`, once a run and under `name`, and lays it over `area` of the holder. `onShown` is called then, at once
// when the picture was there already. One that is missing or broken, or comes after the callback's object has ended, changes nothing.
void loadPicture(const std::string& name, const std::string& address, Clip& holder, const Rect& area, const Callback& onShown);

}
