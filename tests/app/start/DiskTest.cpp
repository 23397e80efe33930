/*
 * Checks that a game which cannot write to its disk still runs, and that it catches up on saving
 * when there is room again. FullDisk sets the limit of the process for file sizes to zero for as
 * long as it lives, and limit() can lift it earlier. The last test is about the size of pictures.
 */
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>

#include "base/player/UserDataController.h"
#include "game/word/MobileWordsController.h"
#include "harness/TestServer.h"
#include "meta/quest/QuestController.h"
#include "runtime/display/Png.h"
#include "tests/support/Guest.h"
#include "tests/support/Process.h"

namespace {

// No file of this process can grow while it lives.
struct FullDisk {
    FullDisk() {
        // Writing past the limit raises this signal, which ends the process by default. When it is
        // ignored, the write just fails and the game has to cope with the error.
        std::signal(SIGXFSZ, SIG_IGN);
        limit(0);
    }
    ~FullDisk() { limit(RLIM_INFINITY); }

    static void limit(rlim_t bytes) {
        // Only the soft limit changes. A process without privileges could not raise a lowered hard
        // limit again, and the disk would stay full.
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
    const Guest guest(14);
    TestServer server;
    server.connect();
    const auto& quests = QuestController::getInstance();
    int gold = 1000, letters = 0;
    // Two ways to the end: the first round leaves the game two seconds to save by itself before
    // the plug is pulled, the second has only the regular exit for it.
    for (const bool endsAtOnce : {false, true}) {
        guest.play([&] {
            ASSERT_TRUE(wait([&] { return quests.hasData; }));
            // Begins after the quests have loaded, so that only the saving is hindered.
            const FullDisk full;
            UserDataController::getInstance().changeCoinsAmount(30);
            QuestController::getInstance().stageActiveQuest("chars", 4);
            QuestController::getInstance().commitActiveQuests();
            Steps::advance(10.5);
            FullDisk::limit(RLIM_INFINITY);
            if (endsAtOnce) return Device::exit();
            Steps::advance(2);
            pullThePlug();
        });
        // The rounds share one guest, so the totals grow: 1030 coins and 4 letters, then 1060 and
        // 8.
        gold += 30;
        letters += 4;
        guest.play([&] {
            ASSERT_TRUE(wait([&] { return quests.hasData; }));
            EXPECT_EQ(UserDataController::getInstance().model.coins, gold);
            EXPECT_EQ(quests.model->getQuest(0)->progress.quantity, letters);
        });
    }
}

TEST(Pictures, FromOutsideHaveALargestSize) {
    const StorageFolder folder;
    // A width of 4096 is still read, while one pixel more gives no picture at all.
    for (const int width : {4096, 4097}) {
        Png::write(folder.path / "wide.png", Bitmap(width, 1));
        EXPECT_EQ(Png::readFile(folder.path / "wide.png").has_value(), width == 4096);
    }
}
