#pragma once
#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "tools/levels/Sketch.h"

// What a level shall be like, before it is drawn.
struct Wish {
    int level = 0;
    std::string name;
    std::vector<std::string> goals;   // moss, boxes, letters …; one or two
    std::vector<std::string> guests;  // what stands in the way, or helps
    std::string room = "any";         // wide, tight, giant or any
    int moves = 0;                    // 0: as many as it takes
};

struct Shape {
    std::string name;
    std::vector<std::string> rows;  // '.' for a cell, '-' for none; on owls 'O' for an eye, '5' for the beak, '*' for a jewel
};

// The designs of all levels, as people write them: chapters, outlines of boards, and boards that are drawn one by one.
class Road {
public:
    // From a folder with chapters.txt, levels.txt, shapes.txt, owls.txt and the files in boards/. Throws and names the line that it can't
    // read.
    explicit Road(const std::filesystem::path& designs);

    // Puts the boards of the seasonal event, from season.txt, in the place of the road's.
    void takeSeason(const std::filesystem::path& designs);

    Wish wishOf(int level) const;
    std::optional<Sketch> drawnBoard(int level) const;
    int movesOf(int level) const;  // 0 when the design leaves them open

    std::vector<Shape> shapes, owls;  // each way round that looks different

private:
    struct Chapter {
        std::string name;
        std::vector<std::string> leaders, guests;
        std::string small;
    };
    void readBoards(const std::string& file, const std::string& text);

    std::map<int, Chapter> chapters;  // by first level
    std::map<int, Wish> wishes;
    std::map<int, Sketch> drawn;
};
