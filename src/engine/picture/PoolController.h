#pragma once
#include <unordered_map>
#include <vector>

#include "engine/picture/PoolObject.h"

// Keeps short-lived pictures (tiles, scores, sparkles) by id, so that each is made once and reused. Showing and hiding them is their
// users' work, and so is ending them.
class PoolController {
public:
    static PoolController& getInstance();
    void init() { pool.clear(); }

    // The first free object under `id`, now taken; none when all are in use.
    Ref<DisplayObject> getObjectById(const std::string& id);
    // With `take` it is in use at once, and returned.
    Ref<DisplayObject> addObject(const std::string& id, const Ref<DisplayObject>& object, bool take = false);
    // A free one, or else a new one from `create`; in use at once.
    template <class Create>
    auto take(const std::string& id, Create create) {
        auto object = getObjectById(id);
        if (!object) object = addObject(id, create(), true);
        return std::static_pointer_cast<typename decltype(create())::element_type>(object);
    }
    // Gives `object` back for the next caller.
    void releaseObject(const std::string& id, const DisplayObject& object);

    // The pool forgets the object, or all of an id, or, between screens, all but the first of every id.
    void destroyObject(const std::string& id, const DisplayObject& object);
    void destroyObjects(const std::string& id);
    void clean();

private:
    PoolObject* find(const std::string& id, const DisplayObject& object);

    std::unordered_map<std::string, std::vector<PoolObject>> pool;
};
