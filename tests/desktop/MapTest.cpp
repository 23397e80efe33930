/*
 * Opens the map as a player at a chosen level and checks what it shows and where its buttons lead:
 * levels, friends' pictures, offers, side modes and the panels at its end. Most cases build the
 * map directly with Desktop::openMap inside a Guest's play; those that need friends from the
 * server seed a TestServer, log in and walk through the app until the map is reached. What the map
 * offers depends on shared state such as the date, test groups and static flags, so a case sets
 * these before opening it. The last case needs no screen and checks the colour rules of the level
 * buttons alone.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "base/config/GlobalLevel.h"
#include "base/config/PackUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/player/UserDataController.h"
#include "desktop/PageLayout.h"
#include "desktop/map/Facebook.h"
#include "desktop/map/LevelButtonColorUtil.h"
#include "desktop/map/LevelButtonView.h"
#include "desktop/map/LevelFriendPicView.h"
#include "desktop/map/MapScreen.h"
#include "desktop/map/MapUserPic.h"
#include "desktop/map/MoreGamesItem.h"
#include "desktop/map/SectionComingSoonView.h"
#include "desktop/map/SectionView.h"
#include "engine/device/Settings.h"
#include "engine/screen/Screen.h"
#include "game/level/flow/LevelController.h"
#include "harness/Desktop.h"
#include "harness/TestGroup.h"
#include "harness/TestServer.h"
#include "meta/mode/versus/VersusController.h"
#include "meta/mode/versus/VersusInboxController.h"
#include "meta/mode/versus/VersusSelectController.h"
#include "meta/mode/word/WordDayController.h"
#include "meta/mode/word/WordDayModel.h"
#include "meta/social/friend/FriendModel.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/sales/SalesController.h"
#include "meta/ui/Popup.h"
#include "runtime/device/Device.h"
#include "runtime/device/Keyboard.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Stage.h"
#include "runtime/display/Touch.h"
#include "runtime/services/SocialNetwork.h"
#include "runtime/time/LocalTime.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "standin/SystemSheet.h"
#include "tests/support/Guest.h"

namespace {

// Down the right edge of the screen by so much of its height, where no button lies.
void pull(double share) {
    // Four units in from the right edge keeps the finger clear of the buttons.
    const double x = Stage::get().area.width - 4, height = Stage::get().area.height;
    // The path is centred on the middle of the screen. A share of 0.7 runs from 15% to 85% of the
    // height, and -0.7 runs the same path upwards.
    slide({x, (0.5 - share / 2) * height}, {x, (0.5 + share / 2) * height});
    Steps::advance(0.2);
}

// Those that open by themselves on the map.
void closeWindows() {
    // The windows come up with a delay, so looking at once would find none.
    Steps::advance(3);
    // One window may follow another. The limit of four keeps a window that will not close from
    // hanging the test.
    for (int i = 0; i < 4 && Popup::isAnyOpen(); i++) {
        press("$close");
        Steps::advance(2);
    }
}

}

TEST(DesktopMap, ALevelAnswersTheMouseAndOpensItsWindow) {
    Guest(35).play([] {
        const auto map = Desktop::openMap().screen;
        // The guest stands at level 35, so 34 is already open and 36 still closed.
        auto &open = *map->getButton(34)->content, &closed = *map->getButton(36)->content;
        // The map opens with the player's own level near the middle of the screen.
        EXPECT_NEAR(middleOf(*map->getButton(35)->content).y, Stage::get().area.height / 2, 60);
        EXPECT_TRUE(map->getButton(35)->content->child("$arrow").visible);
        EXPECT_TRUE(HandCursor::isAt(middleOf(open)));
        EXPECT_FALSE(HandCursor::isAt(middleOf(closed)));
        Desktop::hover(open);
        EXPECT_EQ(open.clip("$shine").currentFrame(), 2);

        const Point from = middleOf(open);
        // The drag begins on an open level, so a press that turns into a movement must not count
        // as a click. The tap on the closed level is checked together with it.
        slide(from, {from.x, from.y + 100});
        tap(closed);
        Steps::advance(1);
        EXPECT_FALSE(LevelController::getInstance().detail) << "neither a drag nor a closed level opens anything";
        tap(open);
        Steps::advance(1);
        EXPECT_TRUE(LevelController::getInstance().detail);
        EXPECT_EQ(LevelController::getInstance().currentLevelID, "34");
        map->destroy();
        Steps::advance(1);
    });
}

TEST(DesktopMap, GrowsAtBothEndsAndItsMarkerLeadsBack) {
    Guest(55).play([] {
        const auto map = Desktop::openMap().screen;
        // Remembered so that the jump back by the marker can be compared with the place where the
        // map opened.
        const double home = middleOf(*map->getButton(55)->content).y;
        EXPECT_FALSE(map->userPic->content->visible);
        // Sections are built when the map comes near them, so the first does not exist yet at
        // level 55.
        EXPECT_FALSE(map->dSection.contains(1));
        // Eight pulls are more than enough: the container has to stop at 0 and not run past its
        // end.
        for (int i = 0; i < 8; i++) pull(-0.7);
        ASSERT_TRUE(map->dSection.contains(1));
        EXPECT_EQ(map->container->y, 0);
        // With the player's level out of sight the marker waits near the top, on the side where
        // that level lies. After the pulls the other way it has to be in the lower half.
        EXPECT_EQ(map->userPic->content->y, 52);
        tap(*map->getButton(3)->content);
        Steps::advance(1.5);
        EXPECT_FALSE(map->userPic->content->visible) << "under a level's window";
        press("$close");
        Steps::advance(1.5);
        tap(*map->userPic->content);
        // The jump must land within one unit of the starting view, and then the marker is no
        // longer needed.
        EXPECT_NEAR(middleOf(*map->getButton(55)->content).y, home, 1);
        EXPECT_FALSE(map->userPic->content->visible);

        for (int i = 0; i < 6; i++) pull(0.7);
        EXPECT_TRUE(map->dSection.contains(12));
        EXPECT_GT(map->userPic->content->y, PageLayout::height() / 2);
    });
}

TEST(DesktopMap, AfterAWinAgainstTheOwlItFadesAndThePictureLeadsOn) {
    Guest(31).play([] {
        // A previous level of 30 with the player now at 31 is how the map knows that the owl of
        // level 30 has just been beaten.
        UserDataController::getInstance().setPrevLevel(30);
        const auto map = Desktop::openMap().screen;
        // at() throws if the section has not been built, so a wrong section number shows up as an
        // error and not as a hidden owl.
        const auto owl = [&](int section) { return &map->dSection.at(section)->content->child("$boss"); };
        // Three states side by side: the owl of section 2 was beaten earlier and is hidden, that
        // of section 3 is about to fade, and that of section 4 is still to come.
        EXPECT_FALSE(owl(2)->visible);
        EXPECT_TRUE(owl(3)->visible && owl(4)->visible);
        Steps::advance(4);
        EXPECT_EQ(owl(3)->alpha, 0);
        EXPECT_EQ(owl(4)->alpha, 1);
        // Once the fade is over, the window of level 31 opens without a click.
        EXPECT_TRUE(LevelController::getInstance().detail);
        EXPECT_EQ(LevelController::getInstance().currentLevelID, "31");
    });
}

TEST(DesktopMap, OneClickSendsALifeToEachFriendAtALevelWhoHasHadNone) {
    TestServer server;
    server.seed(Person::DEFAULT_NAME, {.level = 12});
    // The three friends share level 11, one below the player, so a single picture stands for them.
    for (const auto* name : {"Bruno", "Clara", "Diego"}) server.seed(name, {.level = 11});
    server.connect();
    SocialNetwork::client->login("user_friends", {});
    const StorageFolder folder;
    act(folder, [&] {
        ASSERT_TRUE(reach(Screen::MAP));
        closeWindows();
        const auto friends = FriendsController::getInstance().model->getFriendsByLevelID("11");
        ASSERT_EQ(friends.size(), 3u);
        // One friend counts as served, so the heart must still show for the other two, and the
        // request must leave this one out.
        friends.front()->markHeartAsSent();
        auto& picture = *Desktop::openMap().screen->getButton(11)->friends->content;
        EXPECT_TRUE(picture.child("$shadow").visible && picture.child("$heart").visible);
        tap(picture);
        Steps::advance(3);
        EXPECT_FALSE(picture.child("$heart").visible);
        EXPECT_FALSE(std::ranges::any_of(friends, &FriendModel::canSendHeart));
        const auto sent = server.callsOf("Facebook/gift_send");
        // One tap makes one request for both friends. The ids are compared as written JSON, so
        // their order matters too.
        ASSERT_EQ(sent.size(), 1u);
        EXPECT_EQ(Json::write(sent[0]["facebook_id"]), Json::write(Value::List{friends[1]->facebookId, friends[2]->facebookId}));
    });
}

TEST(DesktopMap, OffersTheSeasonsPackTheDealAndTheSideModes) {
    const Guest guest(70);
    guest.play([] {
        // Months count from zero here, as the Black Friday dates further down show, so this is 11
        // February and not January.
        Steps::setDate(LocalTime{.year = 2026, .month = 1, .day = 11, .hours = 12}.date());
        joinGroup("valentines_event", "B");
        Desktop::openMap();
        EXPECT_TRUE(PackUtil::isValentines && findButton("packButton"));
        EXPECT_TRUE(findButton("mcChristmasButton"));
        EXPECT_FALSE(findButton("mcDailyChallengeButton"));
    });
    guest.play([] {
        joinGroup("NewDailyChallengeTest", "B");
        Desktop::openMap();
        EXPECT_FALSE(findButton("mcDailyChallengeButton") || findButton("mcChristmasButton"));
        // The model arrives while the map is already open, and the button has to appear without
        // the map being opened again.
        WordDayController::getInstance().model = make<WordDayModel>();
        Steps::advance(0.3);
        EXPECT_TRUE(findButton("mcDailyChallengeButton"));
    });
    for (const int day : {24, 25}) {  // a Thursday, and Black Friday
        // Month 10 is November. On Thursday the 24th the deal is offered, on Friday the 25th the
        // promotion, and one excludes the other.
        guest.play([=] {
            Steps::setDate(LocalTime{.year = 2016, .month = 10, .day = day, .hours = 12}.date());
            StoreData::openStarterPack = true;
            UserDataController::getInstance().model.wins = 1;
            Desktop::openMap();
            Steps::advance(2);
            EXPECT_EQ(StoreController::getInstance().deal != nullptr, day == 24);
            EXPECT_EQ(StoreController::getInstance().promotion != nullptr, day == 25);
        });
    }
}

TEST(DesktopMap, OffersTheSpringSaleUntilItIsBought) {
    TestServer server;
    const Guest guest(35);
    server.connect();
    for (const bool isBought : {false, true}) {
        // The sale ends an hour from now, 3,600,000 milliseconds, so it is still running and the
        // purchase alone decides whether it is offered.
        const Value::Object sale = {{"id", "spring"}, {"end", Steps::date().milliseconds + 3600'000}, {"purchased", isBought}};
        server.faults.replies["Sales/get_active"] = Value::Object{{"sales", Value::List(1, sale)}};
        guest.play([&] {
            // The reply has to be in place before this call asks for the sales, and the map is
            // opened after the answer has had a second to arrive.
            SalesController::getInstance().init();
            Steps::advance(1);
            Desktop::openMap();
            EXPECT_EQ(PackUtil::event, isBought ? "" : "spring");
            // A bought sale has no button to press, so this round ends here.
            if (isBought) return;
            press("packButton");
            Steps::advance(2);
            EXPECT_TRUE(StoreController::getInstance().pack || StoreController::getInstance().starterPack);
        });
    }
}

TEST(DesktopMap, LeadsToTheFriendChallengesOnceTheyAreKnown) {
    Device::languages = {"pt"};
    TestServer server;
    for (const auto* name : {"Ana", "Bruno"}) server.seed(name, {.level = 35});
    server.connect();
    SocialNetwork::client->login("user_friends", {});
    const StorageFolder folder;
    act(folder, [&] {
        ASSERT_TRUE(reach(Screen::MAP));
        closeWindows();
        VersusController::getInstance().loadData();
        const auto map = Desktop::openMap().screen;
        // The button depends on data that arrives from the server, so it is awaited and not
        // expected at once.
        ASSERT_TRUE(wait([] { return findButton("mcVersusButton") != nullptr; }));
        // More windows may have opened during the wait, and they would catch the press meant for
        // the button.
        closeWindows();
        press("mcVersusButton");
        Steps::advance(2);
        // Which of the three views opens depends on the state of the challenges; the test accepts
        // whichever comes.
        EXPECT_TRUE(VersusInboxController::getInstance().view || VersusSelectController::getInstance().view ||
                    VersusController::getInstance().versusView);
        map->destroy();
        // The button must go together with the map.
        EXPECT_FALSE(findButton("mcVersusButton"));
    });
}

TEST(DesktopMap, AnEditionWithoutRankingsShowsItsSocialView) {
    const Guest guest(12);
    for (const bool hasRanking : {true, false}) {
        guest.play([=] {
            RankingGlobal::hasRanking = hasRanking;
            GlobalLevel::MAX_LEVEL_AVAILABLE = 20;
            Facebook::view = make<Container>();
            const auto map = Desktop::openMap().screen;
            // The social view is not on the stage right after opening in either edition; half a
            // second later it has to be there in the one without rankings.
            EXPECT_FALSE(Facebook::view->stage());
            Steps::advance(0.5);
            EXPECT_EQ(!Facebook::view->stage(), hasRanking);
            map->destroy();
            // The view belongs to the static Facebook::view and not to the map, so the map may
            // take it off the stage but must not end it.
            EXPECT_FALSE(Facebook::view->hasEnded());
        });
    }
}

TEST(DesktopMap, TheFormSendsOnlyAnAddressAndItsLikeButtonOpensThePage) {
    TestServer server;
    const Guest guest(12);
    server.connect();
    guest.play([&] {
        const auto page = PageLayout::create(*Stage::get().classic);
        page->y = Stage::get().area.height / 2;
        const auto panel = make<SectionComingSoonView>(*page);
        EXPECT_FALSE(panel->content->child("$email_bg").visible);
        panel->addEvents();
        const auto type = [](std::initializer_list<std::string_view> keys) {
            // Keys are handed straight to the keyboard's callback, and named keys travel the same
            // way as text.
            for (const auto key : keys) Keyboard::onType.call(std::string(key));
        };
        type({"ana", Keyboard::ENTER, "@example", Keyboard::ENTER, ".", Keyboard::ENTER, "orgé", Keyboard::BACKSPACE});
        press("$send");
        // Enter after the form was sent must not send it again, hence the single call below.
        type({Keyboard::ENTER});
        Steps::advance(1);
        const auto sent = server.callsOf("email/coming_soon");
        ASSERT_EQ(sent.size(), 1u);
        EXPECT_EQ(sent[0]["email"].toText(), "ana@example.org");

        // Left to be answered by hand, the sheet stays open long enough for its address to be
        // read.
        SystemSheet::answer = SystemSheet::byHand;
        press("$like");
        Steps::advance(0.5);
        ASSERT_TRUE(SystemSheet::current());
        EXPECT_EQ(SystemSheet::current()->detail, Settings::socialPage);
    });
}

TEST(DesktopMap, AnotherGameTellsOfItselfAndOpensItsPage) {
    Guest(12).play([] {
        const auto page = PageLayout::create(*Stage::get().classic);
        const auto add = [&](int maxLevel) {
            return make<MoreGamesItem>(ClipLibrary::app().create("mcMoreGamesItem"), *page, Point{660, 200},
                                       MoreGamesItem::Game{"https://example.org/game", "Words", true}, maxLevel);
        };
        // The text depends on the highest level reached: 20 is not enough, 21 is.
        EXPECT_FALSE(add(20)->content->child("$text").visible);
        const auto item = add(21);
        EXPECT_TRUE(item->content->child("$text").visible);
        item->createArrow();
        // The mouse over the item replaces the arrow with the description.
        Desktop::hover(*item->content);
        EXPECT_FALSE(item->arrow);
        EXPECT_TRUE(item->description->stage());
        std::string opened;
        // The opener is replaced by one that notes the address, so no browser is started.
        Device::openLink = [&](const std::string& address) { opened = address; };
        tap(*item->content);
        EXPECT_EQ(opened, "https://example.org/game");
        // A hover in the corner of the screen takes the mouse off the item; the description and
        // the highlighted frame both have to go.
        Stage::get().touch(Touch::hover, 0, {1, 1});
        Steps::advance(0.1);
        EXPECT_FALSE(item->description->stage());
        EXPECT_EQ(item->content->currentFrame(), 1);
    });
}

TEST(DesktopMap, BossesAndThreeStarsOverruleALevelsColour) {
    using namespace LevelButtonColorUtil;
    // The same colour id three times: by itself it gives its own colour, the boss level 30 turns
    // it dark, and three stars overrule even the boss.
    EXPECT_EQ(getColorByID(2), 0x4B6A09u);
    EXPECT_EQ(getColorByID(2, 30), 0x333333u);
    EXPECT_EQ(getColorByID(2, 30, true), 0xD68005u);
    // An id without a colour of its own gives 0.
    EXPECT_EQ(getColorByID(7), 0u);
    EXPECT_EQ(getTextColorByNumber(30), 0x333333u);
    // Levels 30 and 40 are boss levels, so the name and the picture to share follow the boss and
    // not the colour id 4.
    EXPECT_EQ(getShareColorNameByNumber(4, 40), "chefe2");
    EXPECT_EQ(getAutoShareImage(4, 30), "7");
    EXPECT_EQ(getFrameByColor(12), 1);
    EXPECT_EQ(getFrameByColor(0), 0);
}
