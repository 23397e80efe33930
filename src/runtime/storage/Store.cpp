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
        if (!read.isObject()) throw std::runtime_error("no object");
        values = read;
    } catch (const std::runtime_error&) {
        Files::setAside(file);
        written.clear();
    }
}

void Store::save(Callback refused) {
    if (refused) onRefused = std::move(refused);
    if (std::exchange(isWaiting, true)) return;
    Steps::onSave.add({this, &Store::write});
}

void Store::write() {
    if (!std::exchange(isWaiting, false)) return;
    const auto refused = std::exchange(onRefused, {});
    auto bytes = Amf::write(values);
    if (bytes == written) return;
    if (Files::write(file, {reinterpret_cast<const char*>(bytes.data()), bytes.size()})) {
        written = std::move(bytes);
    } else {
        trace("[STORE] ", file.filename().string(), " could not be written");
        refused();
    }
}
