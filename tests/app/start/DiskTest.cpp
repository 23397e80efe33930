#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>

#include "base/player/UserDataController.h"
#include "game/word/MobileWordsController.h"
#include "runtime/display/Png.h"
#include "tests/support/Guest.h"
#include "tests/support/Process.h"

namespace {

// No file of this process can grow while it lives.
struct FullDisk {
    FullDisk() {
        std::signal(SIGXFSZ, SIG_IGN);
        limit(0);
    }
    ~FullDisk() { limit(RLIM_INFINITY); }

    static void limit(rlim_t bytes) {
        const rlimit most{bytes, RLIM_INFINITY};
        setrlimit(RLIMIT_FSIZE, &most);
    }
};

}

TEST(FullDisk, LetsTheGameStartAndTakeWords) {
    Device::network = false;
    const StorageFolder folder;
    const FullDisk full;
    act(folder, [] {
        ASSERT_TRUE(reach(Screen::GAME));
        EXPECT_TRUE(MobileWordsController::getInstance().checkWord("HOUSE"));
    });
}

TEST(FullDisk, CostsNothingOnceThereIsRoomAgain) {
    const Guest guest(3);
    int gold = 1000;
    for (const bool endsAtOnce : {false, true}) {
        {
            const FullDisk full;
            guest.play([&] {
                UserDataController::getInstance().changeCoinsAmount(30);
                Steps::advance(10.5);
                FullDisk::limit(RLIM_INFINITY);
                if (endsAtOnce) return Device::exit();
                Steps::advance(2);
                pullThePlug();
            });
        }
        gold += 30;
        guest.play([&] { EXPECT_EQ(UserDataController::getInstance().model.coins, gold); });
    }
}

TEST(Pictures, FromOutsideHaveALargestSize) {
    const StorageFolder folder;
    for (const int width : {4096, 4097}) {
        Png::write(folder.path / "wide.png", Bitmap(width, 1));
        EXPECT_EQ(Png::readFile(folder.path / "wide.png").has_value(), width == 4096);
    }
}
