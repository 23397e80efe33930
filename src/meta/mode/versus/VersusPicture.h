#pragma once
#include <string>

class Clip;

namespace VersusPicture {

// Fetches a player's picture and lets it grow into the frame, a square of `size` units. Where it can't be had, the frame stays as it is.
void load(Clip& frame, const std::string& address, double size);

}
