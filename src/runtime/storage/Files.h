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

// Checks that the game's files can be read and the storage folder written. Throws a one-line message if not, so that nobody starts with an
// empty profile.
void check();

// Replaces the file in one go: after a power cut it holds either the old content or the new. False when the disk refuses.
// Files in `storage` can be read only by the player's own system account.
bool write(const std::filesystem::path& file, std::string_view content);

// The same with the content of another file, of any size.
bool copy(const std::filesystem::path& from, const std::filesystem::path& to);

// Renames a damaged file, so that a new one can take its place and the old one can still be repaired. Says so in the log. Throws when the
// disk refuses.
void setAside(const std::filesystem::path& file);

}
