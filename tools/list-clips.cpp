// list-clips LIST FILE.svg …: writes down which file has which clips, so that the game opens only the files it needs.
#include "runtime/storage/Files.h"
#include "runtime/vector/ClipLibrary.h"

int main(int count, char** arguments) {
    std::string list;
    for (int i = 2; i < count; i++) {
        ClipLibrary library;
        if (!library.open(arguments[i])) return 1;
        list += std::filesystem::path(arguments[i]).filename().string();
        for (const auto& clip : library.names()) list += '\t' + clip;
        list += '\n';
    }
    return Files::write(arguments[1], list) ? 0 : 1;
}
