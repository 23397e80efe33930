/*
 * Builds addresses that carry a changing value, so that a cache takes them for new ones. A value
 * set for one address goes before the shared one, which is made at random on first use unless
 * setDailyCache() or setNoCache() came earlier. Files named in the manifest take another path:
 * their present name tells versions apart, so they need no such value. init() has to run before
 * getCacheFile(), which uses the root and the manifest.
 */
#include "base/config/NocacheUtil.h"

#include "runtime/core/Log.h"
#include "runtime/core/Random.h"
#include "runtime/time/LocalTime.h"

void NocacheUtil::init(const Configuration& configuration, Value newManifest) {
    assetRoot = configuration.assets().root();
    manifest = std::move(newManifest);
}

// Months count from 0 here, hence the 1 added. The numbers are strung together, not summed: year
// 2020, month 4 and weekday 3 give "202053".
void NocacheUtil::setDailyCache() {
    const auto today = LocalTime::now();
    setNoCache(Text::join(today.year, today.month + 1, today.weekday));
}

std::string NocacheUtil::getCacheUrl(const std::string& url) {
    const auto own = cacheByUrl.find(url);
    return Text::join(url, "?nocache=", own == cacheByUrl.end() ? noCache() : own->second);
}

// A key that the manifest knows leads to "dist/" and the name listed there; any other keeps its
// own name in the plain folder.
std::string NocacheUtil::getCacheFile(const std::string& path, const std::string& key) {
    if (manifest.has(key)) {
        const auto name = manifest[key].toText();
        trace("Cache file found as: ", name);
        return Text::join(assetRoot, "dist/", path, name);
    }
    trace("Cache file not found, loading from standard: ", key);
    // This replaces the shared value too, so later addresses from getCacheUrl() end in the new
    // one, even after setDailyCache().
    randomizeCache();
    return Text::join(assetRoot, path, key, "?_=", cache);
}

const std::string& NocacheUtil::noCache() {
    if (cache.empty()) randomizeCache();
    return cache;
}

void NocacheUtil::randomizeCache() { setNoCache(Text::of(Random::looks().number())); }

// Clearing first means that an empty list removes all special values. Entries without a url are
// passed over, and of two with the same url the later one counts.
void NocacheUtil::setUrlArr(const Value& list) {
    cacheByUrl.clear();
    for (const auto& entry : list.list()) {
        if (entry["url"].toBool()) cacheByUrl[entry["url"].toText()] = entry["time"].toText();
    }
}
