#include "engine/resource/ResourceLoader.h"

#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/resource/ResourceManager.h"
#include "runtime/core/Log.h"
#include "runtime/display/Jpeg.h"
#include "runtime/display/Png.h"
#include "runtime/net/Http.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"
#include "runtime/vector/ClipLibrary.h"

namespace {

using Content = ResourceManager::Content;

Content openMovie(const std::filesystem::path& file) {
    const auto movie = make<ClipLibrary>();
    return movie->open(file) ? Content(movie) : Content();
}

Content readPicture(const Http::Reply& reply) {
    if (!reply.error.empty()) return {};
    auto bitmap = Jpeg::read(reply.body);
    if (!bitmap) bitmap = Png::read(reply.body);
    return bitmap ? Content(make<Bitmap>(std::move(*bitmap))) : Content();
}

}

void ResourceLoader::load(const std::string& name, const std::string& address, const Receiver& onComplete, const Receiver& onError,
                          bool showsLoader) {
    auto& resources = ResourceManager::getInstance();
    if (resources.exists(name)) return onComplete(name);

    if (showsLoader) EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::SHOW_DATA_LOADER));
    const auto finish = [=, &resources](const Content& content) {
        const bool isThere = content.index() != 0;
        if (isThere) resources.store(name, content);
        if (showsLoader) EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
        (isThere ? onComplete : onError)(name);
    };

    const auto movie = Files::package / "art/movies" / (name + ".svg");
    if (std::filesystem::exists(movie)) return Steps::answer([=] { finish(openMovie(movie)); });
    Http::send({address}, {&resources, [=](const Http::Reply& reply) {
                               if (!reply.error.empty()) trace("[RESOURCE] ", name, ": ", reply.error);
                               finish(readPicture(reply));
                           }});
}
