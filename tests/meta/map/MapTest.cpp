/*
 * Plays the map by touch, by events and by stepping the clock, then checks where it lies, what it
 * shows and what it opens. Here the layer follows the finger sideways as well as up and down,
 * stops dead at its edges and doesn't fly on after a release. slide leaves finger 0 on the screen,
 * so letGo has to follow unless a test wants it held. comeBackFrom rebuilds the map as after a
 * win, before the timed walk of the player's picture. Other tests put features, friends or a
 * challenge into shared state first and then let the map pick them up.
 */
#include <gtest/gtest.h>

#include "base/config/FeatureUtil.h"
#include "base/config/LevelData.h"
#include "base/config/RankingGlobal.h"
#include "engine/device/DeviceUtil.h"
#include "engine/device/MobileUtil.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/ScreenManager.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelDetailEvent.h"
#include "game/level/rules/LevelUserChallenge.h"
#include "meta/loading/UpdateAppView.h"
#include "meta/map/MapController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/section/MobileLevelFriendPicView.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "standin/SocialNetworkStandIn.h"
#include "tests/support/Guest.h"

namespace {

constexpr double FRAME = 1.0 / 60;

Container& layer() { return *MapController::getInstance().screen->sprite; }
SectionsView& sections() { return *SectionController::getInstance().view; }

DisplayObject& buttonOf(int level) {
    auto* const button = sections().getButton(level);
    if (!button) throw std::runtime_error("no such button");
    return *button->button;
}
// Moves a finger evenly, and leaves it there.
void slide(Point from, Point to, double seconds) {
    Stage::get().touch(Touch::began, 0, from);
    // A slide of 0.1 seconds takes 6 frames, and one shorter than half a frame still takes 1, so
    // the end point is always reached.
    const int frames = std::max(1, int(std::round(seconds / FRAME)));
    for (int i = 1; i <= frames; i++) {
        Steps::advance(FRAME);
        const double part = double(i) / frames;
        Stage::get().touch(Touch::moved, 0, {from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part});
    }
    Steps::advance(FRAME);
}
void letGo(Point at) {
    Stage::get().touch(Touch::ended, 0, at);
    Steps::advance(FRAME);
}

bool looksPressed(const DisplayObject& button) { return dynamic_cast<const Container&>(button).children().front()->scaleX < 1; }

// As the map is found after the first win of a level.
void comeBackFrom(int level) {
    // Has to come before reset, which builds the map from it: a previous level below the player's
    // own makes the picture walk on to that one.
    UserDataController::getInstance().setPrevLevel(level);
    MapController::getInstance().reset();
}

}

TEST(Map, FollowsTheFingerAndStopsWhereItIsLeft) {
    Guest(300).play([] {
        const Point before{layer().x, layer().y};
        // Goes to the side that has room: on a stage 1080 wide x lies between 1080 - 1824 = -744
        // and 0, so from below -100 the map can move 100 to the right, and otherwise 100 to the
        // left.
        const double across = before.x < -100 ? 100 : -100;
        slide({500, 600}, {500 + across, 900}, 0.2);
        letGo({500 + across, 900});
        Steps::advance(1);
        EXPECT_EQ(layer().x, before.x + across);
        EXPECT_EQ(layer().y, before.y + 300);
    });
}

// As when one hand holds the phone and the other one plays.
TEST(Map, CanBeLeftUnderAThumbThatRestsOnIt) {
    Guest(7).play([] {
        Stage::get().touch(Touch::began, 1, {100, 600});
        Stage::get().touch(Touch::moved, 1, {100, 900});
        Steps::advance(FRAME);
        ASSERT_TRUE(MobileMapScreen::isMoving);
        EventBroadcaster::broadcastEvent(LevelDetailEvent(LevelDetailEvent::SHOW, "7"));
        Steps::advance(1);
        press("$play");
        const auto isInLevel = [] {
            // Polled by wait, so the thumb keeps sending moves between 900 and 902 while the
            // screens change.
            Stage::get().touch(Touch::moved, 1, {100, 900 + std::fmod(Steps::now(), 2)});
            return ScreenManager::getInstance().getCurrentScreenId() == Screen::GAME && LevelController::getInstance().view;
        };
        ASSERT_TRUE(wait(isInLevel));
        // Finger 1 was never lifted, so leaving the map has to clear this by itself.
        EXPECT_FALSE(MobileMapScreen::isMoving);
    });
}

TEST(Map, LooksAtThePlayerWhenItIsRebuiltUnderAFinger) {
    Guest(300).play([] {
        const double before = layer().y;
        slide({500, 300}, {500, 1500}, 0.2);
        ASSERT_NE(layer().y, before);
        MapController::getInstance().reset();
        // This finger went down on the old map; its next move must not drag the rebuilt one away
        // from the player.
        Stage::get().touch(Touch::moved, 0, {500, 1600});
        Steps::advance(1);
        EXPECT_EQ(layer().y, before);
    });
}

TEST(Map, StopsAtItsEdges) {
    Guest(7).play([] {
        const Rect area = Stage::get().area;
        slide({1050, 1800}, {30, 300}, 0.1);
        // 760 * 2.4 is 1824, so a stage 1080 wide gives -744. The finger went 1020 to the left and
        // 1500 up, further than the map can go.
        EXPECT_EQ(layer().x, area.width - 760 * 2.4);
        EXPECT_EQ(layer().y, area.height - sections().bottom());
        // What the finger went beyond the edge isn't stored up: turning back by 10 and 20 moves
        // the map by 10 and 20 at once.
        Stage::get().touch(Touch::moved, 0, {40, 320});  // turns round, and the map with it
        letGo({40, 320});
        EXPECT_EQ(layer().x, area.width - 760 * 2.4 + 10);
        EXPECT_EQ(layer().y, area.height - sections().bottom() + 20);
        slide({30, 900}, {1050, 900}, 0.1);
        EXPECT_EQ(layer().x, 0);
    });
}

TEST(Map, OpensLevelsByATapAlone) {
    Guest(35).play([] {
        const auto& detail = LevelController::getInstance().detail;
        tap(buttonOf(36));  // is closed
        EXPECT_FALSE(detail);

        // The button goes with the finger, and lies under it all the way.
        Point at = middleOf(buttonOf(35));
        slide(at, {at.x, at.y + 170}, 0.1);
        EXPECT_TRUE(looksPressed(buttonOf(35)));
        // At 170 the button was still pressed although the map had moved with the finger; 190 is
        // past the limit, and the tap is lost.
        Stage::get().touch(Touch::moved, 0, {at.x, at.y + 190});  // more than it is high
        Steps::advance(0.3);
        EXPECT_FALSE(looksPressed(buttonOf(35)));
        letGo({at.x, at.y + 190});
        Steps::advance(0.1);
        EXPECT_FALSE(detail);

        at = middleOf(buttonOf(35));
        slide(at, {at.x + 25, at.y - 30}, 0.1);  // no finger keeps quite still
        letGo({at.x + 25, at.y - 30});
        EXPECT_TRUE(detail);
    });
}

TEST(Map, OpensWithThePlayersLevelInFullViewOnEveryScreen) {
    const Guest guest(2);
    for (const auto& [width, height, dots] : {std::array{1080, 1920, 480}, {1536, 2048, 264}, {480, 800, 213}}) {
        Device::screenWidth = width;
        Device::screenHeight = height;
        Device::dotsPerInch = dots;
        guest.play([] {
            const Rect area = Stage::get().area;
            for (int level = 2; level <= 41; level++) {
                // Sets the level by hand, so one play can go through 40 levels; 2 to 41 takes in
                // places at both ends of a section. With the previous level equal to it the
                // picture has no way to walk.
                UserDataController::getInstance().model.maxLevel = level;
                comeBackFrom(level);
                const auto& open = *sections().getButton(level);
                for (const DisplayObject* part :
                     std::array<DisplayObject*, 3>{open.button.get(), open.arrow.get(), sections().userPic->sprite.get()}) {
                    const Rect box = part->toStage() * part->contents();
                    EXPECT_TRUE(box.x >= 0 && box.y >= 0 && box.x + box.width <= area.width && box.y + box.height <= area.height)
                        << "level " << level << " at " << area.width;
                }
            }
        });
    }
}

// As fast as a finger can.
TEST(Map, HasNoBareSpotAndKeepsNothingThatHasPassed) {
    Guest(200).play([] {
        for (int stroke = 0; stroke < 20; stroke++) {
            slide({500, 1800}, {500, 200}, 0.1);
            letGo({500, 200});
            EXPECT_LE(sections().dSection.size(), 6u);
            double covered = 0;
            for (const auto& [id, section] : sections().dSection) {
                // A section without its picture or buttons counts as a bare spot.
                if (!section->picture || section->vLevelButton.size() < 10) continue;
                covered += std::max((section->picture->toStage() * section->picture->contents()).within(Stage::get().area).height, 0.0);
            }
            // The visible heights of the sections have to add up to the whole 1920, so a lone gap
            // of more than 0.01 between two of them fails.
            EXPECT_NEAR(covered, 1920, 0.01) << stroke;
        }
        EXPECT_TRUE(sections().getButton(1));
    });
}

TEST(Map, LeadsThePictureOnToTheNewLevelAndOpensIt) {
    Guest(41).play([] {
        const auto& levels = LevelController::getInstance();
        comeBackFrom(40);
        const auto& picture = *sections().userPic->sprite;
        Steps::advance(1.4);
        EXPECT_EQ(picture.y, sections().getPosition(40).y);
        // The level opens between 3.4 and 3.6 seconds after the return, with the picture at its
        // goal in the middle of the stage.
        Steps::advance(2);
        EXPECT_FALSE(levels.detail);
        Steps::advance(0.2);
        EXPECT_EQ(picture.x, sections().getPosition(41).x);
        EXPECT_NEAR(layer().y + picture.y, Stage::get().area.height / 2, 1);
        EXPECT_TRUE(levels.detail && levels.currentLevelID == "41");
    });
}

TEST(Map, FollowsThePictureOnlyForWhoHasNotMovedIt) {
    for (const int level : {39, 41}) {
        Guest(level).play([&] {
            comeBackFrom(level - 1);
            slide({500, 600}, {500, 900}, 0.2);
            letGo({500, 900});
            const double chosen = layer().y;
            Steps::advance(5);
            // 39 lies within section 4, so the map stays where the finger left it. 41 is the first
            // level of section 5, and there the map goes along with the picture all the same.
            EXPECT_EQ(layer().y == chosen, level == 39) << "everybody sees where a new chapter begins";
            EXPECT_EQ(sections().userPic->sprite->y, sections().getPosition(level).y);
        });
    }
}

TEST(Map, OpensNoLevelForWhoIsBusyWithSomethingElse) {
    const Guest guest(41);
    const std::function<void()> doings[] = {
        [] {
            tap(buttonOf(41));  // while it still looks locked
            ASSERT_TRUE(LevelController::getInstance().detail);
            Steps::advance(1);
            Device::onBackKey.call();
        },
        [] { Device::onBackKey.call(); },  // asks whether to leave
        [] {
            slide({500, 600}, {500, 900}, 0.2);
        },
    };
    for (const auto& doing : doings) {
        guest.play([&] {
            comeBackFrom(40);
            Steps::advance(0.1);
            doing();
            Steps::advance(5);
            // The subtraction prints the index of the case, 0 to 2.
            EXPECT_FALSE(LevelController::getInstance().detail) << &doing - doings;
            EXPECT_EQ(sections().userPic->sprite->y, sections().getPosition(41).y);
        });
    }
}

TEST(Map, EndsWithThePromiseOfMoreLevels) {
    Guest(LevelData::MAX_LEVEL).play([] {
        for (int i = 0; i < 3; i++) {
            slide({500, 400}, {500, 1500}, 0.1);
            letGo({500, 1500});
        }
        Steps::advance(3);
        const auto& [id, last] = *sections().dSection.rbegin();
        EXPECT_EQ(id, LevelData::MAX_SECTION);
        EXPECT_NEAR(last->sprite->toGlobal({}).y, MobileSectionView::COMING_SOON_HEIGHT * 2.4, 1);
        EXPECT_TRUE(sections().getButton(LevelData::MAX_LEVEL)->arrow);
    });
}

TEST(Map, SendsTheFirstFriendAtALevelOneLife) {
    struct Network : SocialNetworkStandIn {
        std::vector<std::string> asked;
        // Notes the receivers instead of opening a dialog; the answer callback is never called.
        void openRequest(const std::string&, const std::string&, const std::vector<std::string>& to, const OnServiceAnswer&) override {
            asked.insert(asked.end(), to.begin(), to.end());
        }
    };
    Guest(35).play([] {
        const auto network = make<Network>();
        SocialNetwork::client = network;
        network->login("user_friends", {});
        Steps::advance(1);
        // emplace returns the new value, so this one line sets both flags to true.
        RankingGlobal::hasFacebookData = Device::network.emplace(true);
        FriendsController::getInstance().setData(
            Value::List{Value::Object{{"facebook_id", "7"}, {"max_level", 35}}, Value::Object{{"facebook_id", "8"}, {"max_level", 35}}});
        const auto& section = *sections().dSection.at(4)->sprite;
        // Taken once before both rounds: a second refresh has to replace the friends' view of the
        // first, not add another, so the count stays at before + 1.
        const size_t before = section.children().size();
        for (int times = 0; times < 2; times++) {
            sections().refreshAllLevelButtonFriends();
            EXPECT_EQ(section.children().size(), before + 1);
            // Both friends are at level 35, but the request goes to 7 alone, and the tap in the
            // second round sends nothing more.
            tap(*sections().getButton(35)->friends->button);
            Steps::advance(1);
        }
        EXPECT_EQ(network->asked, std::vector<std::string>{"7"});
    });
}

TEST(Map, ShowsWhatTheServerHasSwitchedOn) {
    Guest(35).play([] {
        EXPECT_FALSE(findButton("crossButton"));
        Settings::crossPromotionLink = "https://example.com/other";
        // Each call brings one feature, and the checks need both, so the second call must not drop
        // the first.
        for (const auto& name : {std::string("crosspromotion"), "update_version_android_" + MobileUtil::getAppVersion()})
            FeatureUtil::setData(Value::List{Value::Object{{"name", name}, {"status", "on"}}});
        // Going to the game and back makes the map look at the features again.
        for (const auto screen : {Screen::GAME, Screen::MAP})
            EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, screen));
        Steps::advance(1.5);
        EXPECT_TRUE(UpdateAppView::alreadyShowed && !MobileMapScreen::isEnable);
        // The map is disabled under the update window, so that has to go before crossButton is
        // pressed.
        Device::onBackKey.call();
        Steps::advance(1);
        std::string opened;
        Device::openLink = [&](const std::string& link) { opened = link; };
        press("crossButton");
        EXPECT_EQ(opened, "https://example.com/other?pid=Runemeadow&c=cross_map");
    });
}

TEST(Map, HasSwitchesOfItsOwnOnAmazon) {
    Guest(35).play([] {
        DeviceUtil::isAmazon = true;
        Settings::crossPromotionLink = "https://example.com/other";
        for (const auto& name : {std::string("crosspromotion"), "update_version_amazon_" + MobileUtil::getAppVersion()})
            FeatureUtil::setData(Value::List{Value::Object{{"name", name}, {"status", "on"}}});
        for (const auto screen : {Screen::GAME, Screen::MAP})
            EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, screen));
        Steps::advance(1.5);
        EXPECT_TRUE(UpdateAppView::alreadyShowed);
        // Both the feature and the link are set, yet the button stays away here; the update window
        // answers to a name with amazon in it.
        EXPECT_FALSE(findButton("crossButton"));
    });
}

TEST(Map, OpensAUserChallengeOnce) {
    Guest(35).play([] {
        auto& levels = LevelController::getInstance();
        for (const int number : {33, 777}) {  // one on the map, and one that nothing has read yet
            LevelUserChallenge::level = number;
            MapController::getInstance().reset();
            Steps::advance(1.8);
            // The challenge opens between 1.8 and 3.3 seconds after the reset.
            EXPECT_FALSE(levels.detail);
            Steps::advance(1.5);
            ASSERT_TRUE(levels.detail);
            EXPECT_EQ(levels.currLevelModel->number, number);
            press("$close");
            Steps::advance(1);
        }
        // The number isn't set again, so this reset must find the challenge used up.
        MapController::getInstance().reset();
        Steps::advance(4);
        EXPECT_FALSE(levels.detail);
    });
}

TEST(Map, StandsBareAndStillForAPicture) {
    Guest(35).play([] {
        Steps::advance(1);
        MobileMapScreen::createScreenShot();
        Steps::advance(1);
        EXPECT_FALSE(UserInterfaceController::getInstance().view->sprite->parent());
        tap(buttonOf(35));
        // The map stays deaf to taps after the picture is taken, until enable is called.
        EXPECT_FALSE(LevelController::getInstance().detail);
        MobileMapScreen::enable();
        tap(buttonOf(35));
        EXPECT_TRUE(LevelController::getInstance().detail);
    });
}
