#include <gtest/gtest.h>
#include <zip.h>

#include "config/Settings.h"
#include "map/MobileMapScreen.h"
#include "map/download/ManifestManager.h"
#include "map/section/SectionController.h"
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
            zip_file_add(zip, name.c_str(), zip_source_buffer(zip, content.data(), content.size(), 0), 0);
        }
    }
    zip_close(zip);
    return Files::read(file).value();
}

std::string packageOf(int section) {
    const auto name = Text::join("android/section_", section);
    std::vector<Entry> entries{{"android/", ""}};
    for (const auto* ending : {".xml", ".atf", ".png"}) entries.push_back({name + ending, Files::read("build/package/" + name + ending).value()});
    return packed(entries);
}

// Has a manifest and packages, and counts what it is asked for.
struct SectionServer {
    std::map<std::string, std::string> packages;  // by path
    Value manifest = Value::Object();
    std::vector<std::string> asked;

    ServerRule rule() {
        return [this](const Http::Request& request) {
            const auto start = request.address.find('/', request.address.find("//") + 2) + 1;
            const auto path = request.address.substr(start, request.address.find('?') - start);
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
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.name);
        EXPECT_EQ(DownloadManager::unpack(packed(expected.entries), inside), expected.isSound);
        EXPECT_EQ(Files::read(inside / "android/section_1.xml"), "new");
        EXPECT_FALSE(std::filesystem::exists(outside));
    }
    auto broken = packed({{"android/section_1.xml", std::string(5000, 'x')}});
    broken.resize(broken.size() / 2);
    EXPECT_FALSE(DownloadManager::unpack(broken, inside));
    EXPECT_FALSE(DownloadManager::unpack("<html>Please log in</html>", inside));
}

class SectionDownload : public testing::Test {
protected:
    // A package without the pictures of section 4, where the player is.
    SectionDownload() {
        Files::package = thin.path;
        for (const auto& part : std::filesystem::directory_iterator("build/package")) {
            if (part.path().filename() != "android") std::filesystem::create_symlink(std::filesystem::absolute(part), thin.path / part.path().filename());
        }
        std::filesystem::create_directory(thin.path / "android");
        for (const auto& file : std::filesystem::directory_iterator("build/package/android")) {
            if (!file.path().stem().string().ends_with("_4")) std::filesystem::create_symlink(std::filesystem::absolute(file), thin.path / "android" / file.path().filename());
        }
        Settings::sectionHost = "localhost";
        Http::carrier = make<StandInNetwork>(server.rule());
    }

    static bool hasPicture() { return SectionManager::getInstance().getSectionTexture(4) != nullptr; }
    static DisplayObject* reload() { return SectionController::getInstance().view->dSection.at(4)->reload.get(); }

    const Guest guest{35};
    const StorageFolder thin;
    SectionServer server;
};

TEST_F(SectionDownload, ShowsTheSectionWithoutItsPictureAndTriesAgain) {
    Device::network = true;
    guest.play([&] {
        Steps::advance(10);
        EXPECT_FALSE(hasPicture());
        ASSERT_TRUE(reload());
        EXPECT_TRUE(SectionController::getInstance().view->dSection.at(4)->getButton(35));
    });
}
