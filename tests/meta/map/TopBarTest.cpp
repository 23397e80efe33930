/*
 * Plays the game as a guest or a signed-in player and checks the bar of lives, waiting time and
 * gold, together with the settings, store and lives window it opens. The tests drive the real
 * controllers through taps, key presses and advancing time, then compare the bar's texts with the
 * player's model. Where the same `Guest` is played twice, the second session shows what has been
 * kept in storage.
 */
#include <gtest/gtest.h>

#include "base/config/LevelData.h"
#include "base/language/LanguageData.h"
#include "base/player/InventoryController.h"
#include "base/player/PowerNames.h"
#include "base/player/UserDataController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "engine/sound/SoundManager.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/time/TimerController.h"
#include "game/level/flow/LevelQuitView.h"
#include "harness/TestServer.h"
#include "meta/heart/HeartsOverController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/store/StoreController.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/device/Device.h"
#include "runtime/display/Stage.h"
#include "tests/support/Road.h"

namespace {

// Follows the controller's current view without a check, so it can be used only while a session
// has one.
MobileUserInterfaceView& bar() { return *UserInterfaceController::getInstance().view; }
UserDataController& player() { return UserDataController::getInstance(); }

// Walks depth first in child order. The indexes into `shown()` used throughout the tests rest on
// that order.
void findTexts(const Container& in, std::vector<std::string>& texts) {
    for (const auto& child : in.children()) {
        if (const auto* text = dynamic_cast<const TextField*>(child.get())) texts.push_back(text->text);
        if (const auto* inside = dynamic_cast<const Container*>(child.get())) findTexts(*inside, texts);
    }
}
// Lives, the time until the next one, gold.
std::vector<std::string> shown() {
    std::vector<std::string> texts;
    findTexts(*bar().sprite, texts);
    return texts;
}
using Texts = std::vector<std::string>;

}

TEST(TopBar, CountsWhatComesAndGoes) {
    const Guest guest(35);
    guest.play([] {
        Steps::advance(1);
        EXPECT_EQ(shown(), Texts({"5", "Full", "1,000"}));
        player().changeCoinsAmount(-300);
        Steps::advance(0.3);
        // The number is still running from 1,000 down to 700 here, so the check takes a range
        // instead of one value.
        const int halfway = Value(shown()[2]).toInt();
        EXPECT_TRUE(halfway > 750 && halfway < 950) << halfway;
        player().changeCoinsAmount(600);  // counts on from where it was going
        Steps::advance(1);
        EXPECT_EQ(shown()[2], "1,300");

        player().changeHeartsAmount(-2, true, true);
        Steps::advance(0.9);
        // A begun second still counts in full: 0.9 seconds after the loss the clock reads 30:00,
        // and a minute later 29:00.
        EXPECT_EQ(shown(), Texts({"3", "30:00", "1,300"}));
        Steps::advance(60);
        EXPECT_EQ(shown()[1], "29:00");
        // Brings the total to 1801.9 seconds, just past the 30 minutes that one life takes.
        Steps::advance(29 * 60 + 1);
        EXPECT_EQ(shown()[0], "4");
        EXPECT_EQ(player().model.hearts.amount, 4);
        Steps::advance(15 * 60);
        // The model runs 4, 3, 4, 5 through these three calls. The bar misses the loss, so its own
        // count can be ahead after the first addition; the check in between makes sure that this
        // does not reach the model.
        player().changeHeartsAmount(-1);  // the bar is not told
        player().changeHeartsAmount(1, false, true);
        EXPECT_EQ(player().model.hearts.amount, 4) << "the bar only shows";
        player().changeHeartsAmount(1, false, true);
        Steps::advance(1);
        EXPECT_EQ(shown()[0], "5");
        EXPECT_EQ(player().model.hearts.amount, 5);
        EXPECT_EQ(shown()[1], "Full");
        // Longer than one life takes, so a timer still running at five lives would show up as a
        // sixth.
        Steps::advance(31 * 60);
        EXPECT_EQ(player().model.hearts.amount, 5);
    });
    // What was shown is still there, and time has not begun again.
    guest.play([] {
        Steps::advance(1);
        EXPECT_EQ(shown(), Texts({"5", "Full", "1,300"}));
    });
}

TEST(TopBar, CountsToTheNextLifeOfWhoHasSignedIn) {
    const Guest guest(35);
    TestServer server;
    server.connect();
    guest.play([&] {
        // Leaves the guest with about 20 minutes to wait, clearly apart from the wait of the
        // account that signs in later.
        player().changeHeartsAmount(-1, true, true);
        Steps::advance(10 * 60);
        server.seed("Ana", {.level = 35, .lives = 3});
        Steps::advance(2);
        FacebookConnectUtil::connect();
        Steps::advance(5);
        EXPECT_EQ(shown()[0], "3");
        // The account's wait is only seconds old by now. The last digit is left open, so 29:50 to
        // 29:59 pass; the guest's own wait of some 20 minutes would not.
        EXPECT_EQ(shown()[1].substr(0, 4), "29:5");
    });
}

TEST(TopBar, OpensTheSettings) {
    const Guest guest(35);
    guest.play([] {
        Steps::advance(1);
        const auto& sounds = SoundManager::getInstance();
        tap(*bar().mobileSettingsButton);
        Steps::advance(0.5);
        const auto& sheet = *bar().settingsContainer;
        EXPECT_FALSE(sheet.quitButton->visible);
        EXPECT_TRUE(sounds.isMusicOn());
        // `on` is the button for the state that holds now, so tapping it switches the music off;
        // `off` switches back on in the same way.
        tap(*sheet.music.on);
        EXPECT_FALSE(sounds.isMusicOn());
        tap(*sheet.sound.on);
        EXPECT_FALSE(sounds.isSoundOn());
        Steps::advance(0.7);
        tap(*sheet.sound.off);
        EXPECT_TRUE(sounds.isSoundOn());

        // The back key closes the sheet, and asks nothing else.
        Device::onBackKey.call();
        Steps::advance(0.5);
        // The first press must be used up by the sheet. Only the second, with the sheet closed,
        // may reach the question about quitting.
        EXPECT_FALSE(LevelQuitView::isOpen);
        EXPECT_TRUE(bar().mobileSettingsButton->parent());
        EXPECT_TRUE(sheet.canOpen);
        Device::onBackKey.call();
        EXPECT_TRUE(LevelQuitView::isOpen);
    });
    // The music was left off and has to stay off in the next session.
    guest.play([] { EXPECT_FALSE(SoundManager::getInstance().isMusicOn()); });
}

TEST(TopBar, ChangesTheLanguage) {
    // The last level brings the map to its last section, whose view holds the sign that is checked
    // here.
    const Guest guest(LevelData::MAX_LEVEL);
    guest.play([] {
        Steps::advance(1);
        EXPECT_EQ(shown()[2], "1,000");
        // `sign` refers to the view's own field and follows a replacement, while `before` is a
        // copy that still points to the old sign. That is how the two can be compared after the
        // language has changed.
        const auto& sign = SectionController::getInstance().view->dSection.at(LevelData::MAX_SECTION)->comingSoon;
        const auto before = sign;
        tap(*bar().mobileSettingsButton);
        Steps::advance(0.5);
        const auto& picker = *bar().settingsContainer->language;
        // Each tap on the button toggles the list: five languages, none, then five again. The
        // assertion guards `back()`, which needs a list that is not empty.
        tap(*picker.button);
        ASSERT_EQ(picker.vImageButton.size(), 5u);
        tap(*picker.button);
        EXPECT_TRUE(picker.vImageButton.empty());
        tap(*picker.button);
        tap(*picker.vImageButton.back());
        Steps::advance(1);
        EXPECT_EQ(LanguageData::LANGUAGE, "de");
        EXPECT_EQ(LanguageData::localize(LanguageKey::LANGUAGE), "Deutsch");
        // German groups thousands with a dot, so this shows that numbers already on the bar are
        // written again, not just the words.
        EXPECT_EQ(shown()[2], "1.000");
        EXPECT_TRUE(sign != before && sign->parent() && !before->parent()) << "the sign at the end of the map is written anew";
        EXPECT_TRUE(Stage::get().classic->children().empty()) << "something still covers the map";
        EXPECT_TRUE(picker.vImageButton.empty());
    });
    guest.play([] { EXPECT_EQ(LanguageData::LANGUAGE, "de"); });
}

TEST(TopBar, LeadsToTheLivesWindowWhenLivesAreMissing) {
    Guest(35).play([] {
        Steps::advance(1);
        // Picked by position among the sprite's children, so a change to the order of the bar's
        // parts changes what is tapped here.
        const auto &lives = *bar().sprite->children()[1], &gold = *bar().sprite->children()[2];
        // A reference to the controller's field, so it tells at each later check whether the
        // window is open at that moment.
        const auto& window = HeartsOverController::getInstance().view;
        // With five lives this tap must open nothing, which leaves the next one free to reach the
        // gold.
        tap(lives);
        tap(gold);
        Steps::advance(1);
        EXPECT_TRUE(StoreController::getInstance().view);
        press("$close");
        Steps::advance(1);
        EXPECT_TRUE(!window && MobileMapScreen::isEnable);
        EXPECT_EQ(shown(), Texts({"5", "Full", "1,000"}));
        player().changeHeartsAmount(-1, true, true);
        tap(lives);
        EXPECT_TRUE(window);
        Steps::advance(1);
        tap(gold);
        Steps::advance(1);
        EXPECT_TRUE(StoreController::getInstance().view);
        // Tapping the lives while the store is open has to swap one window for the other, not
        // stack them.
        tap(lives);
        EXPECT_TRUE(window && !StoreController::getInstance().isGoldOpen);
    });
}

TEST(TopBar, StaysOutOfLevelsWhereTheSheetHasTheWayOut) {
    Guest(35).play([] {
        tap(*SectionController::getInstance().view->getButton(35)->button);  // before the map has brought in the bar
        Steps::advance(1);
        EXPECT_FALSE(bar().sprite->parent());
        press("$play");
        ASSERT_TRUE(reach(Screen::GAME));
        // Waits for something that must not happen: the expectation holds when eight seconds pass
        // without the bar getting a parent.
        EXPECT_FALSE(wait([] { return bar().sprite->parent() != nullptr; }, 8));

        tap(*bar().mobileSettingsButton);
        Steps::advance(0.5);
        const auto& sheet = *bar().settingsContainer;
        // In a level the sheet offers the way out in place of the language; on the map it is the
        // quit button that is hidden.
        EXPECT_FALSE(sheet.language->button->visible);
        tap(*sheet.quitButton);
        EXPECT_TRUE(LevelQuitView::isOpen);
    });
}

// Until it is lost for good: else a button beside five lives would offer more.
TEST(TopBar, StillCountsTheLifeOfALevelThatHasRunOutOfMoves) {
    Guest(35).play([] {
        road::start("35");
        road::lose();
        EXPECT_EQ(shown(), Texts({"5", "Full", "1,000"}));
        press("$end");
        road::waitForResult();
        press("LevelResultClose.png");
        ASSERT_TRUE(reach(Screen::MAP));
        // Giving up has made the loss final, so the bar drops to four and the wait for the next
        // life begins.
        EXPECT_EQ(shown()[0], "4");
        EXPECT_NE(shown()[1], "Full");
    });
}

TEST(TopBar, StaysInAStoreThatAPowerHasOpened) {
    Guest(35).play([] {
        road::start("35");
        // With no gold and none of this item left, the power cannot simply be used, and pressing
        // it has to lead to the store.
        player().model.coins = 0;
        InventoryController::getInstance().model.getItemById(PowerNames::SPECIAL_PIECE)->setQuantity(0);
        press("PowerBlue.png");
        Steps::advance(0.2);
        Device::onBackKey.call();  // lets the hammer go
        Steps::advance(0.5);
        press("PowerPurple.png");
        // Long enough that a store or bar which appears and then leaves again would fail the
        // checks.
        Steps::advance(3);
        EXPECT_TRUE(StoreController::getInstance().isGoldOpen);
        EXPECT_EQ(bar().sprite->y, 0);
    });
}
