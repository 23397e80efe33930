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

// Throws, with one line to show, when something in them can't be read, or nothing can be kept: nobody should begin anew for that.
void check();

// Replaces the file in one go: whoever pulls the plug finds the old content or the new. False when the disk refuses.
// What lies in `storage` only the player's own account can read.
bool write(const std::filesystem::path& file, std::string_view content);

// The same with what is in another file, of any size.
bool copy(const std::filesystem::path& from, const std::filesystem::path& to);

// Gives a damaged file another name, so that a new one can take its place and nothing is lost for whoever can repair it. Says so in
// the log. Throws when the disk refuses.
void setAside(const std::filesystem::path& file);

}
