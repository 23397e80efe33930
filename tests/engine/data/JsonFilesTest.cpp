/*
 * Checks that a value stays under its key until clean(), that storage goes before the package, and
 * that a damaged stored file gives way to the packaged one.
 */
#include <gtest/gtest.h>

#include "engine/resource/JSONManager.h"
#include "engine/resource/ResourceManager.h"
#include "harness/Folder.h"
#include "runtime/value/Json.h"

TEST(JsonFiles, AreReadOnceAndTheStoredOneGoesFirst) {
    StorageFolder home;
    Files::package = Files::storage / "package";
    // The path stays the same, so a new key forces a new reading; -1 stands for no number.
    const auto load = [](const std::string& key) { return JSONManager::load("json/a.json", key).toInt(-1); };

    EXPECT_EQ(load("a"), -1);
    Files::write(Files::package / "json/a.json", "1");
    EXPECT_EQ(load("a"), 1) << "a missing file is looked for again";
    Files::write(Files::storage / "json/a.json", "2");
    EXPECT_EQ(load("a"), 1);
    EXPECT_EQ(load("b"), 2);
    Files::write(Files::storage / "json/a.json", "[1, oops]");
    EXPECT_EQ(load("c"), 1) << "a damaged file doesn't keep the game from starting";
    Files::write(Files::package / "json/a.json", "[2, oops]");
    EXPECT_THROW(load("d"), Json::ReadError);
    // A failed reading leaves nothing behind under its key.
    EXPECT_FALSE(ResourceManager::getInstance().exists("d"));
    ResourceManager::getInstance().clean("a");
    EXPECT_THROW(load("a"), Json::ReadError);
}
