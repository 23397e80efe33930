#pragma once
#include <filesystem>

#include "game/level/rules/LevelDesign.h"

// What a level file must keep, so that people can play it, and like to: the game's own reader sees what it can't open, this sees the rest.
namespace Checker {

// Throws a LevelError that names the cell and the reason.
void check(int level, const Value& file);

// Reads the file of a level and checks it; the error begins with the file's name.
Value checkFile(const std::filesystem::path& path);

}
