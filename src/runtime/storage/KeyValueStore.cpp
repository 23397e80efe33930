/*
 * Keeps values in memory and mirrors them in one file with a digest, beside a copy of the file
 * before it. The constructor loads the file or, if it is damaged, that copy. save() only marks the
 * store as waiting; onStepEnd() then writes, repeats refused writes after a pause and runs the
 * whenSaved() callbacks once nothing waits. `written` holds the bytes known to be in the file and
 * decides whether a write is needed.
 */
#include "runtime/storage/KeyValueStore.h"

#include <sodium.h>

#include "runtime/core/Log.h"
#include "runtime/core/Text.h"
#include "runtime/device/Device.h"
#include "runtime/storage/Files.h"
#include "runtime/storage/Secrets.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Amf.h"

using namespace std::literals;

namespace {

// The file is the values in AMF, this mark, and their digest. Files of earlier versions end after the values.
constexpr std::string_view MARK = "\0sum"sv;
constexpr size_t DIGEST_SIZE = crypto_generichash_BYTES_MIN;

constexpr double FIRST_RETRY = 100, NEXT_RETRY = 1000;  // milliseconds

std::string digestOf(std::string_view bytes) {
    std::string digest(DIGEST_SIZE, 0);
    crypto_generichash(reinterpret_cast<uint8_t*>(digest.data()), digest.size(), reinterpret_cast<const uint8_t*>(bytes.data()),
                       bytes.size(), nullptr, 0);
    return digest;
}

std::string pack(const Value& values) {
    const auto amf = Amf::write(values);
    const std::string bytes(amf.begin(), amf.end());
    return Text::join(bytes, MARK, digestOf(bytes));
}

// None when it is damaged.
std::optional<Value> unpack(std::string_view content) {
    // Of 120 bytes, the values are the first 100, the mark the next 4 and the digest the last 16.
    // Without the mark in that place, everything is taken as values.
    const size_t tail = MARK.size() + DIGEST_SIZE;
    if (content.size() >= tail && content.substr(content.size() - tail).starts_with(MARK)) {
        const auto digest = content.substr(content.size() - DIGEST_SIZE);
        content.remove_suffix(tail);
        if (digest != digestOf(content)) return {};
    }
    try {
        const auto values = Amf::read(Value::Bytes(content.begin(), content.end()));
        return values.isObject() ? std::optional(values) : std::nullopt;
    } catch (const std::runtime_error&) {
        return {};
    }
}

std::filesystem::path lastCopyOf(std::filesystem::path file) { return file += ".last"; }

}

KeyValueStore::KeyValueStore(std::filesystem::path path) : file(std::move(path)) {
    const auto content = Files::read(file);
    if (!content) {
        // Going on with an empty store would let the next save replace a file that may be whole.
        if (std::filesystem::exists(file)) throw std::runtime_error("[STORE] can't read " + file.filename().string());
        return;
    }
    if (const auto whole = unpack(*content)) {
        values = *whole;
        written = *content;
        return;
    }
    const auto last = unpack(Files::read(lastCopyOf(file)).value_or(""));
    if (last) values = *last;
    try {
        // The damaged file must move away before the write, which would replace it. `written`
        // stays empty, so the next write() is not skipped and leaves the last copy alone.
        Files::setAside(file);
        if (last) Files::write(file, pack(values));
    } catch (const std::filesystem::filesystem_error&) {
        // A disk that can only be read keeps both as they are.
    }
}

Value KeyValueStore::takeOut(bool (*isMeant)(std::string_view key)) {
    Value::Object taken;
    for (const auto& [key, value] : values.object()) {
        if (isMeant(key)) taken[key] = value;
    }
    // A second loop, because removing from the object while walking through it would upset the
    // first.
    for (const auto& [key, _] : taken) values.remove(key);
    return taken;
}

void KeyValueStore::save() {
    if (!std::exchange(isWaiting, true)) Steps::onSave.add({this, &KeyValueStore::onStepEnd});
}

void KeyValueStore::whenSaved(const Callback& callback) {
    onSaved.push_back(callback);
    Steps::onSave.add({this, &KeyValueStore::onStepEnd});
}

void KeyValueStore::onStepEnd() {
    const bool triesAgain = isRefused && (Steps::now() >= nextTry || Device::exits);
    if (std::exchange(isWaiting, false) || triesAgain) {
        const bool wasRefused = std::exchange(isRefused, !write());
        if (isRefused && !wasRefused) trace("[STORE] ", file.filename().string(), " could not be written");
        // Refused at 5000, the write is tried again from 5100 on and, if refused there, from 6100
        // on. A save() in between tries at the end of its own step.
        nextTry = Steps::now() + (wasRefused ? NEXT_RETRY : FIRST_RETRY);
    }
    // A callback that changes something makes the others wait for the next write.
    for (auto count = onSaved.size(); count > 0 && !isWaiting && !isRefused; count--) {
        const auto callback = onSaved.front();
        onSaved.pop_front();
        callback();
    }
}

bool KeyValueStore::write() {
    std::string content;
    try {
        content = pack(values);
    } catch (const std::runtime_error& error) {
        trace("[STORE] ", error.what());
        return false;
    }
    if (content == written) return true;
    if (!written.empty()) keepLastCopy();
    // Sealed values are of no use without their key.
    if (!Secrets::saveKey() || !Files::write(file, content)) return false;
    written = std::move(content);
    return true;
}

// A second name for the file that is about to be replaced: nothing is copied.
void KeyValueStore::keepLastCopy() const {
    // Files::write() puts a new file under the name, so the old one lives on under this second
    // name. The link can't be made while an older copy has that name, hence the removal.
    std::error_code ignored;
    std::filesystem::remove(lastCopyOf(file), ignored);
    std::filesystem::create_hard_link(file, lastCopyOf(file), ignored);
}
