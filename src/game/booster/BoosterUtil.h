#pragma once
#include <string_view>

class LevelView;

struct BoosterUtil {
    // What a booster does to a new board.
    static void execute(std::string_view name, LevelView& board);
};
