#pragma once
#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "tools/levels/Sketch.h"

// Writes boards whose letters are full of words, in each language.
class Writer {
public:
    explicit Writer(const std::filesystem::path& designs);

    // Fills the free cells of the sketch's board ("0", "r") with the words of a land. Letters that are there already stay.
    void write(Sketch& sketch, const std::string& land) const;

private:
    std::map<std::string, std::vector<std::string>> words;  // by land and language: "lake en"
    std::map<std::string, std::vector<std::string>> rude;   // by language: kept off the board
};
