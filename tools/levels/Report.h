#pragma once
#include <filesystem>
#include <vector>

// The table of all levels: what each is made of, and how robots fare on it who have had no part in tuning it.
namespace Report {

// Plays these levels and puts their rows into the table; the others stay. Tells what the whole table says.
void renew(const std::filesystem::path& table, const std::filesystem::path& folder, const std::vector<int>& levels);
// The levels whose rows name a rule that they miss.
std::vector<int> failing(const std::filesystem::path& table);

}
