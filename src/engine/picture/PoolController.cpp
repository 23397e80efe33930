/*
 * Lends out display objects from a list for each id. An entry is taken, given back by the object's
 * address, and taken again; objects that the pool doesn't know are ignored.
 */
#include "engine/picture/PoolController.h"

PoolController& PoolController::getInstance() {
    // Never deleted, so the pooled pictures aren't torn down among the other statics when the
    // program exits.
    static auto* const one = new PoolController;
    return *one;
}

Ref<DisplayObject> PoolController::getObjectById(const std::string& id) {
    for (auto& entry : pool[id]) {
        // Destroyed entries stay in the list, but are marked as not available and so are passed
        // over.
        if (entry.isAvailable) return entry.getObject();
    }
    return nullptr;
}

Ref<DisplayObject> PoolController::addObject(const std::string& id, const Ref<DisplayObject>& object, bool take) {
    auto& entry = pool[id].emplace_back(PoolObject{object, id});
    return take ? entry.getObject() : nullptr;
}

void PoolController::releaseObject(const std::string& id, const DisplayObject& object) {
    if (auto* entry = find(id, object)) entry->releaseObject();
}

void PoolController::destroyObject(const std::string& id, const DisplayObject& object) {
    if (auto* entry = find(id, object)) entry->destroy();
}

void PoolController::destroyObjects(const std::string& id) { pool.erase(id); }

void PoolController::clean() {
    for (auto& [id, entries] : pool) {
        // Entries go even while their objects are in use; releasing such an object later finds no
        // entry and does nothing.
        if (entries.size() > 1) entries.resize(1);
    }
}

PoolObject* PoolController::find(const std::string& id, const DisplayObject& object) {
    for (auto& entry : pool[id]) {
        if (entry.object.get() == &object) return &entry;
    }
    return nullptr;
}
