/*
 * Fills the ResourceManager with movies and pictures, from the package, the application's own
 * clips or the network. The load first looks for the name among what is kept, then for a shipped
 * file, then for a built-in library, and only then sends a request. All ways but the first end in
 * one closing step, which stores the content, takes down the view and the loader, and tells one of
 * the two receivers. Content without a value stands for failure throughout.
 */
#include "engine/resource/ResourceLoader.h"

#include <algorithm>

#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/resource/ContentLoaderView.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "runtime/core/Log.h"
#include "runtime/display/Jpeg.h"
#include "runtime/display/Png.h"
#include "runtime/display/Worker.h"
#include "runtime/net/Http.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"
#include "runtime/vector/ClipLibrary.h"

namespace {

using Content = ResourceManager::Content;

// What these movies would hold is among the application's own clips and sounds.
constexpr std::array BUILT_IN = {Resource::TUTORIAL, Resource::POWERS, Resource::OWLS, Resource::SOUND_MAINMENU};

// The first, empty Ref owns nothing, so the result only points at the application's library and
// doesn't delete it when the last copy goes.
Content getOwnLibrary() { return Ref<ClipLibrary>(Ref<ClipLibrary>(), &ClipLibrary::app()); }

Content openMovie(const std::filesystem::path& file) {
    const auto movie = make<ClipLibrary>();
    return movie->open(file) ? Content(movie) : Content();
}

// The reader of drawings opens files, and keeps none of them open.
Content readMovie(const std::string& fileName, const std::string& bytes) {
    // The bytes pass through a file in the storage folder, because ClipLibrary opens paths. It is
    // removed whether or not the movie could be read, and a failed removal doesn't spoil the
    // result.
    const auto file = Files::storage / fileName;
    const auto movie = Files::write(file, bytes) ? openMovie(file) : Content();
    std::error_code ignored;
    std::filesystem::remove(file, ignored);
    return movie;
}

// All pictures that are fetched are portraits.
Content readPicture(const std::string& bytes) {
    constexpr int LARGEST_PORTRAIT = 256;  // pixels on the screen
    auto bitmap = Jpeg::read(bytes, LARGEST_PORTRAIT);
    // The format is found by trying: what isn't read as a JPEG is tried as a PNG, and the address
    // has no say in it.
    if (!bitmap) bitmap = Png::read(bytes, LARGEST_PORTRAIT);
    return bitmap ? Content(make<Bitmap>(std::move(*bitmap))) : Content();
}

}

void ResourceLoader::load(const std::string& name, const std::string& address, const Receiver& onComplete, const Receiver& onError,
                          bool showsLoader, const Ref<ContentLoaderView>& view) {
    auto& resources = ResourceManager::getInstance();
    // This way out comes before the loader is shown, so there is none to take down, only the view.
    if (resources.exists(name)) {
        if (view) view->destroy();
        return onComplete(name);
    }

    if (showsLoader) EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::SHOW_DATA_LOADER));
    // Runs after load() has returned, hence the copies of its parameters. The content is stored
    // before the receiver is called, so that the receiver can fetch it by name.
    const auto finish = [=, &resources](const Content& content) {
        // Index 0 is the monostate. Nothing is stored then, so the name stays free and a later
        // load tries again.
        const bool isThere = content.index() != 0;
        if (isThere) resources.store(name, content);
        if (view) view->destroy();
        if (showsLoader) EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
        (isThere ? onComplete : onError)(name);
    };

    // The query is cut off first: "art/map.svg?v=3" gives "map.svg". Without a question mark,
    // find() gives npos and the whole address is used.
    const auto fileName = std::filesystem::path(address.substr(0, address.find('?'))).filename();
    // Pictures go by their addresses, which come from outside: whatever these end in, they open no file.
    const bool isMovie = name != address && fileName.extension() == ".svg";
    if (isMovie) {
        const auto shipped = Files::package / "art/movies" / fileName;
        // A shipped file that can't be opened ends in `onError`; it isn't fetched instead.
        if (std::filesystem::exists(shipped)) return Steps::post([=] { finish(openMovie(shipped)); });
        if (std::ranges::count(BUILT_IN, name)) return Steps::post([=] { finish(getOwnLibrary()); });
    }
    const auto onReply = [=](const Http::Reply& reply) {
        if (!reply.error.empty()) {
            trace("[RESOURCE] ", name, ": ", reply.error);
            return finish({});
        }
        if (isMovie) return finish(readMovie(fileName, reply.body));
        // Shared by both functions below: the worker fills it, and the closing step reads it when
        // the decoding is done.
        const auto picture = std::make_shared<Content>();
        Worker::run([=, bytes = reply.body] { *picture = readPicture(bytes); }, [=] { finish(*picture); });
    };
    Http::send({address}, {&resources, onReply});
}
