#include <gtest/gtest.h>
#include <turbojpeg.h>

#include "engine/device/DeviceNetController.h"
#include "engine/device/ErrorController.h"
#include "engine/device/Settings.h"
#include "engine/event/ConnectionErrorEvent.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/resource/ContentLoaderView.h"
#include "engine/resource/JSONLoader.h"
#include "engine/resource/ResourceLoader.h"
#include "engine/resource/ResourceManager.h"
#include "harness/Folder.h"
#include "harness/Server.h"
#include "runtime/device/Device.h"
#include "runtime/display/Jpeg.h"
#include "runtime/display/Png.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"
#include "runtime/vector/Clip.h"

namespace {

std::string photo() {
    std::vector<unsigned char> pixels;
    for (int i = 0; i < 8 * 4; i++) pixels.insert(pixels.end(), {255, 0, 0});
    // Left null, so tjCompress2 allocates the output itself; it has to go back through tjFree,
    // after the copy into result.
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    const auto writer = tjInitCompress();
    tjCompress2(writer, pixels.data(), 8, 0, 4, TJPF_RGB, &bytes, &size, TJSAMP_444, 95, 0);
    const std::string result(reinterpret_cast<char*>(bytes), size);
    tjFree(bytes);
    tjDestroy(writer);
    return result;
}

// A grey photo of 8 x 8 pixels: a first scan, and others that add nothing to it.
std::string photoOf(int scans) {
    using namespace std::string_literals;
    // The s suffix keeps the zero bytes, at which a plain C string would end.
    std::string bytes = "\xFF\xD8\xFF\xDB\0\x43\0"s + std::string(64, 1) + "\xFF\xC2\0\x0B\x08\0\x08\0\x08\x01\x01\x11\0"s;
    for (const char table : {'\0', '\x10'}) bytes += "\xFF\xC4\0\x14"s + table + '\x01' + std::string(16, 0);
    // The counter goes into the bytes as a char, so scans must not exceed 127.
    for (char scan = 0; scan < scans; scan++) bytes += "\xFF\xDA\0\x08\x01\x01\0"s + scan + scan + "\0\x7F"s;
    return bytes + "\xFF\xD9";
}

// Writes down what it hears: who came, who failed, and the "Loading..." sign going up and down.
struct Listener : Owner {
    std::string heard;
    void build() {
        EventBroadcaster::addEventListener(DataLoaderEvent::SHOW_DATA_LOADER, this, &Listener::onShow);
        EventBroadcaster::addEventListener(DataLoaderEvent::DESTROY_DATA_LOADER, this, &Listener::onDestroy);
        EventBroadcaster::addEventListener(ConnectionErrorEvent::SHOW, this, &Listener::onOffline);
    }
    void onShow() { heard += "up "; }
    void onDestroy() { heard += "down "; }
    void onOffline() { heard += "offline "; }
    void onComplete(const std::string& name) { heard += name + " "; }
    void onError(const std::string& name) { heard += "no-" + name + " "; }
    void onEnd() { heard += "end "; }
    // The bar parts what is heard during the call from what comes in the following tenth of a
    // second.
    std::string after(const std::function<void()>& call) {
        heard.clear();
        call();
        heard += "| ";
        Steps::advance(0.1);
        return heard;
    }
};

}

// The label is the name under which the clip is asked for later.
constexpr auto MOVIE = R"(<svg xmlns="http://www.w3.org/2000/svg" xmlns:inkscape="http://www.inkscape.org/namespaces/inkscape">
                          <g inkscape:label="mcArrow"><rect width="10" height="4"/></g></svg>)";

struct Loaders : testing::Test {
    StorageFolder home;
    const Ref<Listener> listener = make<Listener>();
    int asked = 0;

    void SetUp() override {
        // Packaged files are thus looked for in the storage folder too.
        Files::package = Files::storage;
        Http::carrier = make<StandInNetwork>([this](const Http::Request& request) {
            // Counts failed requests as well. An address that matches none of the endings gets a
            // valid list, which is how a picture or movie comes to receive the wrong content.
            asked++;
            const bool isPhoto = request.address.ends_with(".jpg");
            if (request.address.ends_with("chest.svg")) return ServerReply::of(MOVIE);
            if (request.address.ends_with("gone")) return ServerReply{{"404", 404}};
            return ServerReply::of(isPhoto ? photo() : request.address.ends_with("broken") ? "[1," : "[1, 2]");
        });
    }
    std::string load(const std::string& name, const std::string& file) {
        return listener->after([&] {
            ResourceLoader::load(name, "http://here/" + file, {listener, &Listener::onComplete}, {listener, &Listener::onError}, true);
        });
    }
    std::string loadRecord(const std::string& name, const std::string& file, int retries = 0) {
        return listener->after([&] { JSONLoader::load("http://here/" + file, name, {listener, &Listener::onEnd}, retries); });
    }
};

TEST_F(Loaders, TakeTheirPlaceholderAwayHoweverTheyEnd) {
    // A download, the same picture from memory, and a 404: three ways to end.
    for (const std::string file : {"anna.jpg", "anna.jpg", "gone"}) {
        const auto place = make<Container>();
        ResourceLoader::load(file, "http://here/" + file, {}, {}, false, std::make_shared<ContentLoaderView>(make<Container>(), *place));
        Steps::advance(0.1);
        EXPECT_TRUE(place->children().empty()) << file;
    }
}

TEST_F(Loaders, BringPicturesOnce) {
    EXPECT_EQ(load("anna", "anna.jpg"), "up | down anna ");
    const auto picture = ResourceManager::getInstance().getPicture("anna");
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->width, 8);
    // Pixels are ARGB: opaque, with red of at least 0xF0, which leaves room for JPEG loss.
    EXPECT_GT(picture->at(3, 2), 0xFFF00000) << "red";
    EXPECT_EQ(load("anna", "anna.jpg"), "anna | ");
    EXPECT_EQ(asked, 1);
    // A 404 and a reply that is no picture; neither may keep the name, so the third attempt goes
    // to the network again.
    for (const char* file : {"gone", "no-picture"}) EXPECT_EQ(load("bert", file), "up | down no-bert ");
    EXPECT_FALSE(ResourceManager::getInstance().exists("bert"));
    EXPECT_EQ(load("bert", "bert.jpg"), "up | down bert ") << "a hotel's login page had come in its place";
}

TEST(Photos, AreRefusedWhenTheyWouldTakeForEver) {
    // Both describe 8 x 8 pixels; only the number of scans differs, and the limit lies between 12
    // and 64.
    EXPECT_TRUE(Jpeg::read(photoOf(12)));
    EXPECT_FALSE(Jpeg::read(photoOf(64)));
}

TEST_F(Loaders, KeepNoMoreOfAPortraitThanIsSeen) {
    // Four times the kept size in both directions: 2048 x 1024 becomes 512 x 256. The last pixel
    // is checked to see that the smaller picture is filled to its corner.
    const Bitmap large(2048, 1024, 0xFF0000FF);
    Png::write(home.path / "large.png", large);
    Jpeg::write(home.path / "large.jpg", large, 95);
    Http::carrier = make<StandInNetwork>([this](const Http::Request& request) {
        return ServerReply::of(*Files::read(home.path / std::filesystem::path(request.address).filename()));
    });
    for (const char* file : {"large.png", "large.jpg"}) {
        load(file, file);
        const auto picture = ResourceManager::getInstance().getPicture(file);
        ASSERT_TRUE(picture) << file;
        EXPECT_EQ(std::pair(picture->width, picture->height), std::pair(512, 256)) << file;
        EXPECT_GE(picture->at(511, 255), 0xFF0000F0) << file;
    }
}

TEST_F(Loaders, BringMoviesFromThePackageOrElseFromTheirAddress) {
    auto& resources = ResourceManager::getInstance();
    EXPECT_FALSE(resources.getDisplayObjectFromResource("christmasGifts", "mcArrow"));
    Files::write(Files::package / "art/movies/gifts.svg", MOVIE);
    // The folder and the query are dropped: swf/gifts.svg?nocache=7 is found as
    // art/movies/gifts.svg, without a request.
    EXPECT_EQ(load("christmasGifts", "swf/gifts.svg?nocache=7"), "up | down christmasGifts ");
    EXPECT_EQ(load("tutorial", "swf/tutorial.svg"), "up | down tutorial ") << "the application's own clips";
    EXPECT_EQ(asked, 0);
    EXPECT_EQ(load("chest", "swf/chest.svg"), "up | down chest ");
    // Not packaged, so it is asked for, and gets the JSON list.
    EXPECT_EQ(load("versus", "swf/versus.svg"), "up | down no-versus ") << "the reply is no drawing";
    for (const auto* const movie : {"christmasGifts", "chest"}) {
        const auto clip = resources.getDisplayObjectFromResource(movie, "mcArrow");
        ASSERT_TRUE(clip) << movie;
        EXPECT_EQ(clip->width(), 10);
    }
}

TEST_F(Loaders, EndOnceWhateverComesOfARecord) {
    EXPECT_EQ(loadRecord("a", "a"), "up | down end ");
    EXPECT_EQ(ResourceManager::getInstance().retrieve("a").size(), 2u);
    EXPECT_EQ(loadRecord("a", "a"), "end | ");
    EXPECT_EQ(loadRecord("b", "broken"), "up | down end ");
    EXPECT_EQ(loadRecord("b", "gone", 1), "up | down end ");
    // One for a, none for its repetition, one for broken, and two for gone with its single retry.
    EXPECT_EQ(asked, 4);
    Device::network = false;
    // Without a network the sign still goes down and the end is still told, after the offline
    // notice.
    EXPECT_EQ(loadRecord("b", "gone"), "up | offline down end ");
    EXPECT_FALSE(ResourceManager::getInstance().exists("b"));
}

TEST_F(Loaders, UncaughtErrorsAreReportedAndTheGameGoesOn) {
    std::vector<Http::Request> reports;
    Http::carrier = make<StandInNetwork>([&](const Http::Request& request) {
        reports.push_back(request);
        return ServerReply::of("{}");
    });
    Settings::errorReportToken = "token";
    auto& errors = ErrorController::getInstance();
    errors.init("development");
    // A call delayed by 0 runs inside the next advance(), so the error is thrown there; in
    // development it comes through to the caller.
    delayedCall(0, {listener, [&] { errors.forceError(); }});
    EXPECT_THROW(Steps::advance(0.01), std::runtime_error);

    errors.init("android");
    // Seven errors, five reports: there is an upper bound, and the call queued behind them still
    // runs.
    for (int i = 0; i < 7; i++) delayedCall(0, {listener, [&] { errors.forceError(); }});
    delayedCall(0, {listener, &Listener::onEnd});
    Steps::advance(0.1);
    EXPECT_EQ(listener->heard, "end ");
    ASSERT_EQ(reports.size(), 5u);
    const auto report = Json::read({reinterpret_cast<const char*>(reports[0].body.data()), reports[0].body.size()})["data"];
    EXPECT_EQ(report["environment"].toText(), "android");
    EXPECT_NE(report["body"]["message"]["body"].toText(), "");
}
