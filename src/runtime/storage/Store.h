#pragma once
#include <filesystem>

#include "runtime/core/Callback.h"
#include "runtime/value/Value.h"

// Typed values by key, all in memory and in one small file. Lists and objects are shared: whoever changes one that he read has changed it
// here, too.
class Store : public Owner {
public:
    // A damaged file is set aside, and the store begins empty. Throws when there is a file that can't be read.
    explicit Store(std::filesystem::path file);

    const Value& get(std::string_view key) const { return values[key]; }
    void set(std::string_view key, Value value) { values.set(key, std::move(value)); }
    void remove(std::string_view key) { values.remove(key); }

    // Everything is written once, at the end of this step, however often this is asked for. `refused` hears when the disk is full.
    void save(Callback refused = {});

private:
    void write();

    const std::filesystem::path file;
    Value values = Value::Object();
    Value::Bytes written;
    Callback onRefused;
    bool isWaiting = false;
};
