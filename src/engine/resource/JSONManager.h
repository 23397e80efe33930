#pragma once
#include <string>

#include "runtime/value/Value.h"

// Reads the JSON files of the package: levels, sections, texts, settings.
namespace JSONManager {

// Each is read once, and kept by the ResourceManager under the key. Nothing, and another try the next time, when there is no such file.
// A file of that path in the storage folder goes before the package's, unless it is damaged. Throws a Json::ReadError when neither
// can be read.
Value load(const std::string& path, const std::string& key);

}
