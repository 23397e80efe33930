// The monkey test, in every screen, window and mode. Whatever the toddler does, nothing throws, the figures stay in their range, what is
// kept twice stays the same, every order that was paid comes to an end, the map comes free again, and the owner of the phone can play on.
//
// Each scene is played once. tests/app/journey/toddle plays it with ever new seeds.
#include "base/config/DailyChallengeUtil.h"
#include "base/config/LevelMode.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/tutorial/TutorialController.h"
#include "harness/Desktop.h"
#include "harness/Facts.h"
#include "harness/Modes.h"
#include "harness/Sight.h"
#include "harness/Toddler.h"
#include "harness/Traveller.h"
#include "harness/Windows.h"
#include "meta/quest/QuestController.h"
#include "meta/quest/QuestType.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/social/invite/InviteController.h"
#include "runtime/time/LocalTime.h"
#include "tests/meta/store/Customer.h"
#include "tests/support/Leaks.h"
#include "tests/support/Phone.h"
#include "tests/support/Process.h"
#include "tests/support/Ways.h"

namespace {

// One start of the game.
struct Visit {
    // Borrowed from the Phone, which lives through every start of a scene, so what one visit
    // leaves on the server is still there in the next.
    TestServer& server;
    Toddler toddler;
    Traveller owner{Robot::strong};
};
using Turn = std::function<void(Visit&)>;

// The hooks run in a fixed order: prepare before a start, begin once in it, beforeRound ahead of
// each round. onTheRoad and inMode fill the fields by position, so a new field in the middle would
// shift their values.
struct Scene {
    std::string name;
    int level;  // the owner's highest
    Phone::Owner owner;
    int starts = 3;                                           // on one data folder
    int rounds = 6;                                           // in each start; a round is up to 16 fiddles
    std::function<void(TestServer&)> prepare = [](auto&) {};  // before each start
    // A failed ASSERT leaves just this function. The round loop in play then finds the failure and
    // does not begin.
    Turn begin = [](auto&) { ASSERT_TRUE(reach(Screen::MAP)); };
    Turn beforeRound = [](auto&) {};
    bool endsWithLevel = true;  // which the owner wins
    bool isOnPhone = true;      // else the mouse interface, from which the owner knows no way back
};

// What the owner does before the toddler gets the phone.

void goOn(Visit& visit) {
    // Counts down to zero inclusive, so a draw of 0 is still one touch and a draw of 4 is five.
    for (int touches = visit.toddler.dice.below(5); touches >= 0; touches--) visit.owner.goOn();
}

void advanceQuests(Visit&) {
    // Stages 60 for all three types first and commits them together, so one call moves whichever
    // quest is active.
    auto& quests = QuestController::getInstance();
    for (const auto type : {QuestType::CHARS, QuestType::BOX, QuestType::VOGAL}) quests.stageActiveQuest(type, 60);
    quests.commitActiveQuests();
}

void goShoppingWithoutGold(Visit& visit) {
    auto& dice = visit.toddler.dice;
    // With no gold, whatever the toddler buys has to go by way of the store.
    setGold(0);
    // An open sheet keeps the answer it was opened with. Otherwise one of three answers is drawn.
    if (!SystemSheet::current()) SystemSheet::answer = SystemSheet::Answer(dice.below(3));
    BillingStandIn::faults.delay = dice.below(2) * 700;
    if (dice.below(2) == 1) visit.owner.goOn();
    // The store opens just on a free screen, with no system sheet above it and no tutorial level
    // running.
    if (isFree() && !SystemSheet::current() && !TutorialController::getInstance().level) store().loadAndShow();
}

void sendGifts(TestServer& server) {
    // Counts on from start to start, so that no request id comes twice: the first start sends 1 to
    // 6, the second 7 to 12.
    static int requests = 0;
    server.seed("Bruno", {.level = 5});
    for (const auto* const gift : {"25", "4", "5", "6", "5", "6"}) {
        const Value::Object parameters = {{"gift_id", gift}, {"facebook_id", Person{"Ana"}.id()}, {"request_id", Text::of(++requests)}};
        ASSERT_FALSE(server.call("Bruno", "Facebook/gift_send", parameters).has("error"));
    }
}

void openInvitations(Visit&) {
    auto& invite = InviteController::getInstance();
    if (Sight::isMapFree() && invite.hasFriendsToShow()) invite.loadAndShowInvite({.forceShow = true});
}

// The scenes.

Scene onTheRoad(int level) {
    // Takes the place of the default begin, so the toddler isn't led to the map first but starts
    // wherever the game happens to be.
    const auto offerDailyPrize = [](Visit&) { SharedObjectPersist::getInstance().removeData(States::USER_DATA_DAILY); };
    return {Text::join("road_from_", level), level, Phone::offline, 4, 8, [](auto&) {}, offerDailyPrize, goOn};
}

Scene atTheStart(const char* name, double delay) {
    const auto slowDown = [=](TestServer& server) { server.faults.delay = delay; };
    // The empty begin lets the toddler loose while the game is still starting. A delay of 1500
    // stretches that time for the preloader.
    return {.name = name, .level = 16, .owner = Phone::signedIn, .rounds = 2, .prepare = slowDown, .begin = [](auto&) {}};
}

Scene inMode(const NamedMode& mode, int stage) {
    // Captures by value, because the scene is kept and played long after inMode has returned.
    const auto open = [=](Visit& visit) {
        ASSERT_TRUE(reach(Screen::MAP));
        visit.owner.returnToMap();
        // The stage has to be set before the mode opens, and after the way back to the map.
        DailyChallengeUtil::currentLevel = stage;
        mode.open();
    };
    const auto helpAlong = [](Visit& visit) {
        // While the toddler has had no time yet, the owner stays out of it. Later he helps in
        // about half of the rounds.
        if (visit.toddler.seconds > 0 && visit.toddler.dice.below(2) == 1) visit.owner.goOn();
    };
    return {Text::join("mode_", mode.name, "_", stage), mode.highestLevel, Phone::guest, 1, 8, mode.prepare, open, helpAlong};
}

// It is opened anew for each round.
Scene inWindow(const NamedWindow& window) {
    if (window.name == "logo") return atTheStart("logo", 0);
    if (window.name == "preloader") return atTheStart("preloader", 1500);
    if (window.name == "loading") {
        const auto signInSlowly = [](Visit& visit) {
            ASSERT_TRUE(reach(Screen::MAP));
            // Slowed down after the map is reached, so that the sign-in is slow and not the
            // start-up.
            visit.server.faults.delay = 1500;
            FacebookConnectUtil::connect(false, {});
        };
        return {.name = "loading", .level = 16, .owner = Phone::guest, .starts = 1, .begin = signInSlowly};
    }
    const auto open = [=](Visit& visit) {
        visit.owner.returnToMap();
        reachWindow(window.name);
        // Waits 0, 0.5 or 1 second, so that the toddler meets the window while it opens as well as
        // when it stands.
        Steps::advance(visit.toddler.dice.below(3) * 0.5);
    };
    // GoogleTest takes letters, digits and underscores in the name of a test, so the hyphens have
    // to go.
    const auto name = "window_" + Text::replace(window.name, "-", "_");
    return {.name = name, .level = 40, .owner = Phone::signedIn, .starts = 1, .rounds = 3, .beforeRound = open, .endsWithLevel = false};
}

// The mouse interface lies over the phone's, until something leads away from it.
Scene onDesktop(const char* name, const std::function<void()>& open) {
    const auto begin = [=](Visit&) {
        ASSERT_TRUE(reach(Screen::MAP));
        open();
    };
    return {.name = name, .level = 41, .owner = Phone::signedIn, .starts = 1, .begin = begin, .isOnPhone = false};
}

std::vector<Scene> allScenes() {
    std::vector<Scene> scenes = {
        onTheRoad(1),
        onTheRoad(8),
        onTheRoad(13),
        onTheRoad(28),
        onTheRoad(100),
        {.name = "quests", .level = 14, .owner = Phone::guest, .beforeRound = advanceQuests},
        {.name = "store", .level = 22, .owner = Phone::guest, .beforeRound = goShoppingWithoutGold},
        {.name = "friends", .level = 5, .owner = Phone::signedIn, .prepare = sendGifts, .beforeRound = openInvitations},
    };
    for (const auto& mode : allModes()) {
        // Three scenes for each mode, numbered from 1, which keeps their names apart.
        for (int stage = 1; stage <= 3; stage++) scenes.push_back(inMode(mode, stage));
    }
    for (const auto& window : allWindows()) scenes.push_back(inWindow(window));
    scenes.push_back(onDesktop("desktop_map", Desktop::openMap));
    scenes.push_back(onDesktop("desktop_lesson", [] { Desktop::startLesson(10); }));
    scenes.push_back(onDesktop("desktop_level", [] {
        Desktop::startLevel(35);
        Desktop::dressLevel();
    }));
    return scenes;
}

// The play.

void expectSoundFigures() {
    const auto& player = road::player();
    EXPECT_GE(player.coins, 0);
    EXPECT_GE(player.hearts.amount, 0);
    EXPECT_LE(player.hearts.amount, player.hearts.maxAmount);
}

// The back key may end the game, and the visit with it.
void play(const Scene& scene, Visit& visit, int rounds) {
    scene.begin(visit);
    // Set after begin, so that the sheets are left to the toddler from here on. A beforeRound may
    // set another answer, as the shopping one does.
    SystemSheet::answer = SystemSheet::byHand;
    for (int round = 0; round < rounds && !testing::Test::HasFailure(); round++) {
        scene.beforeRound(visit);
        // A draw of 0 to 15 gives 1 to 16 fiddles. The round breaks off as soon as the game ends
        // or a check fails, so the seed points at the fiddle that did it.
        for (int left = visit.toddler.dice.below(16); left >= 0 && !Device::exits && !testing::Test::HasFailure(); left--) {
            visit.toddler.fiddle();
            EXPECT_EQ(Facts::findDifference(), "");
        }
        // The finger is lifted and three seconds pass before the figures are checked, so that what
        // the last fiddle set off can settle.
        visit.toddler.letGo();
        if (!Device::exits) Steps::advance(3);
        if (Device::exits) return;
        expectSoundFigures();
    }
    // The desktop scenes end here, since the owner would find no way back from the mouse
    // interface.
    if (testing::Test::HasFailure() || !scene.isOnPhone) return;
    if (scene.endsWithLevel) {
        // One beyond the highest level means that he has to win the highest. With 14 reached, he
        // travels to 15.
        visit.owner.travelTo(road::player().maxLevel + 1);
        EXPECT_TRUE(LevelMode::is(LevelMode::map));
    }
    visit.owner.returnToMap();
    expectSoundFigures();
    EXPECT_TRUE(wait([] { return BillingStandIn::getOrders().empty(); }, 5));
}

// On a new phone. Adds the seconds that the toddler has had to the number in the file `clock`.
void play(const Scene& scene, int seed, const std::filesystem::path& clock) {
    useSmallScreen();
    Steps::setDate(LocalTime{2017, 4, 2, 12}.date());
    Phone phone(scene.level, scene.owner);
    for (int start = 0; start < scene.starts && !testing::Test::HasFailure(); start++) {
        SCOPED_TRACE(Text::join("start ", start));
        // One number feeds the toddler and both generators of the game, so a seed plays the same
        // again. The scene's name and the start are mixed in to make them differ. std::hash may
        // give other values with another standard library.
        const uint64_t luck = uint64_t(seed) * 1'000'003 + std::hash<std::string>()(scene.name) + uint64_t(start);
        Random::rules().seed(luck);
        Random::looks().seed(luck);
        // Nine hours more for each start: from 12 o'clock the first comes at 21, the second at 6
        // on the next day, so a scene crosses midnight.
        Steps::setDate({Steps::date().milliseconds + 9 * 3600'000});
        scene.prepare(phone.server);
        act(phone.data.folder, [&] {
            Visit visit{phone.server, Toddler(luck)};
            // A scene of 6 rounds has 6 with seed 1, 24 with seed 4, and 60 from seed 10 on.
            play(scene, visit, scene.rounds * std::min(seed, 10));  // later seeds stay longer
            EXPECT_FALSE(Leaks::areThere()) << "some things hold only each other";
            // Goes through a file, which the test reads after the visit is over. Parts of a second
            // are cut off.
            Files::write(clock, Text::of(Value(Files::read(clock).value_or("0")).toInt() + int(visit.toddler.seconds)));
        });
    }
}

// A variable that is set but is no number gives 0, as atoi does, and not the other value.
int setting(const char* name, int otherwise) { return std::getenv(name) ? std::atoi(std::getenv(name)) : otherwise; }

// GoogleTest finds this by the namespace of Scene, so it has to stay beside it. A failure then
// shows the scene's name.
void PrintTo(const Scene& scene, std::ostream* out) { *out << scene.name; }

class Toddlers : public testing::TestWithParam<Scene> {};

}

TEST_P(Toddlers, BreakNothing) {
    const StorageFolder notes;
    const auto clock = notes.path / "seconds";
    const auto secondsPlayed = [&] { return Value(Files::read(clock).value_or("0")).toInt(); };
    const int firstSeed = setting("FIRST_SEED", 1);
    int seed = firstSeed;
    do {
        SCOPED_TRACE(Text::join("FIRST_SEED=", seed));
        inProcess([&] { play(GetParam(), seed, clock); });
        // Raised before the condition is looked at, so that the difference to the first seed is
        // the number of seeds played. With MINUTES unset the limit is 0 and one seed is played;
        // with 2 the loop goes on until 120 seconds are reached.
        seed++;
    } while (secondsPlayed() < 60 * setting("MINUTES", 0) && !HasFailure());
    std::cout << GetParam().name << ": " << secondsPlayed() << " s on " << seed - firstSeed << " seeds" << std::endl;
}

INSTANTIATE_TEST_SUITE_P(In, Toddlers, testing::ValuesIn(allScenes()), [](const auto& info) { return info.param.name; });
