#pragma once
#include "runtime/storage/KeyValueStore.h"

// The one way to what the game remembers between runs: profile, lives, stars, settings, one-time flags. States names the keys of the
// profile; other keys belong to whoever writes them.
class SharedObjectPersist : public Owner {
public:
    static SharedObjectPersist& getInstance();

    // Opens the store, once. When it can't be opened, everything reads as nothing and is forgotten at the end of the run.
    void init(std::string_view name, std::string_view location = "");

    // The stored value itself: whoever changes a list or an object changes the store's.
    Value getData(std::string_view key) const;
    void setData(std::string_view key, Value value, bool autoFlush = true);
    void removeData(std::string_view key);
    // Removes all data whose keys are meant, and returns it by its keys.
    Value takeOut(bool (*isMeant)(std::string_view key));

    // Writes everything before the next picture is shown. A write that fails is tried again until it holds.
    void flushData();
    // Calls back when all that has been flushed is on the disk, at the end of this step at the earliest.
    void whenSaved(const Callback& callback);

private:
    Ref<KeyValueStore> store;
};
