/*
 * Loads a package file when its name is first asked for and hands out a reference to the kept
 * value.
 */
#include "standin/Content.h"

#include "runtime/core/Log.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"

const Value& Content::operator[](const std::string& name) {
    // The entry exists before the file is read, so one that fails stays empty and is neither read
    // nor logged again.
    const auto [file, isNew] = files.try_emplace(name);
    try {
        if (isNew) file->second = Json::read(Files::read(Files::package / "standin" / (name + ".json")).value_or(""));
    } catch (const Json::ReadError& error) {
        trace("[STAND-IN] ", name, ".json: ", error.what());
    }
    return file->second;
}
