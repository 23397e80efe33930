#pragma once
#include <map>
#include <string>

#include "base/config/Configuration.h"
#include "runtime/value/Value.h"

// Makes addresses of files differ from day to day, so that no old copy on the way answers.
struct NocacheUtil {
    // `manifest` names the present version of each file.
    static void init(const Configuration& configuration, Value manifest);

    // The value of this day: year, month and day of the week in one.
    static void setDailyCache();

    static std::string getCacheUrl(const std::string& url);
    // The file's present version, or one that surely is no copy.
    static std::string getCacheFile(const std::string& path, const std::string& key);

    // What addresses end in. Without a value a random one is made.
    static const std::string& noCache();
    static void setNoCache(std::string value) { cache = std::move(value); }
    static void randomizeCache();

    // Values of their own for some addresses, [{url, time}], in place of earlier ones.
    static void setUrlArr(const Value& list);

private:
    static inline std::string assetRoot, cache;
    static inline std::map<std::string, std::string> cacheByUrl;
    static inline Value manifest;
};
