/*
 * Fetches zip packages one at a time, checks each archive as a whole in memory and then writes its
 * files. add() starts the chain only when the queue was empty; from then on onReply() keeps it
 * going. The front of the queue stays there until its reply is dealt with, since onReply() learns
 * from it which path it was.
 */
#include "meta/map/download/DownloadManager.h"

#include <sys/stat.h>
#include <zip.h>

#include <cmath>
#include <memory>

#include "base/config/Configuration.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "runtime/core/Log.h"
#include "runtime/storage/Files.h"

namespace {

// 33,554,432 bytes, measured unpacked.
constexpr zip_uint64_t LARGEST_CONTENT = 32 << 20;  // of all files together
constexpr size_t MOST_FILES = 20;

struct File {
    std::filesystem::path name;
    std::string content;
};

// "android/section_12.png": one folder, one name.
bool isInPlace(const std::filesystem::path& name) {
    // The whole parent must equal the platform's name: "android/../section_1.png" has the parent
    // "android/.." and fails.
    return name.parent_path() == Configuration::platform() && name.filename().string().starts_with("section_");
}

bool isLink(zip_t* zip, zip_uint64_t entry) {
    zip_uint8_t system = 0;
    zip_uint32_t attributes = 0;
    zip_file_get_external_attributes(zip, entry, 0, &system, &attributes);
    // Zip files made on Unix keep the file mode in the upper 16 bits of these attributes.
    return system == ZIP_OPSYS_UNIX && S_ISLNK(attributes >> 16);
}

std::optional<std::vector<File>> read(std::string_view package) {
    zip_error_t error;
    auto* const source = zip_source_buffer_create(package.data(), package.size(), 0, &error);
    const std::unique_ptr<zip_t, decltype(&zip_discard)> zip(
        source ? zip_open_from_source(source, ZIP_RDONLY | ZIP_CHECKCONS, &error) : nullptr, &zip_discard);
    if (!zip) {
        // libzip takes over the source only when opening succeeds, so after a failure it must be
        // freed here. Null is allowed.
        zip_source_free(source);
        return {};
    }
    std::vector<File> files;
    zip_uint64_t room = LARGEST_CONTENT;
    for (zip_int64_t i = 0; i < zip_get_num_entries(zip.get(), 0); i++) {
        zip_stat_t about;
        if (zip_stat_index(zip.get(), zip_uint64_t(i), 0, &about) != 0) return {};
        const std::string_view name = about.name;
        if (name == Text::join(Configuration::platform(), "/")) continue;
        // The declared size is compared before the string is allocated. After 30 MiB, `room` is 2
        // MiB, and an entry of 3 MiB rejects the package.
        if (!isInPlace(name) || isLink(zip.get(), zip_uint64_t(i)) || about.size > room || files.size() == MOST_FILES) return {};
        File file{name, std::string(about.size, 0)};
        const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> entry(zip_fopen_index(zip.get(), zip_uint64_t(i), 0), &zip_fclose);
        if (!entry || zip_fread(entry.get(), file.content.data(), about.size) != zip_int64_t(about.size)) return {};
        // Only 0 passes: 1 would mean more data than declared, -1 a failed read.
        if (char beyond; zip_fread(entry.get(), &beyond, 1) != 0) return {};  // the checksum is compared at the end
        room -= about.size;
        files.push_back(std::move(file));
    }
    return files;
}

}

bool DownloadManager::unpack(std::string_view package, const std::filesystem::path& folder) {
    const auto files = read(package);
    // An archive without files has to fail here, for all_of() is true for an empty list.
    if (!files || files->empty()) return false;
    return std::all_of(files->begin(), files->end(), [&](auto& file) { return Files::write(folder / file.name, file.content); });
}

void DownloadManager::add(const std::string& path, const Done& done, bool hasLoader) {
    if (hasLoader && !std::exchange(showsLoader, true))
        EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::SHOW_DATA_LOADER));
    for (auto& known : queue) {
        if (known.path == path) return known.done.push_back(done);
    }
    queue.push_back({path, {done}});
    // With more than one in the queue a request is under way, and its reply will lead to this one.
    if (queue.size() == 1) loadNext();
}

void DownloadManager::loadNext() {
    if (queue.empty()) return;
    trace("[DOWNLOAD MANAGER] Downloading section: ", queue.front().path);
    Http::send({.address = base + queue.front().path, .timeout = INFINITY}, {this, &DownloadManager::onReply});
}

void DownloadManager::onReply(const Http::Reply& reply) {
    const bool isThere = reply.error.empty() && unpack(reply.body, Files::storage);
    const auto& path = queue.front().path;
    if (isThere) {
        trace("[DownloadManager] completed ", path);
    } else {
        trace("[DOWNLOAD MANAGER] ", path, ": ", reply.error.empty() ? "no sound package" : reply.error);
        if (retryCount > 0) {
            // The path is still in front, so loadNext() asks for it again. With 3 retries, a path
            // that uses them all leaves none for those behind it.
            retryCount--;
            return loadNext();
        }
    }
    // Taken out first, because pop_front() destroys the entry, and `path` with it.
    const auto listeners = std::move(queue.front().done);
    queue.pop_front();
    if (queue.empty() && std::exchange(showsLoader, false))
        EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
    loadNext();
    // Listeners may call add(), so they come last. Before loadNext(), an add() to the empty queue
    // would start its download and loadNext() would start it a second time.
    for (const auto& done : listeners) done(isThere);
}
