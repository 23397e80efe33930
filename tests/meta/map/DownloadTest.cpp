#include <gtest/gtest.h>
#include <sys/stat.h>
#include <zip.h>

#include "base/config/Configuration.h"
#include "engine/device/Settings.h"
#include "game/level/flow/LevelController.h"
#include "harness/Server.h"
#include "meta/map/AssetController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/download/ManifestManager.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionManager.h"
#include "meta/map/section/SectionsView.h"
#include "runtime/device/Device.h"
#include "runtime/display/Png.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "tests/support/Guest.h"

namespace {

struct Entry {
    std::string name, content;
    bool isLink = false;
};

std::string packed(const std::vector<Entry>& entries) {
    const StorageFolder folder;
    const auto file = folder.path / "package.zip";
    auto* const zip = zip_open(file.c_str(), ZIP_CREATE, nullptr);
    for (const auto& [name, content, isLink] : entries) {
        if (name.ends_with("/")) {
            zip_dir_add(zip, name.c_str(), 0);
        } else {
            const auto entry = zip_file_add(zip, name.c_str(), zip_source_buffer(zip, content.data(), content.size(), 0), 0);
            // Unix archives keep the file mode in the upper 16 bits of the external attributes,
            // and S_IFLNK there is what turns the entry into a symbolic link, with content as its
            // target.
            if (isLink) zip_file_set_external_attributes(zip, zip_uint64_t(entry), 0, ZIP_OPSYS_UNIX, zip_uint32_t(S_IFLNK) << 16);
        }
    }
    zip_close(zip);
    return Files::read(file).value();
}

std::string packageOf(int section) {
    const auto name = Text::join("android/section_", section);
    std::vector<Entry> entries{{"android/", ""}};
    for (const auto* ending : {".xml", ".atf", ".png"})
        entries.push_back({name + ending, Files::read("build/package/" + name + ending).value()});
    return packed(entries);
}

// Has a manifest and packages, and counts what it is asked for.
struct SectionServer {
    std::map<std::string, std::string> packages;  // by path
    Value manifest = Value::Object();
    std::vector<std::string> asked;
    bool isSilent = false;
    // Delay of a package that is found; the manifest and a 404 come without it.
    double packageSeconds = 0;

    ServerRule rule() {
        return [this](const Http::Request& request) {
            const auto start = request.address.find('/', request.address.find("//") + 2) + 1;
            const auto path = request.address.substr(start, request.address.find('?') - start);
            asked.push_back(path);
            // Comes after the log, so a request that is never answered still counts, and it holds
            // for the manifest as well as the packages.
            if (isSilent) return ServerReply::of("", INFINITY);
            if (path == "android-manifest.json") return ServerReply::of(Json::write(manifest));
            const auto found = packages.find(path);
            return found == packages.end() ? ServerReply{{"not found", 404}} : ServerReply::of(found->second, packageSeconds);
        };
    }
    int count(const std::string& path) const { return int(std::count(asked.begin(), asked.end(), path)); }
};

}

TEST(Download, WritesNothingOutsideItsFolder) {
    const StorageFolder folder;
    const auto outside = folder.path / "outside", inside = folder.path / "inside";
    struct {
        const char* name;
        std::vector<Entry> entries;
        bool isSound;
    } const cases[] = {
        {"a section", {{"android/", ""}, {"android/section_1.xml", "new"}}, true},
        {"up", {{"android/section_1.xml", "bad"}, {"../outside", "bad"}}, false},
        {"up from within", {{"android/section_1.xml", "bad"}, {"android/../../outside", "bad"}}, false},
        {"absolute", {{outside.string(), "bad"}}, false},
        {"the player's data", {{"runemeadow.db", "bad"}}, false},
        {"a link", {{"android/section_1.xml", "../../outside", true}}, false},
        {"nothing", {{"android/", ""}}, false},
        {"no section", {{"android/any", "bad"}}, false},
        {"too much", {{"android/section_1.xml", std::string(20 << 20, 0)}, {"android/section_1.png", std::string(20 << 20, 0)}}, false},
    };
    // The one good case has to run first, for its file is what the refused packages are measured
    // against: after a package with one good and one bad entry it must still hold "new".
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.name);
        // In the last case each file unpacks to 20 << 20, or 20971520 bytes, and both together to
        // 40 MiB, though the zip stays small since equal bytes compress well. A look at the size
        // of the zip alone wouldn't catch it.
        EXPECT_EQ(DownloadManager::unpack(packed(expected.entries), inside), expected.isSound);
        EXPECT_EQ(Files::read(inside / "android/section_1.xml"), "new");
        EXPECT_FALSE(std::filesystem::exists(outside));
    }
    auto broken = packed({{"android/section_1.xml", std::string(5000, 'x')}});
    broken.resize(broken.size() / 2);
    EXPECT_FALSE(DownloadManager::unpack(broken, inside));
    // Stored as it is, the content can be found and changed in place. All lengths still fit, so it
    // takes the checksum to notice the change.
    auto changed = packed({{"android/section_1.xml", "q7"}});  // too short to be compressed
    changed[changed.find("q7")] = 'z';
    EXPECT_FALSE(DownloadManager::unpack(changed, inside));
    EXPECT_FALSE(DownloadManager::unpack("<html>Please log in</html>", inside));
}

namespace {

class SectionDownload : public testing::Test {
protected:
    // All that ships but the pictures of section 4, where the player is.
    SectionDownload() {
        // A real folder, not a link, because files are left out of it and a test writes to it;
        // writing through a link would change build/package.
        std::filesystem::create_directory(thin.path / "android");
        for (const auto* folder : {"", "android"}) {
            // Absolute, since a relative target would be resolved from the folder of the link.
            for (const auto& file : std::filesystem::directory_iterator(std::filesystem::absolute("build/package") / folder)) {
                const auto name = file.path().filename();
                if (name != "android" && name.stem() != "section_4") std::filesystem::create_symlink(file, thin.path / folder / name);
            }
        }
        Settings::sectionHost = "localhost";
        Http::carrier = make<StandInNetwork>(server.rule());
        server.manifest = Value::Object{{"android/section_4.zip", "v1/section_4.zip"}};
    }

    void play(bool isOnline, const std::function<void()>& then) {
        // Set before the game starts; Files::package follows inside act, before the map is opened.
        // A failed ASSERT leaves the lambda alone, so then isn't run but the test goes on after
        // play.
        Device::network = isOnline;
        act(guest.folder, [&] {
            Files::package = thin.path;
            ASSERT_TRUE(reach(Screen::MAP));
            then();
        });
    }

    // Through the windows, as a player gets there.
    static void startLevel() {
        tap(*section().getButton(35)->button);
        // The level's window may take up to 5 seconds to open, and one more second passes before
        // $play is pressed. Tests call this to show that nothing holds the player back.
        ASSERT_TRUE(wait([] { return LevelController::getInstance().detail != nullptr; }, 5));
        Steps::advance(1);
        press("$play");
        EXPECT_TRUE(reach(Screen::GAME));
    }

    static bool hasPicture() { return section().picture != nullptr; }
    static MobileSectionView& section() { return *SectionController::getInstance().view->dSection.at(4); }

    const Guest guest{35};
    const StorageFolder thin;
    SectionServer server;
};

}

TEST_F(SectionDownload, ShowsTheSectionWithoutItsPictureUntilThereIsOne) {
    const auto package = packageOf(4);
    play(true, [&] {
        Steps::advance(10);
        EXPECT_EQ(server.count("v1/section_4.zip"), 1 + ManifestManager::RETRIES);
        EXPECT_FALSE(hasPicture());
        EXPECT_TRUE(section().getButton(35));
        ASSERT_TRUE(section().reload);
        tap(*section().reload);
        Steps::advance(10);
        EXPECT_EQ(server.count("v1/section_4.zip"), 2 + ManifestManager::RETRIES);
        server.packages["v1/section_4.zip"] = package;
        tap(*section().reload);
        Steps::advance(1);
        EXPECT_TRUE(hasPicture());
        EXPECT_FALSE(section().reload);
    });
    // Offline, so the picture can only come from the files that the first play stored.
    play(false, [&] { EXPECT_TRUE(hasPicture()); });
}

TEST_F(SectionDownload, WaitsForTheNetwork) {
    server.packages["v1/section_4.zip"] = packageOf(4);
    play(false, [&] {
        Steps::advance(1);
        ASSERT_TRUE(section().reload);
        tap(*section().reload);
        Steps::advance(5);
        EXPECT_FALSE(MobileMapScreen::isEnable) << "no window tells that there is no network";
        Device::network = true;
        Steps::advance(5);
        EXPECT_TRUE(MobileMapScreen::isEnable);
        EXPECT_TRUE(hasPicture());
    });
}

TEST_F(SectionDownload, FetchesNewVersionsOnce) {
    server.packages["v1/section_4.zip"] = server.packages["v2/section_4.zip"] = packageOf(4);
    // The numbers are for a single play. A new path in the manifest costs one request, and the
    // same path in the next play none.
    for (const auto& [version, times] : {std::pair{"v1", 1}, {"v1", 0}, {"v2", 1}, {"v2", 0}}) {
        SCOPED_TRACE(version);
        play(true, [&] {
            server.manifest = Value::Object{{"android/section_4.zip", Text::join(version, "/section_4.zip")}};
            Steps::advance(10);
            EXPECT_TRUE(hasPicture());
            EXPECT_EQ(server.count(Text::join(version, "/section_4.zip")), times);
        });
    }
}

TEST_F(SectionDownload, ANewerPictureGoesBeforeTheOneThatShips) {
    const auto file = guest.folder.path / "new.png";
    Png::write(file, Bitmap(3, 3));
    std::vector<Entry> entries{{"android/", ""}, {"android/section_5.png", Files::read(file).value()}};
    for (const auto* ending : {".xml", ".atf"})
        entries.push_back(
            {Text::join("android/section_5", ending), Files::read(Text::join("build/package/android/section_5", ending)).value()});
    server.packages["v2/section_5.zip"] = packed(entries);
    Texture::needsPixels = true;
    // In the first play the manifest names the package with the 3 wide picture, and that one wins
    // over the shipped one. In the second it names v3, which the server doesn't have; the stored
    // v2 is then no longer used and the shipped picture, 480 wide, is back.
    for (const auto& [version, width] : {std::pair{"v2", 3}, {"v3", 480}}) {
        SCOPED_TRACE(version);
        server.manifest = Value::Object{{"android/section_5.zip", Text::join(version, "/section_5.zip")}};
        play(true, [&] {
            Steps::advance(10);
            EXPECT_EQ(SectionManager::getInstance().getGameTexture(5)->page->width, width);
        });
    }
    Texture::needsPixels = false;
}

TEST_F(SectionDownload, TellsWhatItKnowsOfAPackage) {
    server.packages["v1/section_4.zip"] = packageOf(4);
    play(true, [&] {
        ASSERT_TRUE(wait(hasPicture));
        EXPECT_TRUE(SectionManager::getInstance().isSectionLoaded(4));
        EXPECT_FALSE(SectionManager::getInstance().isSectionLoaded(40));

        const auto manifest = make<ManifestManager>();
        EXPECT_TRUE(manifest->isSameVersion("android/section_4.zip", "v0/section_4.zip")) << "the server hasn't been asked";
        // Until the manifest has arrived, v0 passes as the same version. Afterwards it is compared
        // with the v1 named there, while section 5, which the manifest doesn't mention, still
        // passes with v0.
        manifest->checkVersion(4);
        Steps::advance(1);
        EXPECT_FALSE(manifest->isSameVersion("android/section_4.zip", "v0/section_4.zip"));
        EXPECT_TRUE(manifest->isSameVersion("android/section_4.zip", "v1/section_4.zip"));
        EXPECT_TRUE(manifest->isSameVersion("android/section_5.zip", "v0/section_5.zip"));
    });
}

TEST_F(SectionDownload, IsNotNeededForABackgroundThatShipsApart) {
    Files::write(thin.path / "img/gameplay/section_4.png", Files::read("build/package/android/section_4.png").value());
    // Offline and without the section's own files, the background has to come from the img folder
    // written above.
    play(false, [] {
        AssetController::getInstance().loadBackground(4);
        EXPECT_TRUE(AssetController::getInstance().manager.getTexture("game_4"));
    });
}

TEST(LevelPictures, TakeThePlaceOfWhateverWaits) {
    const StorageFolder folder;
    Files::package = folder.path;
    Texture::needsPixels = true;
    Png::write(folder.path / "assets/levels/leaf.png", Bitmap(3, 3));
    auto& assets = AssetController::getInstance();
    assets.manager.enqueue(folder.path / "assets/levels/leaf.png", "waiting");
    bool isDone = false;
    assets.loadLevels({make<Owner>(), [&] { isDone = true; }});
    // The texture is there as soon as loadLevels returns, but the callback comes later, when time
    // moves on; the file queued before as "waiting" is dropped, not loaded.
    EXPECT_TRUE(assets.manager.getTexture("leaf"));
    EXPECT_FALSE(assets.manager.getTexture("waiting"));
    EXPECT_FALSE(isDone);
    Steps::advance(0.1);
    EXPECT_TRUE(isDone);
}

TEST_F(SectionDownload, CanHoldThePlayerUntilItIsDone) {
    server.packages["v1/section_4.zip"] = packageOf(4);
    play(true, [&] {
        ASSERT_TRUE(wait(hasPicture));
        server.packageSeconds = 3;
        make<DownloadManager>(Configuration::sections().base(), 0)->add("v1/section_4.zip", {}, true);
        tap(*section().getButton(35)->button);
        // 4 seconds outlast the download's 3, so the tap was lost and not merely put off; the same
        // tap in startLevel then works.
        Steps::advance(4);
        EXPECT_FALSE(LevelController::getInstance().detail);
        startLevel();
    });
}

TEST_F(SectionDownload, WaitsForASlowLineAndFetchesLostFilesAgain) {
    server.packages["v1/section_4.zip"] = packageOf(4);
    server.packageSeconds = 100;
    // 110 leaves room for the 100 seconds that the package takes; a shorter time limit in the
    // download would fail here.
    play(true, [&] { EXPECT_TRUE(wait(hasPicture, 110)); });
    server.packageSeconds = 0;
    std::filesystem::remove(guest.folder.path / "android/section_4.png");
    play(true, [&] {
        SectionManager::getInstance().checkSections(4);
        Steps::advance(5);
        EXPECT_TRUE(SectionManager::getInstance().hasResources(4));
    });
}

TEST_F(SectionDownload, LetsThePlayerGoOnWhileTheServerIsSilent) {
    server.isSilent = true;
    play(true, [&] {
        EXPECT_TRUE(wait([] { return section().reload != nullptr; }, 6));
        startLevel();
    });
}

TEST_F(SectionDownload, AsksForNothingOutsideTheServersFolder) {
    for (const auto* path :
         {"../secret.zip", "/section_4.zip", "v1/../../secret.zip", "v1/%2e%2e/secret.zip", "runemeadow.db", "a?b=.zip"}) {
        SCOPED_TRACE(path);
        server.manifest = Value::Object{{"android/section_4.zip", path}};
        play(true, [&] {
            Steps::advance(3);
            // The log holds the manifest and nothing else, so no such path was requested, not even
            // in a changed form. The last one ends in .zip, but as an address its path would be
            // just "a".
            EXPECT_EQ(server.asked, std::vector<std::string>{"android-manifest.json"});
            EXPECT_TRUE(section().reload);
        });
    }
}

TEST_F(SectionDownload, ReplacesAPictureThatIsBroken) {
    // thin has no links for section 4, so these are new files and build/package stays as it is.
    for (const auto* ending : {".xml", ".atf", ".png"})
        Files::write(thin.path / Text::join("android/section_4", ending), "\xFF\xD8 cut short");
    server.packages["v1/section_4.zip"] = packageOf(4);
    Texture::needsPixels = true;  // or nobody would look into the files
    play(true, [&] {
        ASSERT_TRUE(wait(hasPicture, 2));
        EXPECT_TRUE(dynamic_cast<Image&>(*section().picture->children().back()).texture->page);
    });
    Texture::needsPixels = false;
}

TEST_F(SectionDownload, LaysOutTheLevelsOfASectionWhoseFileIsBroken) {
    const auto file = guest.folder.path / "json/sections/section_04.json";
    // Removes the link alone, not the folder behind it. The new json folder gets levels and
    // language back but no sections, so the file in the guest's folder is the one that counts.
    std::filesystem::remove(thin.path / "json");
    std::filesystem::create_directory(thin.path / "json");
    for (const auto* folder : {"json/levels", "json/language"})
        std::filesystem::create_directory_symlink(std::filesystem::absolute("build/package") / folder, thin.path / folder);
    server.packages["v1/section_4.zip"] = packageOf(4);
    Files::write(file, R"({"id": 4, "levels": [{"id": 31, "po)");
    play(true, [&] {
        Steps::advance(3);
        EXPECT_FALSE(hasPicture()) << "the levels don't lie on its road";
        ASSERT_TRUE(section().reload);
        Files::write(file, Files::read("build/package/json/sections/section_04.json").value());
        slide({540, 600}, {540, 1100});  // from under the daily challenge's button
        Steps::advance(0.5);
        tap(*section().reload);
        EXPECT_TRUE(wait(hasPicture, 2));
    });
    // Now the section's file is missing altogether, from the shipped folder and from the guest's,
    // and a level must still start.
    std::filesystem::remove(file);
    play(true, startLevel);
}
