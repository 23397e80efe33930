#include "tests/support/Game.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "app/MainAndroid.h"
#include "engine/screen/ScreenManager.h"
#include "runtime/device/Device.h"
#include "runtime/display/Stage.h"

void act(const StorageFolder& folder, const std::function<void()>& play) {
    const pid_t game = fork();
    if (game == 0) {
        Files::storage = folder.path;
        Files::package = "build/package";
        Stage::get().area = {0, 0, double(Device::screenWidth), double(Device::screenHeight)};
        const auto app = make<MainAndroid>();
        Steps::onError = [](const std::exception& error) { ADD_FAILURE() << error.what(); };
        play();
        Steps::advance(1.0 / 60);  // what has changed is saved with the next picture
        _exit(testing::Test::HasFailure());
    }
    int status = 0;
    waitpid(game, &status, 0);
    const bool isKilled = WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
    EXPECT_TRUE(isKilled || status == 0) << "the act failed";
}

void pullThePlug() {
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
