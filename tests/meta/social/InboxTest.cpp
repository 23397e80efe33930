/*
 * Sends lives, wishes for lives and calls for help between two players and checks what reaches the
 * other side. One player's game or a direct server call puts an entry on the server, the other
 * player's game takes it from a row or by the button for the whole list, and the test then
 * compares lives, unread entries, the map's badge and what still waits on the server. A second
 * play() for the same name restarts that phone, so whatever still holds there was kept by the
 * phone or the server. Faults set on the server delay, silence or replace single replies. In the
 * strings of kinds, "4" is a life, "5" a wish for one, and "6" the thanks or the answer.
 */
#include "base/player/Gift.h"
#include "engine/device/Settings.h"
#include "engine/event/EventBroadcaster.h"
#include "harness/Friends.h"
#include "meta/account/UserDataLoaderHelper.h"
#include "meta/map/section/MobileLevelFriendPicView.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "meta/social/friend/GiftController.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "meta/social/inbox/InboxEvent.h"
#include "meta/social/inbox/InboxItemView.h"
#include "meta/social/inbox/InboxView.h"
#include "meta/social/inbox/MobileInboxUtil.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/device/Device.h"
#include "runtime/display/Button.h"
#include "tests/meta/social/Players.h"

namespace {

class Inbox : public TwoPlayers {
protected:
    // Returns the view's own reference, so a later call sees the button's present state. It is
    // null while nothing waits, which is why the tests use it as a condition.
    static const Ref<Button>& badge() { return UserInterfaceController::getInstance().view->mobileInboxButton; }
    // The row index counts the view's present items, so after a row has gone the same index means
    // the next entry.
    static DisplayObject& buttonOf(size_t row) {
        return *static_cast<Container&>(*inbox().view->vItems.at(row)->sprite->children().front()).find("$buy");
    }
    // The inbox may have opened by itself at the start, so windows are closed first and the badge
    // is what opens it. A failed assertion leaves just this helper, and the calling test runs on.
    static void openInbox() {
        closeWindows();
        ASSERT_TRUE(badge());
        tap(*badge());
        Steps::advance(1);
        ASSERT_TRUE(inbox().view);
    }
    // Ana and Bruno are both seeded at LEVEL, so the friend's picture with the heart is looked up
    // at that level's button.
    static void tapHeartOnMap() {
        closeWindows();
        tap(*SectionController::getInstance().view->getButton(LEVEL)->friends->button);
        Steps::advance(2);
    }
};

}

TEST_F(Inbox, ALifeGoesFromOnePlayerToTheOtherOnceADay) {
    server.account("Bruno").addLives(-2);
    play("Ana", [&] {
        // Cancelling the network's window must leave Bruno available, otherwise Ana would lose her
        // gift of the day without having sent it.
        SystemSheet::answer = SystemSheet::cancel;
        tapHeartOnMap();
        EXPECT_TRUE(friendCalled("Bruno")->canSendHeart()) << "nothing was sent";
        SystemSheet::answer = SystemSheet::ok;
        tapHeartOnMap();
        // The second tap on the same day must not reach the server, so one call is counted for
        // three taps.
        tapHeartOnMap();
        EXPECT_EQ(server.callsOf("Facebook/gift_send").size(), 1u);
    });
    // A fresh start still refuses, so the day's gift is remembered beyond one run.
    play("Ana", [] { EXPECT_FALSE(friendCalled("Bruno")->canSendHeart()); });
    play("Bruno", [] {
        // Bruno had 5 lives and lost 2, and the waiting life adds nothing until he takes it: 3
        // before the press, 4 after it.
        EXPECT_EQ(lives(), 3);
        EXPECT_FALSE(inbox().view) << "a life doesn't open it";
        openInbox();
        pressAndWait("$buy");
        EXPECT_EQ(lives(), 4);
        EXPECT_FALSE(inbox().view);
        EXPECT_TRUE(MobileMapScreen::isEnable);
        EXPECT_FALSE(badge());
    });
    // Starting again must not credit the same life a second time.
    play("Bruno", [] { EXPECT_EQ(lives(), 4); });
    EXPECT_EQ(waitingFor("Ana"), "6") << "thanks";
}

TEST_F(Inbox, ALifeThatWasSentWhileTheServerWasDownStillArrives) {
    play("Ana", [&] {
        // The server goes away once Ana's game is already running, so the start succeeds and just
        // the sending fails.
        server.faults.isGone = true;
        tapHeartOnMap();
        // The phone counts the gift as given although no reply came, which prevents a second one
        // on the same day.
        EXPECT_FALSE(friendCalled("Bruno")->canSendHeart());
        pullThePlug();
    });
    EXPECT_EQ(waitingFor("Bruno"), "");
    // An empty run is enough: the start itself delivers what the phone had kept.
    play("Ana", [] {});
    EXPECT_EQ(waitingFor("Bruno"), "4");
}

TEST_F(Inbox, ItsButtonGoesWithTheLastEntry) {
    send("Ana", "Bruno", Gift::HEART);
    play("Bruno", [] {
        closeWindows();
        ASSERT_TRUE(badge());
        // A copy, because its IDs are still needed for the event after the entry has been removed
        // from the model.
        const auto entry = inbox().model->vEntries.at(0);
        inbox().model->removeEntryByRequestID(entry.requestID);
        // Removing the entry from the model and announcing it are separate steps, and the badge is
        // checked after both.
        EventBroadcaster::broadcastEvent(InboxEvent(InboxEvent::REMOVE_ENTRY, entry.entryID, entry.userFacebookID, entry.requestID));
        Steps::advance(0.2);
        EXPECT_FALSE(badge());
    });
}

TEST_F(Inbox, AWishIsAnsweredWithALifeAndDoesNotComeBack) {
    // Leaves Bruno with 0 lives, so the one life he gets back shows as exactly 1.
    server.account("Bruno").addLives(-5);
    server.addMadeUpPeople();
    play("Bruno", [] {
        GiftController::getInstance().requestHeartGift();
        Steps::advance(1);
    });
    play("Ana", [] {
        openInbox();
        pressAndWait("$buy");
    });
    EXPECT_EQ(waitingFor("Bruno"), "6");
    play("Bruno", [] {
        openInbox();
        pressAndWait("$buy");
        EXPECT_EQ(lives(), 1);
    });
    // Taking an answer sends no thanks in return. Otherwise two players would keep filling each
    // other's inbox.
    EXPECT_EQ(waitingFor("Ana") + waitingFor("Bruno"), "");
    EXPECT_EQ(server.account("Bruno").lives().count, 1);
}

TEST_F(Inbox, AWishStaysUntilALifeHasGone) {
    send("Bruno", "Ana", Gift::HEART_REQUEST);
    play("Ana", [&] {
        openInbox();
        SystemSheet::answer = SystemSheet::cancel;
        // The wish may leave the inbox after its life has been sent, so a cancelled window keeps
        // it on the server and in the unread count.
        pressAndWait("$buy");
        EXPECT_EQ(waitingFor("Ana"), "5");
        EXPECT_EQ(inbox().getUnreadEntries(), 1);
        SystemSheet::answer = SystemSheet::ok;
        // The point is taken once, before the first touch, because the row may be gone by the
        // second.
        const Point help = middleOf(buttonOf(0));
        // Sliding from a point to itself is a press and release in place. Two of them in a row
        // must still send a single life.
        for (int time = 0; time < 2; time++) slide(help, help);
        Steps::advance(2);
        EXPECT_FALSE(inbox().view || badge());
        EXPECT_EQ(server.callsOf("Facebook/gift_send").size(), 1u);
    });
    EXPECT_EQ(waitingFor("Ana") + waitingFor("Bruno"), "6");
}

TEST_F(Inbox, AWishThatWasAcceptedWithAllOthersStaysUntilALifeHasGone) {
    for (const auto* const gift : {"6", "5"}) send("Bruno", "Ana", gift);
    // The reply comes so late that the window has closed and the checks below have run before it
    // arrives.
    server.faults.delays["Facebook/gift_receive_all"] = 4000;
    play("Ana", [&] {
        // In the first round the "6" is accepted but the wish stays, as its life was cancelled, so
        // "5" and the badge remain. In the second round the life goes out and both disappear.
        for (const auto answer : {SystemSheet::cancel, SystemSheet::ok}) {
            SystemSheet::answer = answer;
            openInbox();
            pressAndWait("$send_all");
            EXPECT_FALSE(inbox().view);
            EXPECT_EQ(badge() != nullptr, answer == SystemSheet::cancel);
            EXPECT_EQ(waitingFor("Ana"), answer == SystemSheet::cancel ? "5" : "");
        }
        // Gives the delayed replies time to arrive, so that a life sent again because of them
        // would show up below.
        Steps::advance(4);
    });
    EXPECT_EQ(waitingFor("Bruno"), "6") << "one life, though the server was slow to answer";
}

TEST_F(Inbox, AWishThatNamesNobodyLeavesWithAllOthers) {
    // The wish has no facebook_id, so there is nobody to send a life to. It must still leave, or
    // the badge could not be cleared.
    const Value::Object wish = {{"id", "1"}, {"gift_id", Gift::HEART_REQUEST}};
    server.faults.replies["Facebook/gifts"] = Value::Object{{"gifts", Value::List(1, wish)}};
    play("Ana", [] {
        openInbox();
        pressAndWait("$send_all");
        EXPECT_FALSE(inbox().view || badge());
    });
}

TEST_F(Inbox, AcceptsSixtyInTwoPasses) {
    server.account("Ana").addLives(-4);
    // Makes one call for help (i = 4), one life (i = 0), six wishes (i = 1, 11, 21, 31, 41, 51)
    // and 52 entries of kind "6".
    for (int i = 0; i < 60; i++) send("Bruno", "Ana", i == 4 ? Gift::REQUEST_LEVEL_21_UNLOCK : i == 0 ? "4" : i % 10 == 1 ? "5" : "6");
    play("Ana", [&] {
        ASSERT_TRUE(inbox().view) << "a friend waits for help";
        ASSERT_EQ(inbox().view->vItems.size(), 20u);
        // The call for help was sent fifth but is listed first.
        EXPECT_EQ(inbox().view->vItems.front()->model.entryID, "25");
        pressAndWait("$send_all");
        Steps::advance(2);
        std::vector<size_t> passes;
        for (const auto& call : server.callsOf("Facebook/gift_receive_all")) passes.push_back(call["ids"].size());
        // A pass covers 50 entries. The first holds 5 wishes, giving 45 and then 5, and the
        // remaining ten hold one, giving 9 and then 1.
        EXPECT_EQ(passes, (std::vector<size_t>{45, 5, 9, 1})) << "wishes are told of when their lives have gone";
        // Ana starts with 1 life and accepts 53, yet ends at the limit of 5. The counter below
        // still reports all 53, which are the 52 of kind "6" and the one "4".
        EXPECT_EQ(lives(), 5);
        EXPECT_FALSE(inbox().view);
        EXPECT_EQ(std::tuple(inbox().livesAccepted, inbox().livesSent, inbox().unlocksAccepted), std::tuple(53, 6, 1));
    });
    EXPECT_EQ(server.account("Ana").lives().count, 5);
    EXPECT_EQ(waitingFor("Ana"), "");
    EXPECT_EQ(waitingFor("Bruno"), "666") << "one thanks, and one answer in each pass";
}

TEST_F(Inbox, AnAcceptedLifeSurvivesAKillAndCountsOnce) {
    server.account("Ana").addLives(-4);
    send("Bruno", "Ana", "6");
    // With no reply to the acceptance, the phone alone has to remember that the life was taken.
    server.faults.silent = {"Facebook/gift_receive"};
    play("Ana", [] {
        openInbox();
        press("$buy");
        // Just long enough for the press to take effect before the game is killed.
        Steps::advance(0.02);
        pullThePlug();
    });
    const auto expectTwoLives = [] {
        EXPECT_EQ(lives(), 2);
        EXPECT_EQ(inbox().getUnreadEntries(), 0);
    };
    // The first restart still gets no reply and the second does. Both must show 1 + 1 = 2 lives,
    // so repeating the acceptance must not add another.
    play("Ana", expectTwoLives);
    server.faults = {};
    play("Ana", expectTwoLives);
    EXPECT_EQ(server.account("Ana").lives().count, 2);
}

TEST_F(Inbox, RowsFollowTheFingerAndCloseUp) {
    // Of unknown kinds, from strangers, and the last one twice.
    Value::List gifts;
    for (int i = 0; i < 23; i++) gifts.push_back(Value::Object{{"id", std::min(i, 21)}, {"gift_id", "<what>"}, {"facebook_id", "9"}});
    server.faults.replies["Facebook/gifts"] = Value::Object{{"gifts", gifts}};
    server.faults.delays["Facebook/gifts"] = 1000;  // after the player's record
    play("Ana", [] {
        ASSERT_TRUE(inbox().view);
        const auto view = inbox().view;
        auto& rows = *view->list->container;
        // The second row's offset is the height of one row, the unit for the drags below.
        const double step = view->list->getRowY(1);
        const Point start = middleOf(buttonOf(2));
        // The drag begins on a row's button, so it would take that entry if movement were not told
        // apart from a tap.
        slide(start, {start.x, start.y - step});
        EXPECT_NEAR(rows.y, -step, 1);
        EXPECT_EQ(inbox().getUnreadEntries(), 23) << "a drag is no tap";

        const auto next = view->vItems[2];
        tap(buttonOf(1));
        Steps::advance(1);
        // The row that was third moves up into the second place once the entry before it has gone.
        EXPECT_EQ(next->sprite->y, step);
        // The list is one row down and is dragged back by two, so it has to stop at its upper
        // edge.
        slide(start, {start.x, start.y + 2 * step});
        EXPECT_EQ(rows.y, 0);

        // The last two entries share the id 21, so one tap takes both: the count runs 22, 21, ...
        // 3, 2 and then 0.
        for (int left = 22; left > 0; left -= left == 2 ? 2 : 1) {
            ASSERT_EQ(inbox().getUnreadEntries(), left);
            tap(buttonOf(0));
            Steps::advance(0.7);
        }
        EXPECT_FALSE(inbox().view);
    });
}

TEST_F(Inbox, OpensByItselfOnceWhicheverReplyIsFirst) {
    send("Bruno", "Ana", Gift::REQUEST_LEVEL_21_UNLOCK);
    for (const auto* const late : {"Facebook/gifts", "object/find"}) {
        // Clears the previous round's delay, so that one reply at a time is late.
        server.faults = {};
        server.faults.delays[late] = 550;
        play("Ana", [&] {
            ASSERT_TRUE(inbox().view) << late;
            pressAndWait("$close");
            // The late reply has arrived by now and must not open the window again after the
            // player closed it.
            EXPECT_FALSE(inbox().view) << late;
        });
    }
}

TEST_F(Inbox, ForgetsWhatWasTakenWhileANewListCame) {
    for (int i = 0; i < 2; i++) send("Bruno", "Ana", "5");
    play("Ana", [] {
        openInbox();
        UserDataLoaderHelper::loadUserDataGifts();  // as when the friends come late
        // The new list was requested before this tap and can still name the wish being taken.
        // Merging it blindly would bring the count back to 2.
        tap(buttonOf(0));
        Steps::advance(1);
        pressAndWait("$close");
        EXPECT_EQ(inbox().getUnreadEntries(), 1);
    });
}

TEST_F(Inbox, ARowOfAnotherGameOpensItsPageAndStaysInTheList) {
    play("Ana", [] {
        closeWindows();
        Settings::socialGamesAddress = "https://games.test/";
        Settings::socialInboxSource = "inbox";
        std::vector<std::string> links;
        Device::openLink = [&](const std::string& address) { links.push_back(address); };
        Friends::openInbox(0, true);
        Steps::advance(1);
        // Counted while the window is open, so that the comparison below concerns the taps alone.
        const int entries = inbox().getUnreadEntries();
        for (const size_t row : {0, 1}) tap(buttonOf(row));
        Steps::advance(1);
        EXPECT_EQ(links, (std::vector<std::string>{"https://games.test/quillbrook/?fb_source=inbox",
                                                   "https://games.test/brackenford/?fb_source=inbox"}));
        EXPECT_EQ(inbox().getUnreadEntries(), entries);
        pressAndWait("$close");
        EXPECT_TRUE(MobileMapScreen::isEnable);
    });
}

TEST_F(Inbox, AnswersBothKindsThroughWindowsThatThePlayerClosesLate) {
    server.account("Ana").addLives(-3);
    for (const auto* const gift : {"4", "5"}) send("Bruno", "Ana", gift);
    play("Ana", [] {
        openInbox();
        // Keeps the network's window open until the test closes it, as a player does who takes his
        // time.
        SystemSheet::answer = SystemSheet::byHand;
        press("$send_all");
        // The thanks for the "4" and the answer to the "5" each need a window, and the second one
        // appears after the first is closed.
        for (int window = 0; window < 2; window++) {
            Steps::advance(8);
            ASSERT_TRUE(SystemSheet::current());
            SystemSheet::current()->close(true);
        }
        Steps::advance(3);
        // Once both windows are closed, nothing may still hold the game paused or wait for the
        // network.
        EXPECT_FALSE(Steps::paused || Steps::inBackground || SocialNetworkController::facebookRequest);
        EXPECT_EQ(lives(), 3);
    });
    EXPECT_EQ(waitingFor("Bruno"), "66");
}

TEST_F(Inbox, MadeUpPeopleAnswerOneWishADay) {
    server.addMadeUpPeople();
    // The request IDs differ, so the second wish is not dropped as a repeat of the first; the
    // limit of one a day is what stops it.
    for (const auto* const request : {"a", "b"})
        server.call("Ana", "Facebook/gift_send", Value::Object{{"gift_id", "5"}, {"facebook_id", "102"}, {"request_id", request}});
    EXPECT_EQ(waitingFor("Ana"), "6");
    server.call("Bruno", "Facebook/gift_receive", Value::Object{{"id", server.call("Ana", "Facebook/gifts")["gifts"].at(0)["id"]}});
    EXPECT_EQ(waitingFor("Ana"), "6") << "it is not his to take";
}

TEST_F(Inbox, WhatFriendsWereSentWhileAClockWasAheadCountsForOneDay) {
    server.addMadeUpPeople();
    const auto askAndSend = [&](int daysLater) {
        // Moves the clock by whole days of 86,400,000 milliseconds relative to its present date,
        // so the three calls stand at day 30, day 0 and day 1.
        Steps::setDate({Steps::date().milliseconds + daysLater * 86'400'000.0});
        send("Ana", "Bruno", "4");
        server.call("Ana", "Facebook/gift_send", Value::Object{{"gift_id", "5"}, {"facebook_id", "102"}, {"request_id", ++requests}});
        return waitingFor("Ana") + " " + waitingFor("Bruno");
    };
    EXPECT_EQ(askAndSend(30), "6 4");
    // Gifts dated 30 days ahead use up the present day, so nothing is added here. They must not
    // block the following days, and one day later both kinds go through again.
    EXPECT_EQ(askAndSend(-30), "6 4") << "the clock is right again";
    EXPECT_EQ(askAndSend(1), "66 44");
}
