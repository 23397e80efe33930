/*
 * Loads keyed values from one file into memory and writes them back at the end of a step. save()
 * marks the store as waiting, and onStepEnd() writes it, reports a refusal and runs the
 * whenSaved() callbacks if the write succeeded. A refused write is not repeated by itself: the
 * callbacks wait until the write after a later save() succeeds.
 */
#include "runtime/storage/Store.h"

#include "runtime/core/Log.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Amf.h"

Store::Store(std::filesystem::path path) : file(std::move(path)) {
    const auto content = Files::read(file);
    if (!content) {
        if (std::filesystem::exists(file)) throw std::runtime_error("[STORE] can't read " + file.filename().string());
        return;
    }
    written.assign(content->begin(), content->end());
    try {
        const auto read = Amf::read(written);
        // Readable content that is no object goes the same way as a damaged file.
        if (!read.isObject()) throw std::runtime_error("no object");
        values = read;
    } catch (const std::runtime_error&) {
        Files::setAside(file);
        written.clear();
    }
}

void Store::save(Callback refused) {
    if (refused) onRefused = std::move(refused);
    if (!std::exchange(isWaiting, true)) Steps::onSave.add({this, &Store::onStepEnd});
}

void Store::whenSaved(const Callback& callback) {
    onSaved.push_back(callback);
    Steps::onSave.add({this, &Store::onStepEnd});
}

void Store::onStepEnd() {
    if (std::exchange(isWaiting, false)) {
        // Taken out before it is called, so that a save() inside it can leave a new one.
        const auto refused = std::exchange(onRefused, {});
        isRefused = !write();
        if (isRefused) refused();
    }
    // A callback that changes something makes the others wait for the next write.
    for (auto count = onSaved.size(); count > 0 && !isWaiting && !isRefused; count--) {
        const auto callback = onSaved.front();
        onSaved.pop_front();
        callback();
    }
}

bool Store::write() {
    auto bytes = Amf::write(values);
    if (bytes == written) return true;
    if (!Files::write(file, {reinterpret_cast<const char*>(bytes.data()), bytes.size()})) {
        trace("[STORE] ", file.filename().string(), " could not be written");
        return false;
    }
    written = std::move(bytes);
    return true;
}
