/*
 * Checks what Settings::read makes of a settings file and the command line. The file in the data
 * folder is read too, and the words of the command line win over it. The results land in static
 * members of Settings, Files and Device, which the tests look at after the call. What can't be
 * understood is thrown as an exception whose text is meant for the player.
 */
#include <gtest/gtest.h>

#include "engine/device/Settings.h"
#include "harness/Folder.h"
#include "runtime/core/Log.h"
#include "runtime/device/Device.h"

namespace {

// Returns what the player is told, or nothing.
std::string read(const StorageFolder& storage, std::vector<const char*> words) {
    // Sends the game to the test's own folder, where settings.txt is looked for, before the words
    // of the case follow.
    words.insert(words.begin(), {"game", "--data", storage.path.c_str()});
    try {
        Settings::read(int(words.size()), words.data());
        return "";
    } catch (const std::exception& error) {
        return error.what();
    }
}

}

TEST(Settings, ComeFromAFileAndTheCommandLineHasTheLastWord) {
    const StorageFolder storage;
    Files::write(storage.path / "settings.txt",
                 "# mine\nsize = 600x800\r\n\n network=off\napi-host = localhost:8080\ngateway-secret = old\n");
    // The size is in both places and the command line wins. The file also has a comment, a blank
    // line, a Windows line end and spaces in odd places, none of which may matter. A word with
    // "://" and no dashes is kept as the link.
    EXPECT_EQ(read(storage, {"--size", "720x1280", "runemeadow://redeem?id=1"}), "");
    EXPECT_EQ(Settings::width, 720);
    EXPECT_EQ(Settings::apiHost, "localhost:8080");
    EXPECT_EQ(Settings::link, "runemeadow://redeem?id=1");
    EXPECT_FALSE(Device::hasNetwork());
    EXPECT_EQ(Files::package.filename(), "package");
}

TEST(Settings, KnowAPlaceForThePlayersThingsWithoutAHomeFolder) {
    unsetenv("HOME");
    unsetenv("XDG_DATA_HOME");
    const char* const words[] = {"game", "--help"};
    // Only keeps the help text out of the test's output. Settings::read returns after it, with the
    // paths already set.
    testing::internal::CaptureStdout();
    Settings::read(2, words);
    testing::internal::GetCapturedStdout();
    EXPECT_TRUE(Files::storage.is_absolute()) << Files::storage;
}

TEST(Settings, ChooseWhichTracesAreShown) {
    const StorageFolder storage;
    // Names are matched whatever their case. "ready" has no name in brackets, so it shows only
    // when all are on. The lines keep the order in which they were traced, not that of the list.
    const std::pair<const char*, const char*> cases[] = {
        {"on", "[MAP] at level 2\n[Market] no billing\nready\n"},
        {"off", ""},
        {"map", "[MAP] at level 2\n"},
        {"MARKET,MAP", "[MAP] at level 2\n[Market] no billing\n"},
    };
    for (const auto& [chosen, shown] : cases) {
        EXPECT_EQ(read(storage, {"--trace", chosen}), "");
        testing::internal::CaptureStderr();
        for (const auto* line : {"[MAP] at level 2", "[Market] no billing", "ready"}) trace(line);
        EXPECT_EQ(testing::internal::GetCapturedStderr(), shown) << chosen;
    }
}

TEST(Settings, RefuseWhatTheyDontUnderstand) {
    const StorageFolder storage;
    const std::pair<std::vector<const char*>, const char*> cases[] = {
        {{"--sise", "3x4"}, "--sise"},
        {{"--size", "3"}, "WIDTHxHEIGHT"},
        {{"--size", "900x600"}, "900x600: the game can't be wider than high"},
        {{"--size", "1e9x1e9"}, "1e9"},
        {{"--network", "maybe"}, "on|off"},
        {{"--dpi"}, "--dpi"},
        {{"fast"}, "fast"},
    };
    for (const auto& [words, named] : cases) {
        const auto told = read(storage, words);
        EXPECT_NE(told.find(named), std::string::npos) << words[0] << ": " << told;
        // The player gets a single line.
        EXPECT_EQ(told.find('\n'), std::string::npos);
    }
    // Written last, because every read() above would have stumbled over it. A name in the file is
    // checked as strictly as one on the command line.
    Files::write(storage.path / "settings.txt", "colour = red\n");
    EXPECT_NE(read(storage, {}).find("colour"), std::string::npos);
}
