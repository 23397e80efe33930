/*
 * Checks the chests that an event puts on levels of the map: where they stand, what their window
 * says, when they open and whose they are. The fixture sets the date, a server and the player Ana;
 * each test then plays one or more sessions and calls `open` in them before looking at the map.
 * Repeating a session with the same folder, a new folder or another account separates what the
 * phone remembers from what the server knows. The last test uses `EventModel` alone, without a
 * map.
 */
#include "base/player/InventoryController.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "meta/mode/chest/ChestEventController.h"
#include "meta/mode/live/EventModel.h"
#include "runtime/time/LocalTime.h"
#include "runtime/value/Json.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"
#include "tests/meta/mode/EventPlayer.h"

namespace {

ChestEventController& chests() { return ChestEventController::getInstance(); }

int countOf(std::string_view item) {
    const auto* const owned = InventoryController::getInstance().model.getItemById(item);
    return owned ? owned->quantity : 0;
}

class Chests : public testing::Test {
protected:
    Chests() {
        // Months count from zero, so this is noon on 2 May.
        Steps::setDate(LocalTime{2017, 4, 2, 12}.date());
        for (const auto* const item : {"power_suffle", "extra_blue_pieces"}) server.account("Ana").addItem(item, 2);
    }

    static void open() {
        Events::openChests();
        Steps::advance(4);
    }
    // Finds the window through the parent of its close button, so one has to be open when this is
    // called.
    static std::string windowText(std::string_view part) { return dynamic_cast<Clip&>(*findButton("$close")->parent()).text(part).text(); }

    // The levels on whose buttons a chest stands.
    static std::vector<int> getLevelsWithChest() {
        std::vector<int> levels;
        for (int level = 45; level <= 60; level++) {
            const auto* const button = SectionController::getInstance().view->getButton(level);
            for (const auto* const name : {"chest1", "chest2", "chest3"}) {
                const auto* const chest = findButton(name);
                // A chest belongs to a level if its area, brought into stage coordinates, covers
                // the middle of that level's button. Both are looked up anew and may be absent, as
                // when their part of the map has been taken down.
                if (chest && button && (chest->toStage() * chest->contents()).contains(middleOf(*button->button))) levels.push_back(level);
            }
        }
        return levels;
    }

    static bool isArrowInFront() {
        // The last child is drawn on top of its siblings, so being last means that no chest beside
        // the arrow hides it.
        const auto& arrow = SectionController::getInstance().view->getButton(50)->arrow;
        return arrow->parent()->children().back() == arrow;
    }

    // Has to stay above `ana`, which is built from it, since members are built in the order of
    // their declaration.
    TestServer server;
    const EventPlayer ana{server, "Ana", 50};
};

}

TEST_F(Chests, StandOnTheirLevelsWhereverTheMapHasBeen) {
    ana.play([&] {
        open();
        EXPECT_EQ(getLevelsWithChest(), (std::vector{52, 54, 58}));
        EXPECT_TRUE(isArrowInFront());
        const Rect area = Stage::get().area;
        const Point top{area.width / 2, area.height * 0.2}, bottom{area.width / 2, area.height * 0.8};
        const auto& sections = SectionController::getInstance().view->dSection;
        // Section 6 holds levels 51 to 60 and with them all three chests. It is pushed off the map
        // until its view is gone and then brought back, so the chests must be placed again on new
        // buttons. The limit of 20 keeps a map that does not move from looping forever.
        for (int i = 0; i < 20 && sections.contains(6); i++) slide(top, bottom);
        ASSERT_FALSE(sections.contains(6));
        for (int i = 0; i < 20 && !sections.contains(6); i++) slide(bottom, top);
        Steps::advance(2);
        EXPECT_EQ(getLevelsWithChest(), (std::vector{52, 54, 58}));
    });
}

TEST_F(Chests, TellWhatTheyHold) {
    ana.play([&] {
        open();
        press("chest1");
        // The window starts at 52, and both directions wrap round: back from 52 comes 58, and
        // forward from 58 comes 52.
        for (const auto& [button, level] : {std::pair{"$prev", "58"}, {"$prev", "54"}, {"$next", "58"}, {"$next", "52"}}) {
            pressSoon(button);
            EXPECT_EQ(windowText("$text"), Text::join("Unlock level ", level, " to get this prize!"));
        }
        // Sets the clock five days ahead in one jump, by which time the event is over. Window and
        // chests have to go, although the controller still knows the chest.
        Steps::setDate({Steps::date().milliseconds + 5 * 86400e3});
        Steps::advance(2);
        EXPECT_FALSE(Popup::isAnyOpen());
        EXPECT_TRUE(getLevelsWithChest().empty());
        EXPECT_TRUE(chests().hasChest(52)) << "it is still granted";
    });
}

TEST_F(Chests, OpenBeforeTheLevelsWindowAndOnlyOnce) {
    ana.play([&] {
        open();
        Traveller traveller(Robot::strong);
        traveller.travelTo(51);
        while (road::player().maxLevel < 52) traveller.goOn();
        Steps::advance(1);
        // Ends the session with level 52 reached and its chest not yet opened, which is what the
        // next session has to find.
        pullThePlug();
    });
    ana.play([&] {
        open();
        EXPECT_EQ(getLevelsWithChest(), (std::vector{52, 54, 58}));
        const int shuffles = countOf("power_suffle");
        const int blueTiles = countOf("extra_blue_pieces");
        press("chest1");  // it covers the level's button
        Steps::advance(3);
        // The chest comes first: the level's window may only follow once the prize has been
        // accepted with the button below.
        EXPECT_FALSE(LevelController::getInstance().detail);
        EXPECT_EQ(countOf("power_suffle"), shuffles + 1);
        EXPECT_EQ(countOf("extra_blue_pieces"), blueTiles + 1);
        // The progress sent keeps level 50, where Ana met the chests, beside the level of the
        // chest now opened.
        EXPECT_EQ(server.callsOf("Event/save_progress").back()["data"]["progress"], Json::read(R"({"level": 50, "id_0": 52})"));
        press("$button");
        EXPECT_TRUE(wait([] { return LevelController::getInstance().detail != nullptr; }, 2));
    });
    const StorageFolder otherPhone;
    // Ana's own folder shows what her phone remembers, the new one what comes from the server
    // alone. The opened chest must be missing in both.
    for (const auto* const folder : {&ana.folder, &otherPhone}) {
        EventPlayer::play(server, "Ana", *folder, [&] {
            open();
            EXPECT_EQ(getLevelsWithChest(), (std::vector{54, 58}));
        });
    }
    // The two from the fixture and one from the chest; a second opening in a later session would
    // make it four.
    EXPECT_EQ(server.account("Ana").itemCount("power_suffle"), 3);
}

TEST_F(Chests, OpenByThemselvesWhenThePlayerArrives) {
    ana.play([&] {
        open();
        Traveller traveller(Robot::strong);
        traveller.travelTo(51);
        const int shuffles = countOf("power_suffle");
        // Arriving is enough: nothing is pressed, yet the prize is counted and the chest is gone.
        traveller.travelTo(52);
        EXPECT_EQ(countOf("power_suffle"), shuffles + 1);
        EXPECT_FALSE(chests().hasChest(52));
    });
}

TEST_F(Chests, StayWhereAGuestHasMetThem) {
    const Guest guest(50);
    server.connect("Nobody");
    guest.play([&] {
        open();
        // Raises the level in storage only, between two sessions. The chests must stay at 54 and
        // 58, as set from level 50, and not move along with level 53.
        States::setData(States::USER_DATA_MAX_LEVEL, 53);
    });
    guest.play([&] {
        open();
        EXPECT_EQ(getLevelsWithChest(), (std::vector{54, 58}));
    });
}

// A guest at level 50 has met them on this phone, and the first account has opened one.
TEST_F(Chests, AreEachPlayersOwnOnASharedPhone) {
    const Guest phone(50);
    server.seed("Bruno", {.level = 55});
    server.connect("Nobody");
    phone.play(open);
    EventPlayer::play(server, "Bruno", phone.folder, [] {
        open();
        // Bruno's chests follow from his own level 55, not from the guest's 50 that this phone has
        // already seen.
        EXPECT_EQ(getLevelsWithChest(), (std::vector{57, 59}));
        road::player().setMaxLevel(57);
        chests().saveChestReward(57);
    });
    EventPlayer::play(server, "Ana", phone.folder, [] {
        open();
        // Ana's first chest is still there, so neither the guest's progress nor the chest Bruno
        // opened counts for her.
        EXPECT_EQ(getLevelsWithChest(), (std::vector{52, 54, 58}));
    });
}

TEST(LiveEvents, CountRealSecondsAcrossTheEndOfAMonth) {
    // One minute before January ends, so the start 120 seconds later falls into February.
    Steps::setDate(LocalTime{2017, 0, 31, 23, 59}.date());
    EventModel model;
    model.deserialize(
        Json::read(R"({"events": [{"id": 7, "type": "chest", "timeToBegin": 120, "timeLeft": "600"}, {"id": 8, "type": "chest"}]})"));
    // Ids may come as numbers or as text: "7" has to find event 7, while the entry for 9 matches
    // no event.
    model.deserializeProgress(
        Json::read(R"({"progress": [{"event_id": 9, "progress": 1}, {"event_id": "7", "progress": {"level": 40}}]})"));
    const auto entry = model.getEventByType("chest");
    EXPECT_EQ(entry->progress["level"].toInt(), 40);
    Steps::advance(119.5);
    EXPECT_FALSE(entry->canStart());
    Steps::advance(1);
    EXPECT_TRUE(entry->canStart());
    // `timeLeft` runs from the moment the data arrives, not from the start: 600 less 120.5 leaves
    // 479.5, given as 480.
    EXPECT_EQ(entry->getTimeLeft(), 480);
}
