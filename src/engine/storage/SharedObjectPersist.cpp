/*
 * Hands reads and writes of saved values to one key-value store, which init opens. The access
 * token alone is sealed on its way in and opened on its way out. While no store is open, reads
 * give an empty value and writes are dropped.
 */
#include "engine/storage/SharedObjectPersist.h"

#include "engine/storage/States.h"
#include "runtime/core/Log.h"
#include "runtime/storage/Files.h"
#include "runtime/storage/Secrets.h"
#include "runtime/time/Calls.h"

SharedObjectPersist& SharedObjectPersist::getInstance() { return single<SharedObjectPersist>(); }

void SharedObjectPersist::init(std::string_view name, std::string_view location) {
    // Once a store is open, later calls are ignored, whatever name they give. After a failed
    // opening the next call tries again.
    if (store) return;
    try {
        store = make<KeyValueStore>(Files::storage / location / name);
    } catch (const std::runtime_error& error) {
        trace(error.what());
    }
}

Value SharedObjectPersist::getData(std::string_view key) const {
    if (!store) return {};
    const auto& value = store->get(key);
    if (key != States::USER_DATA_ACCESS_TOKEN) return value;
    const auto token = Secrets::open(value.toText());
    // A text that Secrets can't open reads as no token at all.
    return token ? Value(*token) : Value();
}

void SharedObjectPersist::setData(std::string_view key, Value value, bool autoFlush) {
    if (!store) return;
    if (key == States::USER_DATA_ACCESS_TOKEN && !value.isNull()) value = Secrets::seal(value.toText());
    store->set(key, std::move(value));
    if (autoFlush) flushData();
}

void SharedObjectPersist::removeData(std::string_view key) {
    if (!store) return;
    store->remove(key);
    flushData();
}

Value SharedObjectPersist::takeOut(bool (*isMeant)(std::string_view key)) {
    flushData();
    return store ? store->takeOut(isMeant) : Value();
}

void SharedObjectPersist::whenSaved(const Callback& callback) {
    if (store) return store->whenSaved(callback);
    // Without a store there is nothing to wait for, but the callback still comes later, not inside
    // this call.
    timeout(0, callback);
}

void SharedObjectPersist::flushData() {
    if (store) store->save();
}
