/*
 * Spreads a profile from the server over the controllers for player, map, levels, items, friends
 * and gifts, and merges it with what the device has. loadUserData() runs the whole chain, in which
 * later steps use what earlier ones have set, while the parts for items, friends and gifts can
 * also be called alone. The views for the bar and the map are refreshed only if they exist, so the
 * data can arrive before the screens do.
 */
#include "meta/account/UserDataLoaderHelper.h"

#include "base/config/LevelData.h"
#include "base/config/LevelNumber.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/player/InventoryController.h"
#include "base/player/UserDataController.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/storage/States.h"
#include "game/booster/BoosterController.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelUtil.h"
#include "game/power/PowersController.h"
#include "meta/account/LocalData.h"
#include "meta/heart/HeartTimer.h"
#include "meta/map/MapController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/SyncFacebookData.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Log.h"
#include "runtime/time/Calls.h"

bool UserDataLoaderHelper::loadUserData(const Value& data) {
    const auto& record = data["user"].at(0);
    if (!record.isObject()) return false;
    auto& player = UserDataController::getInstance();
    LocalData::loadLevels();  // the device keeps an account's stars, too: they are there at a start without the server
    player.setData(record);
    States::setData(States::USER_DATA_ID, player.model.id);
    States::setData(States::USER_DATA_FACEBOOK_ID, player.model.facebookId);
    auto& map = MapController::getInstance();
    // The server's section goes in first, because the check below compares the player's own
    // section with the one the map then has. If the record says level 30 and the player model 45,
    // the player's section replaces the server's only when it is the higher one.
    map.setData(record["map"]);
    // The server has yet to hear how far the player has come on this device. And the first level is in the first section, whatever it says.
    if (const Value section = player.model.userSectionID();
        player.model.maxLevel == 1 ||
        (player.model.maxLevel > record["max_level"].toInt() && section.toInt() > Value(map.model.currentSectionID).toInt()))
        map.setData(Value::Object{{"current_section_id", section}});
    LevelController::getInstance().setUserInitData(data["level"]);
    loadUserDataInventory(data);
    // Friends have to be set before the gifts, which look up names through FriendsController.
    loadUserDataFriend(data);
    loadUserDataGifts();
    if (RankingGlobal::hasFacebookData) {
        const Value::Object progress = {{"data", SyncFacebookData::getMobileToFacebook()}};
        // The callback is empty: nothing here waits for the reply.
        GameRequestController::getInstance().syncObject(progress, {});
    }
    return true;
}

void UserDataLoaderHelper::showProfile() {
    LevelUtil::adjust();
    HeartTimer::getInstance().restart();  // it may still count to the next life of who played before
    if (const auto& bar = UserInterfaceController::getInstance().view) bar->refreshData();
}

void UserDataLoaderHelper::loadMoreLevels(int known) {
    auto& player = UserDataController::getInstance();
    // Without a profile there is nothing to extend; loadUserData() loads the levels itself.
    if (!player.isLoaded) return;
    // Starts at the first level after the section that holds `known`, so levels up to the end of
    // that section aren't loaded again.
    LocalData::loadLevels(LevelNumber::getSectionID(known) * LevelNumber::LEVELS_BY_SECTION + 1);
    // reachedLevel can lie beyond maxLevel when the player had got further than the game had
    // levels for. If it doesn't, the player and the map stay as they are.
    if (player.model.reachedLevel <= player.model.maxLevel) return;
    player.model.setMaxLevel(player.model.reachedLevel);
    // Comes after setMaxLevel(), so that the previous level is the raised one as well.
    player.setPrevLevel(player.model.maxLevel);
    auto& map = MapController::getInstance();
    map.model.currentSectionID = player.model.userSectionID();
    if (MobileMapScreen::isEnable) map.reset();
}

// Who is in a level, or about to begin one, sees at once what is left and what the next one costs.
void UserDataLoaderHelper::loadUserDataInventory(const Value& data) {
    // The new inventory has to be in place before the two refreshes, or they would show the old
    // amounts.
    InventoryController::getInstance().init(data["inventory"]);
    PowersController::getInstance().refreshAmounts();
    BoosterController::getInstance().refreshAmounts();
}

void UserDataLoaderHelper::loadUserDataFriend(const Value& data) {
    FriendsController::getInstance().setData(data["friend"].at(0));
    if (const auto& map = SectionController::getInstance().view) map->refreshAllLevelButtonFriends();
}

void UserDataLoaderHelper::loadUserDataGifts() {
    auto& user = UserDataController::getInstance();
    if (!user.isLoaded) {
        // Tries again after each delay of 0.1 until a profile is loaded. The call belongs to the
        // user controller, as this namespace has no object of its own.
        delayedCall(0.1, {&user, &loadUserDataGifts});
        return;
    }
    user.model.deserializeGiftsReceived(ResourceManager::getInstance().retrieve(Resource::RECEIVED_GIFTS), FriendsController::getName);
    InboxController::getInstance().mountInbox();
    const auto& bar = UserInterfaceController::getInstance().view;
    // Without a bar the inbox is mounted all the same; only the check on the bar is left out.
    if (!bar) return;
    trace("[USERDATALOADERHELPER] checking inbox");
    bar->checkInbox();
}
