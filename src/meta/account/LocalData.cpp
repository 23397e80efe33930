/*
 * Builds a guest's record from the device's store and hands it to the controllers that keep the
 * player, map, levels, friends and items. The player goes first, because the map's section is
 * worked out from the maxLevel that the user model then has. A static flag lets init() do its work
 * once. The level table and the item list can also be asked for apart from it, to fill in an
 * account's stars or to compare holdings.
 */
#include "meta/account/LocalData.h"

#include "base/config/LevelData.h"
#include "base/config/LevelNumber.h"
#include "base/player/BoosterNames.h"
#include "base/player/HeartUtil.h"
#include "base/player/InventoryController.h"
#include "base/player/PowerNames.h"
#include "base/player/UserDataController.h"
#include "engine/storage/States.h"
#include "game/level/flow/LevelController.h"
#include "game/level/rules/MobileLevelModel.h"
#include "meta/map/MapController.h"
#include "meta/social/friend/FriendsController.h"
#include "runtime/device/Device.h"
#include "runtime/time/Steps.h"

namespace {

Value getGuest() {
    auto daily = States::getData(States::USER_DATA_DAILY);
    // Without a stored state the player starts at day 1 with nothing received, and today becomes
    // the stored date. The new state itself goes only into the returned record, not into the
    // store.
    if (daily.isNull()) {
        daily = Value::Object{{"days", 1}, {"received", "false"}};
        States::setData(States::USER_DATA_DAILY_DATE, Steps::date().milliseconds);
    }
    return Value::Object{{"id", 0},
                         {"facebook_id", 0},
                         {"name", "ANDROID Player"},
                         {"coins", States::getData(States::USER_DATA_COINS)},
                         {"max_level", States::getData(States::USER_DATA_MAX_LEVEL)},
                         {"locale", Device::languages.empty() ? "" : Device::languages.front()},
                         {"used_first_continue", "true"},
                         {"hearts", HeartUtil::getHearts()},
                         {"daily", daily},
                         {"last_action", States::getData(States::USER_DATA_LAST_ACTION)}};
}

}

Value LocalData::inventory() {
    Value::List items;
    const auto add = [&](std::string_view id) {
        const auto quantity = States::getData(Text::join(States::INVENTORY_ITEM_QUANTITY, id));
        // An item that was never stored is left out instead of listed as 0. OfflineLedger relies
        // on that to tell a new item from one that ran out.
        if (!quantity.isNull()) items.push_back(Value::Object{{"itemId", id}, {"quantity", quantity}});
    };
    for (const auto id : PowerNames::LIST) add(id);
    for (const auto id : BoosterNames::LIST) add(id);
    return items;
}

void LocalData::loadLevels(int first) {
    auto& levels = LevelController::getInstance().model;
    for (int number = first; number <= LevelData::MAX_SECTION * LevelNumber::LEVELS_BY_SECTION; number++) {
        const auto id = std::to_string(number);
        auto level = std::dynamic_pointer_cast<MobileLevelModel>(levels.getLevelModelByID(id));
        // A model that is there already is kept and loaded again. Otherwise the lambda both hands
        // the new model to the table and assigns it to `level`, which load() needs below.
        if (!level) levels.alocateLevelModelByID(id, [&] { return level = std::make_shared<MobileLevelModel>(); });
        level->load();
    }
}

void LocalData::init() {
    if (std::exchange(initialized, true)) return;
    auto& user = UserDataController::getInstance();
    user.setData(getGuest());
    MapController::getInstance().setData(Value::Object{{"current_section_id", LevelNumber::getSectionID(user.model.maxLevel)}});

    loadLevels();
    FriendsController::getInstance().setData({});
    InventoryController::getInstance().init(inventory());
}
