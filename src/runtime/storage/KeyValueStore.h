#pragma once
#include <deque>
#include <filesystem>

#include "runtime/core/Callback.h"
#include "runtime/value/Value.h"

// Typed values by key, all in memory and in one small file. Lists and objects are shared: changing one that was read changes it here, too.
class KeyValueStore : public Owner {
public:
    // A damaged file is set aside, and the previous copy is read. Throws when there is a file that can't be read.
    explicit KeyValueStore(std::filesystem::path file);

    const Value& get(std::string_view key) const { return values[key]; }
    void set(std::string_view key, Value value) { values.set(key, std::move(value)); }
    void remove(std::string_view key) { values.remove(key); }
    // Removes the values for whose keys `isMeant` returns true, and returns them by their keys.
    Value takeOut(bool (*isMeant)(std::string_view key));

    // Everything is written once, at the end of this step, however often this is called. If the disk refuses, the write is repeated until
    // it succeeds; the last try is at the end of the game.
    void save();
    // Calls back at the end of the first step after which the file has all that was to be saved.
    void whenSaved(const Callback& callback);

private:
    void onStepEnd();
    bool write();
    void keepLastCopy() const;

    const std::filesystem::path file;
    Value values = Value::Object();
    std::string written;
    std::deque<Callback> onSaved;
    bool isWaiting = false;  // for the end of the step
    bool isRefused = false;  // the last write
    double nextTry = 0;      // after that, in run time
};
