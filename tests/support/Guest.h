#pragma once
#include <gtest/gtest.h>

#include "base/player/UserDataController.h"
#include "engine/screen/Screen.h"
#include "engine/storage/SharedObjectIDUtil.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "harness/DailyPrize.h"
#include "harness/Finger.h"
#include "runtime/core/Text.h"
#include "runtime/device/Device.h"
#include "runtime/display/Stage.h"
#include "tests/support/Game.h"
#include "tests/support/Process.h"

// A guest who has got to this level, with one to three stars on each level before, and no daily prize to collect.
class Guest {
public:
    explicit Guest(int level) {
        Device::network = false;
        inProcess([&] {
            SharedObjectPersist::getInstance().init(SharedObjectIDUtil::getID(true));
            States::setData(States::USER_DATA_MAX_LEVEL, level);
            skipDailyPrizes();
            for (int done = 1; done < level; done++) States::setData(Text::join(States::LEVEL_STARS, done), 1 + done % 3);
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
