#pragma once
#include <filesystem>

#include "runtime/storage/Files.h"

// A storage folder of its own for a test, empty at first and gone with it.
struct StorageFolder {
    std::filesystem::path path;

    StorageFolder() {
        std::string name = std::filesystem::temp_directory_path() / "runemeadow-XXXXXX";
        Files::storage = path = mkdtemp(name.data());
    }
    ~StorageFolder() { std::filesystem::remove_all(path); }
};
