#include "meta/mode/LevelDownload.h"

#include "base/config/NocacheUtil.h"
#include "base/net/GameRequestController.h"
#include "engine/resource/JSONLoader.h"
#include "engine/resource/ResourceLoader.h"
#include "engine/resource/ResourceManager.h"
#include "engine/window/BackKey.h"
#include "game/level/flow/LevelController.h"
#include "meta/mode/DictionaryWait.h"

void LevelDownload::build() {
    BackKey::bind({this, &LevelDownload::swallowBackKey});
    JSONLoader::load(NocacheUtil::getCacheUrl(order.address), order.resource, {this, &LevelDownload::loadMovies});
}

// One after the other, the background last.
void LevelDownload::loadMovies() {
    auto& resources = ResourceManager::getInstance();
    if (!resources.exists(order.resource)) return fail();
    const auto load = [this](const std::string& name, const std::string& address) {
        ResourceLoader::load(name, NocacheUtil::getCacheUrl(address), {this, &LevelDownload::loadMovies}, {this, &LevelDownload::fail},
                             true);
    };
    const auto assets = GameRequestController::assets();
    for (const auto& movie : order.movies) {
        if (!resources.exists(movie)) return load(movie, assets.movie(movie));
    }
    if (!resources.exists(order.background)) return load(order.background, assets.section(order.background));
    prepare();
}

void LevelDownload::prepare() {
    auto& resources = ResourceManager::getInstance();
    auto& levels = LevelController::getInstance();
    const auto level = levels.setDetailsToLevel(order.id, resources.retrieve(order.resource));
    if (!level || level->vGoals.empty()) {
        resources.clean(order.resource);  // the next try asks again, and a map level of that name reads its own file
        return fail();
    }
    level->number = order.number;
    levels.currentLevelID = order.id;
    DictionaryWait::then({this, [this] { finish(true); }});
}

void LevelDownload::finish(bool isReady) {
    const auto self = refTo(this);
    BackKey::unbind({this, &LevelDownload::swallowBackKey});
    end();
    onDone(isReady);
}
