#pragma once
#include <filesystem>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "runtime/display/Bitmap.h"

// Many pictures on one page, and the description by which the game finds them.
class Atlas {
public:
    // Clear pixels around each picture: they keep its edges smooth while it moves.
    static constexpr int MARGIN = 1;

    struct Picture {
        std::string name;
        Bitmap pixels;         // with the margin
        double across, down;   // what counts of it, in pixels: the last one may be half covered
        double width, height;  // its size in the game
        int x = 0, y = 0;
    };
    void add(Picture picture) { pictures.push_back(std::move(picture)); }

    // Writes NAME.png and describes the pictures in `atlas`.
    void write(const std::filesystem::path& folder, const std::string& name, pugi::xml_node atlas);

private:
    int pack(int width);

    std::vector<Picture> pictures;
};

// Numbers in descriptions: short, and exact to a thousandth.
void set(pugi::xml_node node, const char* name, double number);
