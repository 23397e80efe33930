#pragma once
#include <string>

// What the game keeps in two places, since each is asked for by its own name.
namespace Facts {

// The first of them whose places tell different things; empty when all agree. For the end of any step.
std::string findDifference();

}
