/*
 * Sets up pictures of the map and of what opens over it. startAt is the common ground: it fills
 * the storage, makes the application, lets time pass and returns the stage's area. The exhibits
 * then add friends, drag the map, open menus or go into a level. Menus are opened by touches on
 * the stage, so they need time between one tap and the next.
 */
#include "app/MainAndroid.h"
#include "base/config/RankingGlobal.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/Screen.h"
#include "engine/storage/SharedObjectIDUtil.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "game/level/flow/LevelController.h"
#include "harness/DailyPrize.h"
#include "meta/map/MapController.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"
#include "standin/SocialNetworkStandIn.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

namespace {

// Starts the game for a guest who has got so far, with one to three stars on each level before and two lives lost.
Rect startAt(const std::string& detail) {
    // An empty text or one without a number gives 0, which becomes level 1.
    const int level = std::max(std::atoi(detail.c_str()), 1);
    // The storage is opened before anything is set in it, and filled before the application is
    // made below.
    SharedObjectPersist::getInstance().init(SharedObjectIDUtil::getID(true));
    States::setData(States::USER_DATA_MAX_LEVEL, level);
    skipDailyPrizes();
    // A fixed pattern, the same on each run: level 1 gets 1 + 7 % 3 = 2 stars and level 10 gets 1
    // + 71 % 3 = 3. The reached level itself gets none.
    for (int number = 1; number < level; number++)
        States::setData(Text::join(States::LEVEL_STARS, number), 1 + (number * 7 + number / 10) % 3);
    // Static, because the exhibits and the photograph need the game after this function has
    // returned.
    static const auto game = make<MainAndroid>();
    Steps::advance(2);
    // At level 1 the game goes into the level without stopping at the map, so the map has to be
    // asked for.
    if (level == 1) EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::MAP));
    UserDataController::getInstance().changeHeartsAmount(-2, false, true);
    Steps::advance(2);
    return Stage::get().area;
}

void tap(const DisplayObject& button) {
    const Rect own = button.contents();
    // Half the size is a point in the button's own coordinates; toGlobal turns it into one of the
    // stage, where touches are given.
    const Point middle = button.toGlobal({own.width / 2, own.height / 2});
    Stage::get().touch(Touch::began, 0, middle);
    Stage::get().touch(Touch::ended, 0, middle);
}

}

static const Exhibit map("map:LEVEL", "the map of a player who has got to this level", startAt);

static const Exhibit hop("hop:LEVEL", "the map after the first win of this level; best with --strip 3.8", [](const std::string& detail) {
    const int won = std::max(std::atoi(detail.c_str()), 1);
    // The player stands one level further than the one won: hop:5 starts at 6 and names 5 as the
    // previous level. The map is reset after that, so that it starts over with both known.
    const Rect area = startAt(std::to_string(won + 1));
    UserDataController::getInstance().setPrevLevel(won);
    MapController::getInstance().reset();
    // A square as wide as the stage, around its middle: 1080 by 1920 gives y = 960 - 540 = 420.
    return Rect{0, area.height / 2 - area.width / 2, area.width, area.width};
});

static const Exhibit friends(
    "friends", "the map with friends on it, and their letters",
    [](const std::string&) {
        const Rect area = startAt("35");
        Value::List records;
        // Four friends with the ids 1 to 4, two of them on the same level. These two carry the
        // player's own picture.
        for (const int level : {33, 34, 34, 35})
            records.push_back(Value::Object{{"facebook_id", int(records.size()) + 1},
                                            {"max_level", level},
                                            {"thumbnailUrl", level == 34 ? UserDataController::getInstance().model.pic : ""}});
        FriendsController::getInstance().setData(records);
        // Needs the friends set just before, as front() must find one.
        FriendsController::getInstance().model->vFriend.front()->markHeartAsSent();
        RankingGlobal::hasFacebookData = true;
        SocialNetwork::client = make<SocialNetworkStandIn>();
        SocialNetwork::client->login(std::string(SocialNetworkController::PERMISSION_FRIENDS), {});
        InboxController::getInstance().model = make<InboxModel>();
        // Twelve entries as their type makes them by default; nothing is filled in.
        InboxController::getInstance().model->vEntries.resize(12);
        Steps::advance(2);
        // Reset last, when the friends, the login and the letters are in place.
        MapController::getInstance().reset();
        return area;
    },
    0.2);

static const Exhibit levelSettings(
    "levelsettings", "the settings in a level",
    [](const std::string&) {
        const Rect area = startAt("35");
        // Loaded before openLevel, which only changes the screen. The seven seconds then let the
        // level get under way before its settings button is tapped.
        LevelController::getInstance().loadLevel("35");
        openLevel();
        Steps::advance(7);
        tap(*UserInterfaceController::getInstance().view->mobileSettingsButton);
        return area;
    },
    0.6);

static const Exhibit top("top", "the end of the map", [](const std::string&) {
    const Rect area = startAt(std::to_string(LevelData::MAX_LEVEL));
    // On a stage 1920 high the finger goes from 384 down to 1728. It is not lifted, so the picture
    // is taken with the map still held.
    Stage::get().touch(Touch::began, 0, {area.width / 2, area.height * 0.2});
    Stage::get().touch(Touch::moved, 0, {area.width / 2, area.height * 0.9});
    return area;
});

static const Exhibit settings(
    "settings:N", "the map with the settings and the list of languages open; with N that entry is chosen",
    [](const std::string& entry) {
        const Rect area = startAt("35");
        const auto& bar = *UserInterfaceController::getInstance().view;
        tap(*bar.mobileSettingsButton);
        // The settings get time to open before the button inside them is tapped, and the list of
        // languages gets its own below.
        Steps::advance(0.6);
        tap(*bar.settingsContainer->language->button);
        Steps::advance(0.1);
        if (entry.empty()) return area;

        const auto& languages = bar.settingsContainer->language->vImageButton;
        const size_t number = std::stoul(entry);
        // Checked before number - 1 becomes an index: 0 is refused as well as a number past the
        // end. A text that is no number already throws in stoul.
        if (number < 1 || number > languages.size())
            throw std::runtime_error("The entries count from 1 to " + std::to_string(languages.size()) + ".");
        tap(*languages[number - 1]);
        return area;
    },
    0.1);
