#pragma once
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"

// A list that a stand-in keeps in the data folder. A damaged one is set aside and counts as empty.
class ListFile {
public:
    explicit constexpr ListFile(const char* name) : name(name) {}

    Value::List read() const {
        try {
            return Json::read(Files::read(path()).value_or("[]")).list();
        } catch (const Json::ReadError&) {
            Files::setAside(path());
            return {};
        }
    }

    // False when the disk refuses.
    bool write(const Value::List& list) const { return Files::write(path(), Json::write(list)); }

private:
    std::filesystem::path path() const { return Files::storage / name; }

    const char* name;
};
