#include <gtest/gtest.h>
#include <zip.h>

#include "config/Settings.h"
#include "map/MobileMapScreen.h"
#include "map/download/ManifestManager.h"
#include "map/section/SectionController.h"
#include "map/section/SectionManager.h"
#include "map/section/SectionsView.h"
#include "runtime/device/Device.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"
#include "tests/support/Player.h"
#include "tests/support/Server.h"

namespace {

struct Entry {
    std::string name, content;
};

std::string packed(const std::vector<Entry>& entries) {
    const StorageFolder folder;
    const auto file = folder.path / "package.zip";
    auto* const zip = zip_open(file.c_str(), ZIP_CREATE, nullptr);
    for (const auto& [name, content] : entries) {
        if (name.ends_with("/")) {
            zip_dir_add(zip, name.c_str(), 0);
        } else {
            // The last 0 leaves the bytes with the caller: libzip reads them when the archive is
            // closed, so entries must stay alive and unchanged until zip_close.
            zip_file_add(zip, name.c_str(), zip_source_buffer(zip, content.data(), content.size(), 0), 0);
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

    ServerRule rule() {
        return [this](const Http::Request& request) {
            // Skips the host: the first slash after the double slash ends it, and the path starts
            // one further. Without a question mark find gives npos, and the oversized length makes
            // substr run to the end.
            const auto start = request.address.find('/', request.address.find("//") + 2) + 1;
            const auto path = request.address.substr(start, request.address.find('?') - start);
            // Logged before the answer is chosen, so requests that end in 404 count too, which is
            // what lets a test count retries.
            asked.push_back(path);
            if (path == "android-manifest.json") return ServerReply::of(Json::write(manifest));
            const auto found = packages.find(path);
            return found == packages.end() ? ServerReply{{"not found", 404}} : ServerReply::of(found->second);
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
        {"nothing", {{"android/", ""}}, false},
    };
    // The order matters: the first case writes "new", and the refused ones after it must leave
    // that file as it is, even where a good entry comes before the bad one in the archive.
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.name);
        EXPECT_EQ(DownloadManager::unpack(packed(expected.entries), inside), expected.isSound);
        EXPECT_EQ(Files::read(inside / "android/section_1.xml"), "new");
        EXPECT_FALSE(std::filesystem::exists(outside));
    }
    // A zip keeps its directory of entries at the end, so the first half of one can't be opened as
    // an archive.
    auto broken = packed({{"android/section_1.xml", std::string(5000, 'x')}});
    broken.resize(broken.size() / 2);
    EXPECT_FALSE(DownloadManager::unpack(broken, inside));
    EXPECT_FALSE(DownloadManager::unpack("<html>Please log in</html>", inside));
}

namespace {

class SectionDownload : public testing::Test {
protected:
    // All that ships but the pictures of section 4, where the player is.
    SectionDownload() {
        std::filesystem::create_directory(thin.path / "android");
        for (const auto* folder : {"", "android"}) {
            for (const auto& file : std::filesystem::directory_iterator(std::filesystem::absolute("build/package") / folder)) {
                const auto name = file.path().filename();
                // stem() drops the ending, so section_4.xml, .atf and .png are left out while a
                // section_40.png would stay. The android folder is skipped in the first round,
                // since a real one already stands there to take single links.
                if (name != "android" && name.stem() != "section_4") std::filesystem::create_symlink(file, thin.path / folder / name);
            }
        }
        Settings::sectionHost = "localhost";
        Http::carrier = make<StandInNetwork>(server.rule());
        server.manifest = Value::Object{{"android/section_4.zip", "v1/section_4.zip"}};
    }

    void play(bool isOnline, const std::function<void()>& then) {
        Device::network = isOnline;
        act(guest.folder, [&] {
            Files::package = thin.path;
            ASSERT_TRUE(reach(Screen::MAP));
            then();
        });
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
        // One first request and RETRIES more, all answered with 404; the tap on reload later adds
        // a single request, not a new round.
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
        // Nothing is tapped again: the waiting download must go on by itself once the network is
        // back, and the window must go.
        Device::network = true;
        Steps::advance(5);
        EXPECT_TRUE(MobileMapScreen::isEnable);
        EXPECT_TRUE(hasPicture());
    });
}

TEST_F(SectionDownload, FetchesNewVersionsOnce) {
    server.packages["v1/section_4.zip"] = server.packages["v2/section_4.zip"] = packageOf(4);
    // Each pair is one play: the version that the manifest names and the package requests expected
    // in that play. The second play with the same version expects 0, since the files are already
    // in the guest's folder.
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
