#pragma once
#include "base/config/Configuration.h"
#include "base/config/NocacheUtil.h"
#include "engine/resource/ResourceLoader.h"

// The clip libraries that only some features need. Those that ship lie in art/movies/; any other comes from the asset server.
namespace Movies {

// Brings the movie `file` ("gifts") into the ResourceManager under `name`, as ResourceLoader::load does.
inline void load(std::string_view name, std::string_view file, const ResourceLoader::Receiver& onComplete,
                 const ResourceLoader::Receiver& onError = {}, bool showsLoader = false) {
    const auto address = NocacheUtil::getCacheUrl(Configuration::assets().movie(file));
    ResourceLoader::load(std::string(name), address, onComplete, onError, showsLoader);
}

}
