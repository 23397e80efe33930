/*
 * Reads a JSON file once and then answers from the ResourceManager. The storage folder is tried
 * before the package, so a stored copy takes precedence, and a damaged one falls back to the
 * packaged file.
 */
#include "engine/resource/JSONManager.h"

#include "engine/resource/ResourceManager.h"
#include "runtime/core/Log.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"

Value JSONManager::load(const std::string& path, const std::string& key) {
    auto& resources = ResourceManager::getInstance();
    if (resources.exists(key)) return resources.retrieve(key);

    trace("[JSONMANAGER] loading ", path);
    std::optional<Json::ReadError> damage;
    for (const auto& folder : {Files::storage, Files::package}) {
        const auto text = Files::read(folder / path);
        if (!text) continue;
        try {
            const auto value = Json::read(*text, Json::Strictness::lenient);
            resources.store(key, value);
            return value;
        } catch (const Json::ReadError& error) {
            damage.emplace(path + ": " + error.what());
            trace("[JSON] ", damage->what());
        }
    }
    // Reached only when no copy could be read; with two damaged ones the later error is thrown. A
    // file found nowhere gives an empty value, which isn't stored, so the next call looks again.
    if (damage) throw *damage;
    return {};
}
