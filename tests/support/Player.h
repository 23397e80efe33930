#pragma once
#include <gtest/gtest.h>

#include "data/Screen.h"
#include "data/States.h"
#include "data/UserDataController.h"
#include "runtime/core/Text.h"
#include "runtime/device/Device.h"
#include "runtime/display/Stage.h"
#include "tests/support/Game.h"

// A guest who has got to this level, with one to three stars on each level before.
class Guest {
public:
    explicit Guest(int level) {
        Device::network = false;
        act(folder, [&] {
            ASSERT_TRUE(reach(Screen::GAME));
            States::setData(States::USER_DATA_MAX_LEVEL, level);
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

inline Point middleOf(const DisplayObject& object) {
    const Rect own = object.contents();
    return object.toGlobal({own.x + own.width / 2, own.y + own.height / 2});
}

inline void tap(const DisplayObject& object) {
    Stage::get().touch(Touch::began, 0, middleOf(object));
    Steps::advance(1.0 / 60);
    Stage::get().touch(Touch::ended, 0, middleOf(object));
    Steps::advance(1.0 / 60);
}
