#pragma once
#include <optional>
#include <string>
#include <string_view>

// Makes secrets unreadable before they are saved. The key is made at first use and lies in the storage folder, in a file that only its
// owner can read.
namespace Secrets {

std::string seal(std::string_view secret);

// None when this is no sealed text, or when the key has changed since.
std::optional<std::string> open(std::string_view sealed);

// 32 hexadecimal digits that nobody has had before.
std::string makeId();

// Tries again to save a new key that the disk has refused. True when none is waiting.
bool saveKey();

}
