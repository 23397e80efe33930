/*
 * Checks that the player's data survives restarts, refused writes, damaged files and a killed
 * process. Tests change values through the SharedObjectPersist singleton or a store of their own,
 * advance the clock so that pending changes are written, and then open another store on the same
 * file to see what a new start would find. Paths are built from Files::storage, so a StorageFolder
 * has to exist before them.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "harness/Folder.h"
#include "runtime/core/Log.h"
#include "runtime/storage/KeyValueStore.h"
#include "runtime/storage/Secrets.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Amf.h"

namespace {

// Moves the clock by one step of 1/60 s, which is when a requested save reaches the disk.
void step() { Steps::advance(1.0 / 60); }

SharedObjectPersist& player() { return SharedObjectPersist::getInstance(); }

// What a new start of the game finds.
Ref<KeyValueStore> reopened() { return make<KeyValueStore>(Files::storage / "runemeadow_000"); }

}

TEST(KeyValueStore, KeepsTypesAndWritesOnceAStep) {
    const StorageFolder folder;
    const auto file = Files::storage / "runemeadow_000";
    player().setData("early", 1);
    EXPECT_TRUE(player().getData("early").isNull()) << "before the store is open all is forgotten";
    player().init("runemeadow_000");

    player().setData(States::LAST_PURCHASE, Date{1500000000000});
    player().setData("booster_bomb", "true");
    player().setData("paying", true);
    player().setData("daily", Value::Object{{"day", 1}});
    player().setData("gone", 1);
    player().removeData("gone");
    // Changes the object after setData but before the step. The content is written only at the
    // step, so day 2 is saved without another setData.
    player().getData("daily").set("day", 2);
    EXPECT_FALSE(std::filesystem::exists(file));
    step();

    const auto saved = reopened();
    EXPECT_TRUE(saved->get(States::LAST_PURCHASE).isDate());
    EXPECT_EQ(saved->get("booster_bomb"), "true");
    EXPECT_EQ(saved->get("paying"), true);
    EXPECT_EQ(saved->get("daily")["day"], 2) << "a read gives the stored object itself";
    EXPECT_TRUE(saved->get("gone").isNull());

    // With false as the third argument the change stays in memory and no save is requested;
    // flushData() requests it later, and the step after that writes it.
    player().setData("stars", 3, false);
    step();
    EXPECT_TRUE(reopened()->get("stars").isNull());
    player().flushData();
    step();
    EXPECT_EQ(reopened()->get("stars"), 3);
}

TEST(KeyValueStore, GivesNewPlayersTheirDefaults) {
    const StorageFolder folder;
    player().init("runemeadow_000");
    // The key is put together from a prefix and a level number, so the default of 0 can't come
    // from a list of fixed names alone.
    const auto stars = Text::join(States::LEVEL_STARS, 2000);
    EXPECT_EQ(States::getData(States::USER_DATA_COINS), 1000);
    EXPECT_EQ(States::getData(States::USER_DATA_MAX_LEVEL), 1);
    EXPECT_EQ(States::getData(States::MAP_CURRENT_SECTION_ID), "1");
    EXPECT_EQ(States::getData(stars), 0);
    EXPECT_TRUE(States::getData(States::USER_DATA_HEARTS).isNull());
    // A stored 0 must not be mistaken for a missing value: only removing the key brings the
    // default of 1000 back.
    States::setData(States::USER_DATA_COINS, 0);
    EXPECT_EQ(States::getData(States::USER_DATA_COINS), 0);
    player().removeData(States::USER_DATA_COINS);
    EXPECT_EQ(States::getData(States::USER_DATA_COINS), 1000);
}

TEST(KeyValueStore, TriesAgainWhenTheDiskRefused) {
    const StorageFolder folder;
    player().init("runemeadow_000");
    const auto obstacle = Files::storage / "runemeadow_000.new";
    // A folder occupies the name under which the store writes its new content, so the save fails
    // while the folder is there.
    std::filesystem::create_directory(obstacle);
    player().setData("gold", 7);
    step();
    EXPECT_TRUE(reopened()->get("gold").isNull());
    std::filesystem::remove(obstacle);
    // Nothing asks for a save again; the store has to retry by itself within this time.
    Steps::advance(0.2);
    EXPECT_EQ(reopened()->get("gold"), 7);
}

TEST(KeyValueStore, SetsADamagedFileAside) {
    const StorageFolder folder;
    const auto file = Files::storage / "runemeadow_000";
    int lines = 0;
    // A damaged file costs one trace line and reopening the repaired one costs none, so the count
    // is also the number in the name of the file set aside: 1 after the first round, hence
    // ".damaged1".
    traceListener = [&](const std::string&) { lines++; };
    for (const std::string damaged : {"", "\x0a\x0b", "\x04\x01"}) {
        Files::write(file, damaged);
        const auto store = reopened();
        store->set("gold", 5);
        store->save();
        step();
        EXPECT_EQ(reopened()->get("gold"), 5);
        EXPECT_EQ(Files::read(Text::join(file.string(), ".damaged", lines)), damaged);
    }
    EXPECT_EQ(lines, 3);
}

TEST(KeyValueStore, FallsBackToItsLastGoodCopy) {
    const std::function<void(std::string&)> damages[] = {
        [](std::string& bytes) { bytes.resize(bytes.size() / 2); },
        [](std::string& bytes) { bytes[bytes.find("three")] = 'T'; },  // still sound AMF
    };
    for (const auto& damage : damages) {
        // A folder for each kind of damage, so that no good copy is left over from the round
        // before.
        const StorageFolder folder;
        const auto file = Files::storage / "runemeadow_000";
        const auto store = reopened();
        // Two saves are needed: the second, "three", is the one to be damaged, and the first is
        // what remains as the last good copy.
        for (const auto* stars : {"two", "three"}) {
            store->set("stars", stars);
            store->save();
            step();
        }
        auto bytes = Files::read(file).value();
        damage(bytes);
        Files::write(file, bytes);
        EXPECT_EQ(reopened()->get("stars"), "two");
        EXPECT_EQ(reopened()->get("stars"), "two") << "also at the start after that";
    }
}

TEST(KeyValueStore, ReadsAFileWithoutADigest) {
    const StorageFolder folder;
    // A bare AMF object has no digest to compare with, and it has to be accepted instead of being
    // set aside as damaged.
    const auto bytes = Amf::write(Value::Object{{"gold", 7}});
    Files::write(Files::storage / "runemeadow_000", std::string(bytes.begin(), bytes.end()));
    EXPECT_EQ(reopened()->get("gold"), 7);
}

TEST(KeyValueStore, IsWholeWheneverTheGameIsKilled) {
    const StorageFolder folder;
    const std::string ballast(100'000, 'x');
    // The last amount that a killed process has reported. It carries over to the next round, so a
    // round without any report still may not fall behind earlier ones.
    int64_t shown = 0;
    for (int round = 0; round < 40 || shown == 0; round++) {  // on a busy machine the first may come to nothing
        int pipeEnds[2];
        ASSERT_EQ(pipe(pipeEnds), 0);
        const pid_t game = fork();
        if (game == 0) {
            const auto store = reopened();
            // Goes on from the saved amount, so gold keeps growing from round to round. The loop
            // has no way out but the kill or a failed write, so this process never returns into
            // the test.
            for (int64_t gold = store->get("gold").toInt() + 1;; gold++) {
                store->set("gold", gold);
                // The amount is saved a second time beside 100,000 letters. The size makes a save
                // take longer, and the two amounts would differ if only part of a save counted.
                store->set("the same gold", Value::List{gold, ballast});
                store->save();
                step();
                // Reported only after the step that saves it. A kill between the two leaves a
                // saved amount that was never shown, which is why the check below allows more but
                // not less.
                if (write(pipeEnds[1], &gold, sizeof gold) != sizeof gold) _exit(1);
            }
        }
        // Without this the reading loop below would never see the end of the pipe, since this
        // process would still hold a writing end.
        close(pipeEnds[1]);
        // Moves the kill to a different moment in each round: 5 ms in the first, 5000 + 1777 * 39
        // = 74,303 microseconds in the fortieth.
        usleep(useconds_t(5000 + 1777 * round));
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        while (read(pipeEnds[0], &shown, sizeof shown) == sizeof shown) continue;
        close(pipeEnds[0]);

        const auto store = reopened();
        EXPECT_GE(store->get("gold").toInt(), shown) << "what the player has seen is saved";
        EXPECT_EQ(store->get("the same gold").at(0), store->get("gold"));
    }
    EXPECT_FALSE(std::filesystem::exists(Files::storage / "runemeadow_000.damaged1"));
}

TEST(KeyValueStore, SaysOfNothingThatItIsSavedBeforeItIs) {
    const StorageFolder folder;
    player().init("runemeadow_000");
    Value deep;
    // AMF refuses more than 120 levels, so with these 200 the store can't be written, and gold has
    // to wait along with it.
    for (int level = 0; level < 200; level++) deep = Value::List{deep};
    player().setData("deep", deep);
    player().setData("gold", 7);
    bool isSaved = false;
    const auto owner = make<Owner>();
    // The request has to outlast the failed attempts: it is made once, and is answered only after
    // the obstacle is removed.
    player().whenSaved({owner, [&] { isSaved = true; }});
    Steps::advance(2);
    EXPECT_FALSE(isSaved);
    player().removeData("deep");
    Steps::advance(2);
    EXPECT_TRUE(isSaved);
    EXPECT_EQ(reopened()->get("gold"), 7);
}

TEST(Secrets, AreUnreadableInTheFile) {
    const StorageFolder folder;
    player().init("runemeadow_000");
    States::setData(States::USER_DATA_ACCESS_TOKEN, "EAAB-token");
    step();
    EXPECT_EQ(States::getData(States::USER_DATA_ACCESS_TOKEN), "EAAB-token");
    EXPECT_EQ(Files::read(Files::storage / "runemeadow_000")->find("EAAB-token"), std::string::npos);
    const auto rights = std::filesystem::status(Files::storage / "secrets.key").permissions();
    EXPECT_EQ(rights, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);

    const auto sealed = reopened()->get(States::USER_DATA_ACCESS_TOKEN).toText();
    // Replaces the first character by one that differs from it, whatever it was, and leaves the
    // rest and the length alone.
    const auto changed = (sealed[0] == 'A' ? "B" : "A") + sealed.substr(1);
    for (const auto& broken : {std::string(), std::string("EAAB-token"), sealed.substr(4), sealed.substr(0, 40), changed})
        EXPECT_EQ(Secrets::open(broken), std::nullopt);
    // Takes the key away while the store is still open; the next read has to notice it and give
    // null, though the sealed text is still there.
    std::filesystem::remove(Files::storage / "secrets.key");
    EXPECT_TRUE(States::getData(States::USER_DATA_ACCESS_TOKEN).isNull()) << "without the key there is no token";
}
