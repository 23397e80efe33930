/*
 * Fetches a level's record, then its movies and background one by one, and makes it the current
 * level once the words are ready. Each finished load enters loadMovies again, which asks for the
 * first thing still absent, so what is already there isn't fetched twice. Failures and success
 * both end in finish.
 */
#include "meta/mode/LevelDownload.h"

#include "base/config/Configuration.h"
#include "base/config/NocacheUtil.h"
#include "engine/resource/JSONLoader.h"
#include "engine/resource/ResourceLoader.h"
#include "engine/resource/ResourceManager.h"
#include "game/level/flow/LevelController.h"
#include "meta/mode/DictionaryWait.h"

namespace {

// A record's name in the cache.
std::string nameOf(const std::string& file) { return file.substr(file.rfind('/') + 1); }

}

void LevelDownload::fetch(const std::string& file, const Callback& then) {
    // Stored under the last part of the path, the name by which loadMovies and prepare look it up.
    JSONLoader::load(NocacheUtil::getCacheUrl(Configuration::assets().level(file)), nameOf(file), then);
}

void LevelDownload::build() { fetch(order.file, {this, &LevelDownload::loadMovies}); }

// One after the other, the background last.
void LevelDownload::loadMovies() {
    auto& resources = ResourceManager::getInstance();
    // The callback doesn't tell whether the load worked; a missing record does.
    if (!resources.exists(nameOf(order.file))) return fail();
    const auto load = [this](const std::string& name, const std::string& address) {
        ResourceLoader::load(name, NocacheUtil::getCacheUrl(address), {this, &LevelDownload::loadMovies}, {this, &LevelDownload::fail},
                             true);
    };
    const auto assets = Configuration::assets();
    for (const auto& movie : order.movies) {
        if (!resources.exists(movie)) return load(movie, assets.movie(movie));
    }
    if (!resources.exists(order.background)) return load(order.background, assets.section(order.background));
    prepare();
}

void LevelDownload::prepare() {
    auto& resources = ResourceManager::getInstance();
    auto& levels = LevelController::getInstance();
    const auto level = levels.setDetailsToLevel(order.id, resources.retrieve(nameOf(order.file)));
    // A record without goals counts as broken.
    if (!level || level->vGoals.empty()) {
        resources.clean(nameOf(order.file));  // the next try asks again, and a map level of that name reads its own file
        return fail();
    }
    level->number = order.number;
    levels.currentLevelID = order.id;
    DictionaryWait::then({this, [this] { finish(true); }});
}

void LevelDownload::finish(bool isReady) {
    // Keeps this object alive until onDone has been called, even if end() lets go of the last
    // other reference.
    const auto self = refTo(this);
    end();
    onDone(isReady);
}
