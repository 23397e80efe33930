/*
 * Checks that Files replaces and copies files as a whole, gives them the right permissions and
 * names what stands in its way. Which permissions a file gets depends on whether it lies below
 * Files::storage, so the tests move that path around. Files::check() runs in a process of its own
 * that gives up root, and its message comes back through a pipe.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>

#include "harness/Folder.h"
#include "tests/support/Process.h"

namespace {

mode_t rightsOf(const std::filesystem::path& file) {
    struct stat about = {};
    stat(file.c_str(), &about);
    // Masks off the file type and leaves the nine permission bits, such as 0600.
    return about.st_mode & 0777;
}

// What a player who isn't root is told, or nothing.
std::string check() {
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("no pipe");
    inProcess([&] {
        constexpr uid_t ANYBODY = 65534;
        // Root may read and write whatever the permission bits say, so the obstacles would go
        // unnoticed. Giving up root can't be taken back, which is why it happens in the other
        // process.
        if (getuid() == 0 && setuid(ANYBODY) != 0) throw std::runtime_error("root can't be anybody else");
        try {
            Files::check();
        } catch (const std::runtime_error& error) {
            const std::string_view told = error.what();
            EXPECT_EQ(write(ends[1], told.data(), told.size()), ssize_t(told.size()));
        }
    });
    // As long as this process holds a writing end, a read from an empty pipe would wait forever.
    // With it closed, the read returns 0 when nothing was told.
    close(ends[1]);
    std::string told(1000, 0);
    told.resize(size_t(read(ends[0], told.data(), told.size())));
    close(ends[0]);
    return told;
}

}

TEST(Files, AreReplacedWholeAndKeptPrivate) {
    const StorageFolder storage;
    const auto folder = storage.path;
    const auto file = folder / "below" / "a";
    // The length is given because the text would otherwise end at its zero byte.
    const std::string content("x\0y", 3);

    EXPECT_EQ(Files::read(file), std::nullopt);
    // The longer text goes first, so that a leftover of it would show after the second write. The
    // folder "below" doesn't exist yet and has to be made by the write.
    ASSERT_TRUE(Files::write(file, "a much longer first text"));
    ASSERT_TRUE(Files::write(file, content));
    EXPECT_EQ(Files::read(file), content);
    EXPECT_EQ(rightsOf(file), 0600u);
    Files::storage = folder / "";
    ASSERT_TRUE(Files::write(folder / "b", "x"));
    EXPECT_EQ(rightsOf(folder / "b"), 0600u) << "also when the player has typed a slash";

    EXPECT_EQ(Files::read(folder), std::nullopt) << "a folder is no file";
    EXPECT_FALSE(Files::write(folder / "below", "x")) << "nor can a file take its place";
    ASSERT_EQ(mkfifo((folder / "device").c_str(), 0600), 0);
    EXPECT_FALSE(Files::write(folder / "device", "x")) << "nor that of a device";
    EXPECT_EQ(Files::read(file), content);

    // The file now lies outside the storage folder, so the same path counts as part of the game
    // and no longer as private.
    Files::storage = folder / "player";
    ASSERT_TRUE(Files::write(file, "of the game"));
    // Holds if the owner may read the file; apart from that and not being 0600, the mode is left
    // open.
    EXPECT_EQ(rightsOf(file), rightsOf(file) | 0400u);
    EXPECT_NE(rightsOf(file), 0600u) << "what ships is for all";
}

TEST(Files, ThatStandInTheWayAreNamed) {
    const StorageFolder folder;
    Files::package = folder.path / "game";
    Files::storage = folder.path / "player";
    const auto progress = Files::storage / "progress", table = Files::storage / "table.db", picture = Files::package / "picture";
    for (const auto& file : {progress, table, picture}) Files::write(file, "x");
    const auto makeOpen = [&] {
        // The iterator enters a folder only after the loop has seen it, so a folder without any
        // rights is opened up in time. It doesn't yield the top folder, which follows separately.
        for (const auto& place : std::filesystem::recursive_directory_iterator(folder.path)) {
            std::filesystem::permissions(place, std::filesystem::perms::all);
        }
        std::filesystem::permissions(folder.path, std::filesystem::perms::all);
    };
    makeOpen();
    EXPECT_EQ(check(), "");

    // Each row takes away something that is needed: the player's files and folder must be
    // writable, while for the game's own it is enough to take away reading.
    const std::pair<std::filesystem::path, unsigned> obstacles[] = {
        {progress, 0}, {table, 0444}, {Files::storage, 0555}, {picture, 0}, {Files::package, 0},
    };
    for (const auto& [place, rights] : obstacles) {
        std::filesystem::permissions(place, std::filesystem::perms(rights));
        EXPECT_NE(check().find(place.string() + ": Permission denied"), std::string::npos) << place << ": " << check();
        makeOpen();
    }
    // No folder can be made in /proc, not even by root.
    Files::storage = "/proc/nowhere";
    EXPECT_NE(check().find("/proc/nowhere"), std::string::npos);
}

TEST(Files, AreCopiedWhole) {
    const auto folder = std::filesystem::path(testing::TempDir()) / "copy-test";
    std::filesystem::remove_all(folder);
    // Large, and with a zero byte at the very end, so that a copy that stops early or treats the
    // content as text would differ.
    std::string content(200'000, 'x');
    content.back() = 0;
    ASSERT_TRUE(Files::write(folder / "from", content));
    ASSERT_TRUE(Files::write(folder / "to", "old"));
    EXPECT_FALSE(Files::copy(folder / "none", folder / "to"));
    EXPECT_EQ(Files::read(folder / "to"), "old");
    EXPECT_TRUE(Files::copy(folder / "from", folder / "to"));
    EXPECT_EQ(Files::read(folder / "to"), content);
}
