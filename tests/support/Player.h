#pragma once
#include <gtest/gtest.h>

#include "base/player/UserDataController.h"
#include "engine/screen/Screen.h"
#include "engine/storage/States.h"
#include "harness/DailyPrize.h"
#include "harness/Finger.h"
#include "runtime/core/Text.h"
#include "runtime/device/Device.h"
#include "runtime/display/Stage.h"
#include "tests/support/Game.h"

// A guest who has got to this level, with one to three stars on each level before, and no daily prize to collect.
class Guest {
public:
    explicit Guest(int level) {
        Device::network = false;
        act(folder, [&] {
            ASSERT_TRUE(reach(Screen::GAME));
            States::setData(States::USER_DATA_MAX_LEVEL, level);
            skipDailyPrizes();
            for (int done = 1; done < level; done++) States::setData(Text::join(States::LEVEL_STARS, done), 1 + done % 3);
            UserDataController::getInstance().changeHeartsAmount(1);  // from the level that new players begin with
        });
    }

    // One start of the game, from the moment when the map is there.
    void play(const std::function<void()>& then) const {
        act(folder, [&] {
            ASSERT_TRUE(reach(Screen::MAP));
            then();
        });
    }

    const StorageFolder folder;
};
