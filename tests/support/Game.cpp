/*
 * Starts the game in a process of its own and lets a test drive it. Storage folder, package path
 * and stage size are set before the app is made, and `play` then moves the game on by advancing
 * time.
 */
#include "tests/support/Game.h"

#include "app/MainAndroid.h"
#include "engine/screen/ScreenManager.h"
#include "runtime/device/Device.h"
#include "runtime/display/Stage.h"
#include "tests/support/Process.h"

void act(const StorageFolder& folder, const std::function<void()>& play) {
    inProcess([&] {
        Files::storage = folder.path;
        Files::package = "build/package";
        Stage::get().area = {0, 0, double(Device::screenWidth), double(Device::screenHeight)};
        const auto app = make<MainAndroid>();
        Steps::onError = [](const std::exception& error) { ADD_FAILURE() << error.what(); };
        play();
    });
}

void useSmallScreen() {
    Device::screenWidth = 360;
    Device::screenHeight = 640;
}

void pullThePlug() {
    // inProcess() takes a SIGKILL for a good end, so earlier failures would be lost without this
    // exit code.
    if (testing::Test::HasFailure()) _exit(1);
    kill(getpid(), SIGKILL);
}

bool reach(std::string_view screen, double seconds) {
    const auto isThere = [&] {
        return ScreenManager::getInstance().getCurrentScreenId() == screen && Stage::get().classic->children().empty();
    };
    for (; seconds > 0 && !isThere(); seconds -= 0.1) Steps::advance(0.1);
    return isThere();
}
