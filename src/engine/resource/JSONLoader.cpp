/*
 * Fetches a JSON record over the network and stores it in the ResourceManager. A cover is shown
 * before the first request and stays through all retries; it is taken away before the callback
 * runs. Transport errors lead to a retry, unreadable text does not.
 */
#include "engine/resource/JSONLoader.h"

#include "engine/device/DeviceNetController.h"
#include "engine/event/ConnectionErrorEvent.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/resource/ResourceManager.h"
#include "runtime/core/Log.h"
#include "runtime/net/Http.h"
#include "runtime/value/Json.h"

namespace {

constexpr double PATIENCE = 10'000;  // milliseconds: records are small, and the player waits

void keep(const std::string& name, const std::string& text) {
    try {
        ResourceManager::getInstance().store(name, Json::read(text));
    } catch (const Json::ReadError& error) {
        // Only logged: the callback still runs, and finds no record under the name.
        trace("[JSON] ", name, ": ", error.what());
    }
}

void request(const std::string& address, const std::string& name, const Callback& callback, int retries) {
    const auto onReply = [=](const Http::Reply& reply) {
        if (!reply.error.empty()) {
            trace("[JSON] ", name, ": ", reply.error);
            if (!DeviceNetController::getInstance().hasInternet())
                EventBroadcaster::broadcastEvent(ConnectionErrorEvent(ConnectionErrorEvent::SHOW));
            // Leaves before the cover is removed and the callback is called. With retries at 2
            // there are up to three requests.
            if (retries > 0) return request(address, name, callback, retries - 1);
        } else {
            keep(name, reply.body);
        }
        EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
        callback();
    };
    Http::send({.address = address, .timeout = PATIENCE}, {&ResourceManager::getInstance(), onReply});
}

}

void JSONLoader::load(const std::string& address, const std::string& name, const Callback& callback, int retries) {
    // Here the callback runs before load returns, and no cover is shown.
    if (ResourceManager::getInstance().exists(name)) return callback();
    EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::SHOW_DATA_LOADER));
    request(address, name, callback, retries);
}
