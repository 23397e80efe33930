#include "engine/storage/SharedObjectPersist.h"
#include "harness/TestServer.h"
#include "meta/notification/NotificationTrackingController.h"
#include "meta/notification/NotificationsController.h"
#include "runtime/value/Json.h"
#include "standin/LocalNoticesStandIn.h"
#include "tests/support/Guest.h"

namespace {

// In milliseconds, like the dates it is added to: 24 * 60 * 60 * 1000.
constexpr double DAY = 86'400'000;

// Without a file there are no reminders, so it reads as an empty list instead of failing.
Value waitingReminders() { return Json::read(Files::read(Files::storage / "reminders.json").value_or("[]")); }
Value unsent() { return SharedObjectPersist::getInstance().getData(NotificationTrackingController::NOTIFICATION_TRACKING_STORAGE); }

}

TEST(Reminders, OutliveTheGameAndOpenItAgain) {
    const Guest guest(3);
    LocalNotices::client = make<LocalNoticesStandIn>();
    guest.play([] {
        Device::onExiting.call();
        EXPECT_EQ(waitingReminders().size(), 11u);
    });

    const double left = Steps::date().milliseconds;
    Steps::setDate({left + 4 * DAY});
    TestServer server;
    server.connect();
    // The second start is one that the reminder of the third day has brought about.
    LocalNotices::client = make<LocalNoticesStandIn>("day_03");
    guest.play([&] {
        Steps::advance(2);
        // Whoever is playing needs no reminding, so the start takes back all that were waiting.
        EXPECT_EQ(waitingReminders().size(), 0u);
        const auto told = server.callsOf("Mobile/notification_track");
        ASSERT_EQ(told.size(), 1u);
        EXPECT_EQ(told[0]["notification_id"], "day_03");
        EXPECT_EQ(told[0]["type"], "access");
        // The record says when the reminder was due, three days after leaving, and when it was
        // opened, a day later. Both may be off by a minute.
        EXPECT_NEAR(told[0]["created_at"].toNumber(), left + 3 * DAY, 60'000);
        EXPECT_NEAR(told[0]["accessed_at"].toNumber(), left + 4 * DAY, 60'000);

        ASSERT_EQ(server.callsOf("Mobile/notification_sync").size(), 1u) << "what was tracked offline";
        // The first play had no server, so its eleven records come now, apart from the opening,
        // which is tracked on its own.
        EXPECT_EQ(server.callsOf("Mobile/notification_sync")[0]["data"].size(), 11u);
        EXPECT_TRUE(unsent().isNull());
    });
}

TEST(Reminders, WaitForThoseWhoQuitThroughTheGamesOwnQuestion) {
    LocalNotices::client = make<LocalNoticesStandIn>();
    Guest(3).play([] {
        Device::onBackKey.call();
        Steps::advance(1);
        press("$ok");
        EXPECT_TRUE(Device::exits);
        EXPECT_EQ(waitingReminders().size(), 11u);
    });
}

TEST(Reminders, CanBeCancelledOneByOne) {
    LocalNotices::client = make<LocalNoticesStandIn>();
    Guest(3).play([] {
        auto& reminders = NotificationsController::getInstance();
        reminders.sendNotification("lives", 60);
        reminders.sendNotification("unlock_level", 90);
        reminders.cancelNotification("lives");
        ASSERT_EQ(waitingReminders().size(), 1u);
        EXPECT_EQ(waitingReminders().at(0)["id"].toInt(), 113);
        // Records 0 and 1 are the two sendings. The cancelling comes third and carries the
        // created_at of the reminder it ends, which ties the two together.
        EXPECT_EQ(unsent().at(2)["type"], "cancel");
        EXPECT_EQ(unsent().at(2)["created_at"], unsent().at(0)["created_at"]);
        EXPECT_TRUE(SharedObjectPersist::getInstance().getData("user_notification_101").isNull());
    });
}

TEST(Reminders, KeepTheirRecordsUntilTheServerHasThem) {
    TestServer server;
    const Guest guest(3);
    guest.play([&] {
        auto& tracking = NotificationTrackingController::getInstance();
        const auto trackOffline = [&](const char* code) {
            Device::network = false;
            tracking.track(code, "send", "1");
            server.connect();
        };
        trackOffline("day_01");
        server.faults.replies["Mobile/notification_sync"] = Value::Object{{"success", false}};
        tracking.sync();
        Steps::advance(1);
        // A refused list stays stored in full for the next try.
        EXPECT_EQ(unsent().size(), 1u);

        server.faults.replies.clear();
        tracking.sync();
        trackOffline("day_03");  // while the list is on its way
        Steps::advance(1);
        // The reply may remove only what was in the list that went out. Emptying the store would
        // lose the record made in the meantime.
        ASSERT_EQ(unsent().size(), 1u);
        EXPECT_EQ(unsent().at(0)["notification_id"], "day_03");
    });
}
