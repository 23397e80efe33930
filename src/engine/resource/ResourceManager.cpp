/*
 * Keeps all loaded content in one map, where each name holds one value of one kind. The getters
 * share find(), which treats content of another kind like a missing name.
 */
#include "engine/resource/ResourceManager.h"

#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"

ResourceManager& ResourceManager::getInstance() { return single<ResourceManager>(); }

bool ResourceManager::exists(std::string_view name) const { return resources.contains(name); }

// Replaces what was under the name, even if it was of another kind.
void ResourceManager::store(const std::string& name, Content content) { resources[name] = std::move(content); }

void ResourceManager::clean(const std::string& name) { resources.erase(name); }

template <class Kind>
const Kind& ResourceManager::find(std::string_view name) const {
    // Static because a reference to it is returned, which must outlive the call.
    static const Kind NOTHING;
    const auto found = resources.find(name);
    const auto* content = found == resources.end() ? nullptr : std::get_if<Kind>(&found->second);
    return content ? *content : NOTHING;
}

const Value& ResourceManager::retrieve(std::string_view name) const { return find<Value>(name); }

Ref<Bitmap> ResourceManager::getPicture(std::string_view name) const { return find<Ref<Bitmap>>(name); }

// Gives null both for a missing movie and for a movie without that clip.
Ref<Clip> ResourceManager::getDisplayObjectFromResource(std::string_view movie, std::string_view clip) const {
    const auto library = find<Ref<ClipLibrary>>(movie);
    return library && library->has(clip) ? library->create(clip) : nullptr;
}
