// list-clips LIST FILE.svg …: writes down which file has which clips, so that the game opens only the files it needs.
#include <filesystem>
#include <fstream>

#include "runtime/vector/ClipLibrary.h"

int main(int count, char** arguments) {
    std::ofstream list(arguments[1]);
    for (int i = 2; i < count; i++) {
        ClipLibrary library;
        if (!library.open(arguments[i])) return 1;
        list << std::filesystem::path(arguments[i]).filename().string();
        for (const auto& clip : library.names()) list << '\t' << clip;
        list << '\n';
    }
    return list.flush() ? 0 : 1;
}
