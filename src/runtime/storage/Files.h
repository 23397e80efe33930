#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// The two folders of the application: what ships, which is only read, and what it keeps for itself.
namespace Files {

inline std::filesystem::path package, storage;

// The whole file, or none when there is no such file or it can't be read.
std::optional<std::string> read(const std::filesystem::path& file);

// Replaces the file in one go: whoever pulls the plug finds the old content or the new. False when the disk refuses.
bool write(const std::filesystem::path& file, std::string_view content);

}
