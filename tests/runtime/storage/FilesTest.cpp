#include <gtest/gtest.h>
#include <sys/stat.h>

#include "runtime/storage/Files.h"

TEST(Files, AreReplacedWholeAndKeptPrivate) {
    const auto folder = std::filesystem::path(testing::TempDir()) / "files-test";
    std::filesystem::remove_all(folder);
    const auto file = folder / "below" / "a";
    const std::string content("x\0y", 3);

    EXPECT_EQ(Files::read(file), std::nullopt);
    ASSERT_TRUE(Files::write(file, "a much longer first text"));
    ASSERT_TRUE(Files::write(file, content));
    EXPECT_EQ(Files::read(file), content);
    struct stat about;
    ASSERT_EQ(stat(file.c_str(), &about), 0);
    EXPECT_EQ(about.st_mode & 0777, 0600u);

    EXPECT_EQ(Files::read(folder), std::nullopt) << "a folder is no file";
    EXPECT_FALSE(Files::write(folder / "below", "x")) << "nor can a file take its place";
    EXPECT_EQ(Files::read(file), content);
}

TEST(Files, AreCopiedWhole) {
    const auto folder = std::filesystem::path(testing::TempDir()) / "copy-test";
    std::filesystem::remove_all(folder);
    std::string content(200'000, 'x');
    content.back() = 0;
    ASSERT_TRUE(Files::write(folder / "from", content));
    ASSERT_TRUE(Files::write(folder / "to", "old"));
    EXPECT_FALSE(Files::copy(folder / "none", folder / "to"));
    EXPECT_EQ(Files::read(folder / "to"), "old");
    EXPECT_TRUE(Files::copy(folder / "from", folder / "to"));
    EXPECT_EQ(Files::read(folder / "to"), content);
}
