#pragma once
#include <deque>
#include <filesystem>
#include <vector>

#include "runtime/net/Http.h"

// Fetches packages from the section server, one after the other, and unpacks them into the storage folder.
class DownloadManager : public Owner {
public:
    using Done = CallbackWith<bool>;  // whether all that is in the package has been written

    DownloadManager(std::string base, int retryCount) : base(std::move(base)), retryCount(retryCount) {}

    // A path that is waiting or under way already is fetched once, and everybody hears of it. With `hasLoader` the loading indicator
    // shows until nothing is left to fetch.
    void add(const std::string& path, const Done& done = {}, bool hasLoader = false);

    // All of it, or nothing: no package reaches beyond its folder. For tests too.
    static bool unpack(std::string_view package, const std::filesystem::path& folder);

private:
    struct Download {
        std::string path;
        std::vector<Done> done;
    };
    void loadNext();
    void onReply(const Http::Reply& reply);

    const std::string base;
    int retryCount;              // of all downloads together
    std::deque<Download> queue;  // the first one is under way
    bool showsLoader = false;
};
