// A new player's first month, by touches alone. Every start of the game is a process; a diary outlives them. It holds what the player saw
// last, which the next start must show again, and counts what has happened, so that the end can tell that all of it has.
#include "base/config/DailyChallengeUtil.h"
#include "base/config/GameUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/language/LanguageData.h"
#include "base/net/SyncController.h"
#include "base/player/Ledger.h"
#include "harness/Sight.h"
#include "harness/Traveller.h"
#include "meta/heart/HeartsOverController.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "meta/mode/daily/DailyChallengeController.h"
#include "meta/quest/QuestUtil.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/social/invite/InviteController.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/time/LocalTime.h"
#include "runtime/value/Json.h"
#include "standin/GamesSignInStandIn.h"
#include "standin/LocalNoticesStandIn.h"
#include "tests/meta/store/Customer.h"

namespace {

using road::player;

// What the phone holds and what the server's account holds are brought into one shape, so that the
// two can be compared by their text(), as can the states before and after a restart.
struct Belongings {
    int level = 0, gold = 0;
    std::string stars = {};  // a digit for each level
    std::map<std::string, int> items = {};

    // Gold that is on its way to the top bar counts.
    static Belongings onDevice() {
        Belongings all{player().maxLevel, player().coins};
        for (const auto& id : Ledger::getOwedIds("")) all.gold += Ledger::getOwed(id)->gold;
        // The highest level is still to be won and has no stars yet: at level 4 the digits are
        // those of levels 1 to 3.
        for (int level = 1; level < all.level; level++) all.stars += States::getData(Text::join(States::LEVEL_STARS, level)).toText();
        for (const auto& item : InventoryController::getInstance().model.vItem) all.items[item->id] = item->quantity;
        return all;
    }

    static Belongings of(const Account& account) {
        Belongings all{account.maxLevel(), account.gold()};
        for (int level = 1; level < all.level; level++) all.stars += Text::of(account.stars(level));
        // The ids come from the phone's inventory here too, so that both sides list the same
        // items.
        for (const auto& item : InventoryController::getInstance().model.vItem) all.items[item->id] = account.itemCount(item->id);
        return all;
    }

    std::string text() const {
        auto all = Text::join("level ", level, ", gold ", gold, ", stars ", stars);
        // Items with a count of 0 are left out, so having none reads the same as having no entry.
        // The map keeps the ids sorted, whatever the order in the inventory.
        for (const auto& [id, count] : items) all += count > 0 ? Text::join(", ", count, " ", id) : "";
        return all;
    }
};

// A JSON object in a file, under keys that are either events with a count or facts such as "time".
// Nothing is kept in memory: each read loads the file and each write stores it whole, so that an
// entry made just before the plug is pulled is there for the next start and for the test itself.
class Diary {
public:
    Value read(std::string_view key) const { return load()[key]; }
    void write(std::string_view key, const Value& value) const {
        auto all = load();
        all.set(key, value);
        Files::write(folder.path / "diary", Json::write(all));
    }
    int count(std::string_view event) const { return read(event).toInt(); }
    void add(std::string_view event, int times = 1) const { write(event, count(event) + times); }
    // Before the first entry there is no file, and an empty object stands in for it.
    Value load() const { return Json::read(Files::read(folder.path / "diary").value_or("{}")); }

private:
    const StorageFolder folder;
};

class Ana;

// The script of one day. setWeather turns the weather into faults of the server, play() runs the
// errand, and see() compares each sight with killedAt.
struct Day {
    enum Weather { fine, offline, silent, forgetful };  // a forgetful server acts, and some answers get lost after the login
    Weather weather = fine;
    void (Ana::*errand)() = nullptr;  // on the map, after the day's first level
    std::string_view killedAt = "";   // the sight at which the plug is pulled; the game is started again a minute later
};
// Indexed by Day::Weather, so the order must be that of the enum. The words become part of diary
// keys such as "results offline", which the test looks up at the end.
constexpr const char* WEATHERS[] = {"online", "offline", "with a silent server", "with a forgetful server"};

// The player, during one start of the game.
class Ana {
public:
    Ana(const Diary& diary, TestServer& server, const Day& day, int number) : diary(diary), server(server), day(day), number(number) {
        // Cuts a sight up to its first hyphen: "7-quest-lesson" becomes "quest-lesson". Without a
        // hyphen, npos + 1 is 0 and the whole name stays.
        traveller.onSight = [this](const std::string& sight) { see(sight.substr(sight.find('-') + 1)); };
        // Each of these tells whether it has acted, and the first that has ends the round. A sheet
        // of the system is looked for before anything in the game.
        traveller.ownWay = [this] { return answerSheet() || takeDailyPrize() || collectQuest() || readInbox() || invite() || takeStage(); };
    }

    // One visit: check what the last start left, play one level, run the errand, play up to the
    // target, check the map and the account, and note the state for the next start. After a kill
    // the same day is played again with the same target, and what the diary already has for that
    // day is not done twice.
    void play(int targetLevel) {
        ASSERT_TRUE(wait([] { return reach(Screen::MAP, 0.1) || reach(Screen::GAME, 0); }, 20));
        expectWhatWasShown();
        // Set after the start has been checked, so that the answers lost are later ones. By the
        // end of the visit all eight must have been used up, or the check for 0 below fails.
        if (day.weather == Day::forgetful) server.faults.answersToLose = 8;
        // One level before the errand, but not beyond the day's target, which a start after a kill
        // may have reached already.
        traveller.travelTo(std::min(player().maxLevel + 1, targetLevel));
        traveller.returnToMap();
        lookInto(bar().mobileInboxButton.get());
        if (day.errand && diary.count("last errand") < number) {
            // Noted before the errand runs, since an errand may end in a kill; the start after it
            // would otherwise run it again.
            diary.write("last errand", number);
            (this->*day.errand)();
        }
        traveller.travelTo(targetLevel);
        traveller.returnToMap();
        lookInto(Sight::findInReach("questButton"));
        expectWorkingMap();
        EXPECT_EQ(server.faults.answersToLose, 0);
        if (day.weather == Day::silent) diary.add("calls unanswered", int(server.calls.size()));
        // On offline and silent days the phone may be ahead of the server, and a guest has no
        // account to compare with.
        if ((day.weather == Day::fine || day.weather == Day::forgetful) && !Ledger::getAccount().empty()) expectSameOnAccount();
        noteWhatIsShown(Belongings::onDevice());
    }

    // Errands.

    void buyGold() {
        const int before = player().coins;
        orderGold();
        traveller.returnToMap();
        EXPECT_EQ(Sight::readGold(), before + 600);
        diary.add("gold bought");
    }

    // The order is paid, and nobody has validated it yet.
    void buyGoldAndGetKilled() {
        server.faults.silent = {"mobile/validate_android_purchase"};
        orderGold();
        traveller.goOn();
        Steps::advance(1);
        ASSERT_EQ(BillingStandIn::getOrders().size(), 1u);
        auto promised = Belongings::onDevice();
        promised.gold += 600;
        diary.add("kills with an open order");
        getKilled(promised);
    }

    void buyPack() {
        const auto before = Belongings::onDevice();
        touch("packButton");
        touch("$buy");
        traveller.returnToMap();
        const auto after = Belongings::onDevice();
        EXPECT_GE(after.gold, before.gold + 660);
        EXPECT_GT(after.items.at("power_hammer"), before.items.at("power_hammer"));
        diary.add("packs bought");
    }

    void signIn() {
        const int before = player().coins;
        while (!road::levels().detail) traveller.goOn();
        touch("facebookConnect");
        traveller.returnToMap();
        EXPECT_TRUE(RankingGlobal::hasFacebookData);
        EXPECT_EQ(Sight::readGold(), before + 100);
        diary.add("sign-ins");
    }

    // Gives up a level first, so that a life is lacking and there is something to buy. One day of
    // the month does this offline, so it has to work without the server.
    void buyLife() {
        giveUpLevel();
        const int before = player().coins;
        tapBar(LIVES);
        touch("$buy");
        traveller.returnToMap();
        EXPECT_EQ(Sight::readLives(), 5);
        EXPECT_LT(Sight::readGold(), before);
        diary.add("lives bought");
    }

    void askForLives() {
        giveUpLevel();
        tapBar(LIVES);
        touch("$ask_button");
        traveller.returnToMap();
        EXPECT_FALSE(server.state().first("SELECT id FROM gifts WHERE type = '5'").isNull());
        diary.add("lives asked for");
    }

    void speakGerman() {
        tap(*bar().mobileSettingsButton);
        Steps::advance(1);
        tap(*bar().settingsContainer->language->button);
        touch("de_DE");
        traveller.returnToMap();
        EXPECT_EQ(LanguageData::LANGUAGE, "de");
    }

    // The stages themselves are played by takeStage() while the traveller is on the way back to
    // the map. Setting stagesLeft to 0 afterwards keeps her from starting further ones later in
    // the visit.
    void takeDailyChallenge() {
        stagesLeft = 5;
        touch("dailyChallengeButton");
        traveller.returnToMap();
        stagesLeft = 0;
    }

private:
    enum BarPart { GOLD = 1, LIVES = 2 };  // counted from the end

    static MobileUserInterfaceView& bar() { return *UserInterfaceController::getInstance().view; }
    // GOLD is the last child of the bar's sprite and LIVES the one before it; a child added behind
    // them would shift both.
    static void tapBar(BarPart part) { tap(**(bar().sprite->children().end() - part)); }

    static bool comes(std::string_view name, double seconds = 2) {
        return wait([&] { return Sight::findInReach(name); }, seconds);
    }

    // When it has come, and stands still.
    static void touch(std::string_view name) {
        comes(name, 15);
        Steps::advance(1);
        // Looked up again after the second has passed, as the button first seen may have been
        // replaced or covered. A missing button ends the visit with its name instead of a tap on
        // null.
        const auto* const button = Sight::findInReach(name);
        if (!button) throw std::runtime_error(Text::join("no button ", name, " in reach"));
        tap(*button);
    }

    // Where the map has such a button.
    void lookInto(const DisplayObject* button) {
        if (!button) return;
        tap(*button);
        traveller.returnToMap();
    }

    // Ends with the tap on the tile. The sheet that then asks for payment is confirmed by
    // answerSheet() as the traveller goes on.
    void orderGold() {
        tapBar(GOLD);
        Shopper::tapTile("600");
    }

    // Plays until a word has been used in a level, then quits through the settings. The errands
    // about lives build on the life that this costs.
    void giveUpLevel() {
        while (!road::levels().view || road::levels().currLevelModel->usedWords.empty()) traveller.goOn();
        tap(*bar().mobileSettingsButton);
        Steps::advance(1);
        tap(*bar().settingsContainer->quitButton);
        touch("$ok");
        traveller.returnToMap();
        EXPECT_LT(Sight::readLives(), 5);
    }

    // What she does otherwise than a mere traveller.

    bool answerSheet() {
        if (!SystemSheet::current()) return false;
        // Noted before the tap, after which there may be no sheet left to ask.
        diary.add("sheet " + SystemSheet::current()->kind);
        touch("$ok");
        return true;
    }

    bool takeDailyPrize() {
        if (!GameUtil::dailyOpen || !Sight::findInReach("$button")) return false;
        // The diary holds the day of the last prize, so this also catches a second prize after a
        // kill on the same day.
        EXPECT_LT(diary.count("last daily prize"), number) << "a second prize on one day";
        const int before = Belongings::onDevice().gold, rung = player().getDaily()["days"].toInt();
        touch("$button");
        // Gold still flying to the bar counts in onDevice(), so the difference is the whole prize
        // at once. Rung 1 must bring 25 and rung 3 must bring 40, while rung 5 may bring 90 to
        // 109. A rung outside 1 to 5 makes at() throw.
        const int prize = Belongings::onDevice().gold - before, least = std::array{25, 35, 40, 55, 90}.at(size_t(rung - 1));
        EXPECT_TRUE(rung < 5 ? prize == least : prize >= least && prize < least + 20) << prize << " on rung " << rung;
        diary.write("last daily prize", number);
        // Rungs are strung together, as in "123", so that the test can search for a full climb.
        diary.write("rungs", Text::join(diary.read("rungs").toText(), rung));
        // Must come after the entries above: on some days this sight is where the plug is pulled,
        // and the prize would then be missing from the diary.
        see("flying-prize");
        return true;
    }

    bool collectQuest() {
        // The flag is asked first because comes() waits up to two seconds for a button that is not
        // there. The methods below ask for their view first in the same way.
        if (!QuestUtil::isOpen || !comes("$collect")) return false;
        const auto before = Belongings::onDevice().text();
        touch("$collect");
        Steps::advance(1);
        EXPECT_NE(Belongings::onDevice().text(), before);
        // Counted apart for guest and account, as both must occur; the test compares their sum
        // with the server's table.
        diary.add(Ledger::getAccount().empty() ? "quests as a guest" : "quests on the account");
        return true;
    }

    bool readInbox() {
        if (!InboxController::getInstance().view || !comes("$send_all")) return false;
        const int before = player().hearts.amount;
        touch("$send_all");
        wait([] { return !InboxController::getInstance().view || SystemSheet::current(); });
        diary.add("lives from the inbox", player().hearts.amount - before);
        return true;
    }

    bool invite() {
        const auto& invitations = InviteController::getInstance();
        if (!invitations.view || !comes("$send")) return false;
        // Read before the tap, which may close the window.
        const bool isInvitation = invitations.model->isInvite;
        touch("$send");
        // Counts only if the system's sheet appears; answerSheet() confirms it in a later round.
        if (wait(SystemSheet::current, 2)) diary.add(isInvitation ? "invitations" : "lives sent");
        return true;
    }

    bool takeStage() {
        if (!DailyChallengeController::getInstance().view || !comes("$play")) return false;
        if (DailyChallengeUtil::currentLevel < DailyChallengeUtil::FINISHED) {
            // Returning false leaves the window to the traveller, when she has had her stages or
            // has no life to play with.
            if (stagesLeft == 0 || !player().hasLife()) return false;
            stagesLeft--;
            touch("$play");
            diary.add("stages");
        } else {
            // All stages are done, so this tap fetches the prize of 100 gold, even when stagesLeft
            // is 0.
            const int before = player().coins;
            touch("$play");
            EXPECT_TRUE(reach(Screen::MAP));
            EXPECT_EQ(player().coins, before + 100);
            diary.add("daily challenges won");
        }
        Steps::advance(1);
        return true;
    }

    // The diary.

    void see(const std::string& sight) {
        diary.add("saw " + sight);
        if (sight == "board") diary.add(Text::join("levels in ", LanguageData::LANGUAGE));
        if (sight == "result") diary.add(Text::join("results ", WEATHERS[day.weather]));
        // The start after the kill may come upon the same sight again; "last kill" then equals the
        // day's number and the visit goes on.
        if (sight == day.killedAt && diary.count("last kill") < number) getKilled(Belongings::onDevice());
    }

    // Takes the belongings from the caller, because after an open order they are more than the
    // phone shows. All entries must precede pullThePlug(), which ends this start.
    void getKilled(const Belongings& hers) {
        noteWhatIsShown(hers);
        diary.add("kills");
        diary.write("last kill", number);
        pullThePlug();
    }

    void noteWhatIsShown(const Belongings& hers) {
        diary.write("belongings", hers.text());
        diary.write("lives", player().hearts.amount);
        diary.write("language", std::string(LanguageData::LANGUAGE));
        // The start after a kill is dated a minute after this.
        diary.write("time", Steps::date().milliseconds);
    }

    // Also when the server has had its say.
    void expectWhatWasShown() {
        // The very first start has nothing to compare with.
        if (diary.read("belongings").isNull()) return;
        Steps::advance(6);
        EXPECT_EQ(Belongings::onDevice().text(), diary.read("belongings").toText());
        EXPECT_EQ(LanguageData::LANGUAGE, diary.read("language").toText());
        const int atStake = road::levels().view ? 1 : 0;  // a beginner starts in the first level
        // On the day of a kill a minute has passed, so at least the noted lives must be there. On
        // a new day all five must be back, less the one at stake.
        EXPECT_GE(player().hearts.amount + atStake, diary.count("last kill") == number ? diary.count("lives") : 5);
    }

    // The top bar tells the truth, nothing is owed, and buttons answer.
    void expectWorkingMap() {
        EXPECT_EQ(Sight::readGold(), Belongings::onDevice().gold);
        EXPECT_EQ(Sight::readLives(), player().hearts.amount);
        EXPECT_TRUE(BillingStandIn::getOrders().empty());
        const auto buttons = Sight::buttonsInReach();
        EXPECT_TRUE(std::ranges::count(buttons, bar().mobileSettingsButton.get()));
        // Sections hold ten levels and count from 1: level 10 gives 19 / 10 = 1, and level 11
        // gives 20 / 10 = 2.
        const auto* const next =
            SectionController::getInstance().view->dSection.at((player().maxLevel + 9) / 10)->getButton(player().maxLevel);
        EXPECT_TRUE(std::ranges::count(buttons, next->button.get()));
    }

    void expectSameOnAccount() {
        // What the phone has still to send gets up to 60 seconds, as the comparison would
        // otherwise run ahead of the server.
        EXPECT_TRUE(wait([] { return !SyncController::getInstance().hasChanges(Ledger::getAccount()); }, 60));
        EXPECT_EQ(Belongings::of(server.account()).text(), Belongings::onDevice().text());
        EXPECT_EQ(server.account().lives().count, player().hearts.amount);
        // The test wants 30 here at the end, so the comparison must have taken place on the last
        // day too.
        diary.write("last look at the account", number);
    }

    const Diary& diary;
    TestServer& server;
    const Day& day;
    const int number;  // of the day, from 1
    Traveller traveller{Robot::strong};
    int stagesLeft = 0;  // that she will try of the daily challenge
};

// The position is the number of the day, from 1. The order matters: the sign-in on day 8 comes
// before the errands and visits that need an account, and moving a day also changes the weather
// and levels that the minimum counts at the end rest on.
constexpr Day MONTH[] = {
    {.killedAt = "lesson"},
    {},
    {Day::offline},
    {.killedAt = "flying-prize"},
    {},
    {Day::silent},
    {.errand = &Ana::buyPack},
    {.errand = &Ana::signIn},
    {.errand = &Ana::askForLives, .killedAt = "board"},
    {Day::offline, nullptr, "result"},  // 10
    {Day::offline},
    {.errand = &Ana::buyGold},
    {Day::silent, nullptr, "window"},
    {.errand = &Ana::takeDailyChallenge},
    {Day::forgetful, &Ana::buyLife},
    {.errand = &Ana::buyGoldAndGetKilled},
    {.errand = &Ana::speakGerman},
    {.errand = &Ana::takeDailyChallenge},
    {Day::forgetful, nullptr, "flying-prize"},
    {.errand = &Ana::takeDailyChallenge},  // 20
    {Day::silent, &Ana::takeDailyChallenge},
    {.errand = &Ana::buyPack},  // six days after the order that a kill had left open
    {Day::offline, &Ana::buyLife},
    {.killedAt = "board"},
    {.errand = &Ana::takeDailyChallenge},
    {.errand = &Ana::askForLives, .killedAt = "result"},
    {Day::silent},
    {Day::offline},
    {.errand = &Ana::buyGold},
    {},
};
// The end of the test asks for levelAfter(30), which is 1 + 60 + 7 = 68, and for an account looked
// at on day 30.
static_assert(std::size(MONTH) == 30);

// Three levels a day in the first week, then two.
constexpr int levelAfter(int day) { return 1 + 2 * day + std::min(day, 7); }

void setWeather(TestServer& server, Day::Weather weather) {
    Device::network = weather != Day::offline;
    // Clears what the day before has left, so it must come before the single faults are set.
    // Forgetful days get no more than the delay here; play() adds the lost answers.
    server.faults = {};
    server.faults.delay = 80;
    server.faults.isGone = weather == Day::offline;
    server.faults.isSilent = weather == Day::silent;
}

}

// Runs the thirty days in turn on one phone folder, one server and one diary, with a second start
// on days that had a kill. The checks within a day are in Ana; those after the loop make sure that
// the planned events did happen.
TEST(Month, LeavesANewPlayerWithAllThatSheWasShown) {
    const Diary diary;
    const StorageFolder phone;
    TestServer server;
    useSmallScreen();
    server.addMadeUpPeople();
    server.seed("Bruno", {.level = 20, .points = 5000});
    server.connect();
    // Sheets wait for a touch, which answerSheet() gives.
    SystemSheet::answer = SystemSheet::byHand;
    GamesSignIn::client = make<GamesSignInStandIn>();
    LocalNotices::client = make<LocalNoticesStandIn>();
    WordSearch::of("de");  // once, and not on each day after the seventeenth

    for (int number = 1; const auto& day : MONTH) {
        SCOPED_TRACE(Text::join("day ", number));
        const auto start = [&](Date date) {
            Steps::setDate(date);
            // The seed comes from the date and the seed of the test run, so a run can be repeated
            // with the same one, while every start draws differently. The looks are seeded out of
            // the rules, which therefore have to be seeded first.
            Random::rules().seed(uint64_t(date.milliseconds) + uint64_t(GTEST_FLAG_GET(random_seed)));
            Random::looks().seed(uint64_t(Random::rules().below(1'000'000)));
            act(phone, [&] { Ana(diary, server, day, number).play(levelAfter(number)); });
        };
        setWeather(server, day.weather);
        // Each day starts 24 hours and 20 minutes after the one before. For day 30 this gives day
        // 40 of the month and minute 600 of the hour, which date() has to carry over.
        start(LocalTime{2025, 4, 10 + number, 7, 20 * number}.date());  // ever later: a guest's next prize takes a full 24 hours
        if (diary.count("last kill") == number && !HasFailure()) {
            const Value::Object life = {{"gift_id", "4"}, {"facebook_id", Person{"Ana"}.id()}, {"request_id", Text::of(number)}};
            // Bruno's life awaits her in the inbox at the second start; before the sign-in she has
            // no account to send it to.
            if (diary.count("sign-ins") > 0) server.call("Bruno", "Facebook/gift_send", life);
            start({diary.read("time").toNumber() + 60'000});
        }
        // Later days build on this one, so the first failure ends the month and shows the diary.
        ASSERT_FALSE(HasFailure()) << Json::write(diary.load());
        number++;
    }

    // Minimum counts, some of them with no slack: the nine kills are the eight days with a
    // killedAt and the one with the open order, so each of them has to happen.
    const std::pair<const char*, int> AT_LEAST[] = {
        {"saw lesson", 10},
        {"saw quest-lesson", 1},
        {"quests as a guest", 1},
        {"quests on the account", 5},
        {"gold bought", 2},
        {"packs bought", 2},
        {"lives bought", 2},
        {"sign-ins", 1},
        {"sheet sign_in", 1},
        {"sheet pay", 5},
        {"lives asked for", 2},
        {"lives from the inbox", 1},
        {"invitations", 1},
        {"lives sent", 1},
        {"stages", 10},
        {"daily challenges won", 1},
        {"kills", 9},
        {"kills with an open order", 1},
        {"results offline", 10},
        {"results with a silent server", 8},
        {"results with a forgetful server", 4},
        {"calls unanswered", 4},
        {"levels in en", 30},
        {"levels in de", 20},
        {"last look at the account", 30},
    };
    for (const auto& [event, times] : AT_LEAST) EXPECT_GE(diary.count(event), times) << event;
    EXPECT_NE(diary.read("rungs").toText().find("12345"), std::string::npos) << "the whole ladder";
    EXPECT_EQ(server.account().maxLevel(), levelAfter(30));
    // Quests collected as a guest must have reached the server as well, each of them once.
    EXPECT_EQ(server.state().first("SELECT COUNT(*) AS n FROM quests WHERE collected")["n"].toInt(),
              diary.count("quests as a guest") + diary.count("quests on the account"));
    EXPECT_TRUE(server.call("Ana", "Facebook/gifts")["gifts"].list().empty());
}
