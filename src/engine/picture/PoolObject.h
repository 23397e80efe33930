#pragma once
#include <string>

#include "runtime/display/DisplayObject.h"

// An entry of the pool.
struct PoolObject {
    Ref<DisplayObject> object;  // none once the entry is destroyed
    std::string id;
    bool isAvailable = true;

    Ref<DisplayObject> getObject() {
        isAvailable = false;
        return object;
    }
    void releaseObject() { isAvailable = true; }
    void destroy() { *this = {nullptr, "", false}; }
};
