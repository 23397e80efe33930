// A player does things at random while the server comes, goes and refuses, and is killed again and again. Now and then somebody else plays
// on the device, or the player on another one. A bookkeeper notes what each deed is worth: after every step, after every start, and at the
// end on the server too, the figures must be exactly those.
//
// More seeds than the quick set: SEEDS=1000 build/sanitized/tests/tests --gtest_filter='*Bookkeepers*'. FIRST_SEED says where they begin.
// A new way to get or spend something is a function in DEEDS.
#include <sys/mman.h>

#include <bit>
#include <cmath>

#include "base/config/GameUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/net/SyncController.h"
#include "base/player/Gift.h"
#include "base/player/InventoryController.h"
#include "base/player/Ledger.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/storage/SharedObjectPersist.h"
#include "game/level/flow/LevelController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/map/section/SectionController.h"
#include "meta/map/section/SectionsView.h"
#include "meta/quest/QuestController.h"
#include "meta/reward/RewardEvent.h"
#include "meta/reward/daily/DailyRewardView.h"
#include "meta/social/friend/FacebookConnectUtil.h"
#include "meta/social/friend/FacebookData.h"
#include "meta/social/friend/GiftEvent.h"
#include "meta/social/inbox/InboxController.h"
#include "meta/store/pack/PackPurchase.h"
#include "meta/store/transaction/TransactionController.h"
#include "meta/store/transaction/TransactionEvent.h"
#include "runtime/core/Random.h"
#include "runtime/time/Calls.h"
#include "runtime/time/LocalTime.h"
#include "standin/BillingStandIn.h"
#include "standin/SocialNetworkStandIn.h"
#include "standin/server/GatewayCall.h"
#include "tests/support/Guest.h"
#include "tests/support/Process.h"
#include "tests/support/ServerProcess.h"

namespace {

constexpr auto HAMMER = "power_hammer";
constexpr int LEVEL = 4;  // no window opens by itself yet
constexpr int STARTS = 5;

UserDataController& player() { return UserDataController::getInstance(); }
InventoryController& inventory() { return InventoryController::getInstance(); }
LevelModel& levelAt(int number) { return *LevelController::getInstance().model.getLevelModelByID(std::to_string(number)); }

struct Figures {
    int gold = 0, lives = 0, hammers = 0, stars = 0;

    bool operator==(const Figures&) const = default;
    friend std::ostream& operator<<(std::ostream& out, const Figures& figures) {
        return out << figures.gold << " gold, " << figures.lives << " lives, " << figures.hammers << " hammers, " << figures.stars
                   << " stars";
    }

    static Figures ofGame() {
        Figures figures{player().model.coins, player().model.hearts.amount, inventory().getAvailable(HAMMER)};
        for (int level = 1; level < LEVEL; level++) figures.stars += levelAt(level).maxStars;
        return figures;
    }
    static Figures of(const Account& account) {
        Figures figures{account.gold(), account.lives().count, account.itemCount(HAMMER)};
        for (int level = 1; level < LEVEL; level++) figures.stars += account.stars(level);
        return figures;
    }
};

// What the player must have.
struct Books : Figures {
    // What must come once, at some later time.
    struct Promise {
        int gold = 0, hammers = 0;
    };
    static constexpr int MOST_PROMISES = 6;
    Promise promises[MOST_PROMISES + 1];  // and an order that was being paid meanwhile
    int promised = 0;
    bool hasAccount = false;
    bool hasLostLife = false;
    std::optional<int> dayOfDailyPrize = {};  // of the month
    uint64_t questsCollected = 0;             // a bit each: a kill can put one off until the next start
    int giftsTaken = 0;                       // they come in the order of their ids, 0, 1 …
    int deeds = 0;                            // the device counts them too, in the step of each

    bool mayPromise() const { return promised < MOST_PROMISES - 1; }  // the last is for the first connect
    void promise(Promise prize) { promises[promised++] = prize; }

    // Whether the game's figures are these, once the promises that it has kept are booked.
    bool agreeWithGame() {
        if (!hasAccount && !Ledger::getAccount().empty()) {
            hasAccount = true;
            lives = UserDataController::MAX_HEARTS;  // a new account's
            promise({.gold = FacebookData::CONNECT_REWARD});
        }
        const auto shown = Figures::ofGame();
        for (int kept = 0; kept < 1 << promised; kept++) {
            Books then = *this;
            then.promised = 0;
            for (int i = 0; i < promised; i++) {
                if (kept >> i & 1) {
                    then.gold += promises[i].gold;
                    then.hammers += promises[i].hammers;
                } else {
                    then.promise(promises[i]);
                }
            }
            if (Figures(then) != shown) continue;
            *this = then;
            return true;
        }
        return false;
    }
};

// Each is done within one step, and writes into the books what it is worth.
using Deed = void (*)(Books& books, Random& dice);

void earn(Books& books, Random& dice) {
    const int gold = 101 + dice.below(400);
    player().changeCoinsAmount(gold);
    books.gold += gold;
}

void buyHammer(Books& books, Random&) {
    if (!player().canBuy(450, true)) return;
    inventory().changeAmount(HAMMER, 1);
    books.gold -= 450;
    books.hammers++;
}

void useHammer(Books& books, Random&) {
    if (books.hammers == 0) return;
    inventory().changeAmount(HAMMER, -1);
    books.hammers--;
}

void loseLife(Books& books, Random&) {
    player().changeHeartsAmount(-1);
    books.lives = std::max(books.lives - 1, 0);
    books.hasLostLife = true;
}

void buyLives(Books& books, Random&) {
    const int missing = UserDataController::MAX_HEARTS - books.lives;
    if (!player().canBuy(240 * missing, true)) return;
    player().changeHeartsAmount(missing);
    books.gold -= 240 * missing;
    books.lives += missing;
}

void earnStar(Books& books, Random& dice) {
    auto& level = levelAt(1 + dice.below(LEVEL - 1));
    if (level.maxStars == 3) return;
    level.setMaxStars(level.maxStars + 1);
    GameRequestController::getInstance().syncLevelResults({.levelId = level.id,
                                                           .sectionId = "1",
                                                           .number = level.id,
                                                           .points = 900,
                                                           .stars = level.maxStars,
                                                           .maxLevel = "",
                                                           .lastPlayedLevel = ""});
    books.stars++;
}

void winPrize(Books& books, Random& dice) {
    if (!books.mayPromise()) return;
    const auto id = Text::join("prize:", dice.below(1'000'000));
    const int gold = 1000 + dice.below(1000);
    if (!Ledger::claim(id)) return;
    Ledger::owe(id, {.gold = gold, .items = {{HAMMER, 2}}});
    delayedCall(1, {&player(), [id] { Ledger::pay(id); }});
    books.promise({gold, 2});
}

// By the indicator of a purchase or a login: nobody reaches a button then.
bool isCovered() { return !Stage::get().classic->children().empty(); }

void buyForMoney(Books& books, Random& dice) {
    if (!books.mayPromise() || !Device::hasNetwork() || isCovered()) return;
    if (dice.below(2) == 0) return PackPurchase::buy(Transaction::STARTER_PACK, "");
    TransactionController::OPEN_AUTOMATIC = true;
    EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::REQUEST, Transaction::COINS, 600));
}

// Its window stays open until another deed collects it, and a record may come meanwhile.
void offerDailyPrize(Books&, Random&) {
    if (DailyRewardView::isPrizeWaiting() && !Popup::isAnyOpen()) make<DailyRewardView>(player().model.getDaily()["days"].toInt());
}

void claimDailyPrize(Books& books, Random&) {
    auto* const button = GameUtil::dailyOpen ? dynamic_cast<Button*>(findButton("$button")) : nullptr;
    if (!books.mayPromise() || !button || button->onTrigger.empty()) return;
    EXPECT_NE(books.dayOfDailyPrize, LocalTime::now().day) << "a second prize on one day";
    button->onTrigger.call();
    books.promise({.gold = Ledger::getOwed("daily").value().gold});
    books.dayOfDailyPrize = LocalTime::now().day;
}

// All of one kind, so that they take turns in the first slot. Each brings a hammer.
Value listQuests() {
    Value::List quests;
    for (int id = 0; id < 40; id++) {
        quests.push_back(Value::Object{{"id", Text::of(id)},
                                       {"name", Value::Object{{"en", "Letters"}}},
                                       {"goal", Value::Object{{"type", "chars"}, {"quantity", 1}}},
                                       {"reward", Value::Object{{"id", HAMMER}, {"quantity", 1}}}});
    }
    return Value::Object{{"quests", quests}};
}

void collectQuest(Books& books, Random&) {
    auto& quests = QuestController::getInstance();
    const auto quest = quests.model ? quests.model->getQuest(0) : nullptr;
    if (!quest) return;
    const auto bit = uint64_t(1) << Value(quest->id).toInt();
    EXPECT_FALSE(books.questsCollected & bit) << "quest " << quest->id << " for the second time";
    quest->progress.complete = true;
    quests.collectQuest(quest->id, 0);
    books.hammers++;
    books.questsCollected |= bit;
}

void takeGift(Books& books, Random&) {
    const auto inbox = InboxController::getInstance().model;
    if (!inbox || inbox->vEntries.empty()) return;
    const auto id = inbox->vEntries.front().requestID;
    EXPECT_EQ(id, Text::of(books.giftsTaken));
    for (const auto type : {GiftEvent::SEND_GIFT, GiftEvent::REMOVE_GIFT_ENTRY})
        EventBroadcaster::broadcastEvent(GiftEvent(type, Gift::NOTHING, 1, "", id));
    inbox->removeEntryByRequestID(id);
    books.lives = std::min(books.lives + 1, UserDataController::MAX_HEARTS);
    books.giftsTaken++;
}

// As when the social network says that friends have been invited. A code's prize comes the same way.
void inviteFriends(Books& books, Random& dice) {
    if (!books.mayPromise()) return;
    const int friends = 51 + dice.below(8);  // no sum of these can be taken for another prize
    EventBroadcaster::broadcastEvent(RewardEvent(RewardEvent::CREATE, RewardType::GOLD, friends));
    books.promise({.gold = friends});
}

void signIn(Books&, Random&) {
    if (isCovered()) return;
    if (!RankingGlobal::hasFacebookData && Device::hasNetwork()) FacebookConnectUtil::connect(false, {});
}

// The owner's highest, on whoever's map is shown.
void tapLevel(Books&, Random&) {
    const auto& map = SectionController::getInstance().view;
    const auto* const button = map && MobileMapScreen::isEnable ? map->getButton(LEVEL) : nullptr;
    if (button) tap(*button->button);
}

// It waits until the map is free.
void collectReward(Books&, Random&) {
    if (isCovered()) return;
    if (LevelController::getInstance().detail) return press("$close");
    for (const auto* const button : {"$play", "$close"}) {
        if (findButton(button)) return press(button);
    }
}

constexpr Deed DEEDS[] = {
    earn,         earn,        buyHammer,   useHammer, loseLife, loseLife,        buyLives,      earnStar, winPrize,      offerDailyPrize,
    collectQuest, buyForMoney, buyForMoney, takeGift,  takeGift, claimDailyPrize, inviteFriends, signIn,   collectReward, tapLevel};

class Bookkeeper {
public:
    explicit Bookkeeper(int seed) : seed(seed) {
        guest.play([] {
            player().changeCoinsAmount(6000);
            inventory().changeAmount(HAMMER, 17);
            SharedObjectPersist::getInstance().removeData(States::USER_DATA_DAILY);
        });
        *memory = {};
        memory->players[0].shown = {{7000, 5, 20, 2 + 3 + 1}, {}};
        memory->players[1].shown = {{3000, 5, 4, 2 + 2}, {}};
        memory->players[1].shown.hasAccount = true;
        for (auto& books : memory->players) books.inStep = books.shown;
        memory->date = {Steps::date().milliseconds + 365 * 24 * 3600'000.0};  // no clock is set back to before they began
        server.connect();
        Http::carrier = make<StandInNetwork>([this](const Http::Request& request) { return carry(request); });
    }
    ~Bookkeeper() { munmap(memory, sizeof(Memory)); }

    void run() {
        for (int number = 0; number < STARTS && !testing::Test::HasFailure(); number++) {
            dice.seed(uint64_t(seed) * 100 + uint64_t(number));
            if (dice.below(4) == 0) changeTime();
            // A guest's things are the first account's, so that must be his own.
            handOver(memory->players[0].shown.hasAccount && dice.below(3) == 0 ? OTHER : OWNER);
            act(guest.folder, [this] { playUntilKilled(); });
        }
        for (const auto* const name : {OTHER, OWNER}) {
            if (testing::Test::HasFailure() || (name == OTHER && !memory->players[0].shown.hasAccount)) continue;
            handOver(name);
            act(guest.folder, [&] { settle(name); });
        }
    }

private:
    static constexpr auto OWNER = "Ana", OTHER = "Bruno";
    enum Weather { fine, slow, forgetful, refusing, deaf, mute, gone, offline, WEATHERS };

    // Shared with the games, for it must outlive them.
    struct Memory {
        struct {
            Books shown;   // after the last whole step
            Books inStep;  // after the one that is under way: it may have been saved or not
        } players[2];
        size_t orders[STARTS * 14]{};  // by their tokens
        int ordered = 0;
        Date date;
    };

    auto& current() { return memory->players[Ledger::getAccount() == otherId]; }

    ServerReply carry(const Http::Request& request) {
        if (weather == gone || weather == offline) return {{"connection refused"}};
        if (weather == deaf) return ServerReply::of("", INFINITY);
        if (weather == refusing && GatewayCall::isFor(request)) {
            const Value refusals[] = {Value::Object{{"error", "maintenance"}}, Value::Object{{"success", "false"}}, false, Value()};
            if (const auto call = GatewayCall::read(request); !call.key.empty())
                return ServerReply::of(call.encode(refusals[dice.below(4)]));
        }
        auto reply = outside.ask(request);
        if (weather == forgetful && dice.below(2) == 0) return {{"connection reset"}};
        reply.delay = weather == mute ? INFINITY : weather == slow ? 300 + dice.below(5200) : 20 + dice.below(130);
        return reply;
    }

    void setWeather(Weather next) {
        weather = next;
        Device::network = weather != offline;
    }
    void changeWeather() {
        setWeather(dice.below(5) < 2 ? fine : Weather(dice.below(WEATHERS)));
        BillingStandIn::faults.failsList = dice.below(4) == 0;
    }

    // The social network of the device knows that person from the next start on.
    static void handOver(const char* name) { SocialNetwork::client = make<SocialNetworkStandIn>(Person{name}); }

    // A night passes, or the clock is set. Set back, it may take the lives again that have come while it was ahead: so nobody may have lost
    // one yet.
    void changeTime() {
        constexpr double HOURS[] = {8, 24, 30 * 24, -24, -30 * 24};
        const double hours = HOURS[dice.below(std::size(HOURS))];
        if (hours < 0 && std::ranges::any_of(memory->players, [](const auto& books) { return books.inStep.hasLostLife; })) return;
        memory->date.milliseconds += hours * 3600'000;
        for (auto& books : memory->players) {
            books.shown.lives = books.inStep.lives = UserDataController::MAX_HEARTS;
            if (hours != 8) books.shown.dayOfDailyPrize = books.inStep.dayOfDailyPrize = {};
        }
    }

    bool start() {
        Steps::setDate({memory->date.milliseconds + 1000});
        Steps::onFrame.add({&player(), [this] { memory->date = Steps::date(); }});
        Steps::advance(0.1);
        noteOrders();  // one that was paid in the moment of the kill may be used up before the map is there
        EXPECT_TRUE(reach(Screen::MAP, 20));
        return check("after a start");
    }

    // An order is a promise from the moment that the phone's store lists it, to whoever has asked for it.
    void noteOrders() {
        for (const auto& order : BillingStandIn::getOrders()) {
            const auto token = std::hash<std::string>()(order["purchaseToken"].toText());
            if (std::count(memory->orders, memory->orders + memory->ordered, token)) continue;
            memory->orders[memory->ordered++] = token;
            const Books::Promise pack = order["itemId"] == Value("gen_1") ? Books::Promise{600, 0} : Books::Promise{660, 1};
            const auto account = States::getData("runemeadow_order_buyers")[order["itemId"].toText()];
            // Killed while he asked the phone's store, nobody knows the buyer.
            auto& buyer = account.isNull() ? current() : memory->players[account == Value(otherId)];
            buyer.shown.promise(pack);
            buyer.inStep.promise(pack);
        }
    }

    bool check(const char* when) {
        noteOrders();
        auto& books = current();
        if (States::getData("deeds").toInt() == books.inStep.deeds) books.shown = books.inStep;  // the last one was saved
        EXPECT_TRUE(books.shown.agreeWithGame()) << when << " the game shows " << Figures::ofGame() << "; the books say " << books.shown;
        books.inStep = books.shown;
        const auto& levels = LevelController::getInstance();
        EXPECT_TRUE(!levels.detail || levels.currLevelModel->number <= player().model.maxLevel) << when << " another's level is open";
        return !testing::Test::HasFailure();
    }

    bool pass(double seconds) {
        for (; seconds > 0; seconds -= 1.0 / 60) {
            Steps::advance(1.0 / 60);
            if (!check("in play")) return false;
        }
        return true;
    }

    // What the account earns there comes to this device at some time.
    void playOnAnotherDevice() {
        auto& books = memory->players[0];
        if (!books.shown.mayPromise() || !books.inStep.mayPromise() || server.account(OWNER).get("has_facebook_connect").isNull()) return;
        const bool isHammer = dice.below(2) == 0;
        const int gold = isHammer ? 0 : 7001 + dice.below(900);
        if (isHammer) {
            server.call(OWNER, "Inventory/update", Value::Object{{"itemId", HAMMER}, {"quantity", 1}});
        } else {
            server.call(OWNER, "object/save", Value::Object{{"data", Value::Object{{"user", Value::Object{{"coins", gold}}}}}});
        }
        books.shown.promise({gold, isHammer});
        books.inStep.promise({gold, isHammer});
    }

    // Most kills come within 0.4 seconds of a deed, and many in the middle of a step.
    void playUntilKilled() {
        changeWeather();
        if (dice.below(8) == 0) pullThePlugIn(useconds_t(1 + dice.below(200'000)));
        if (!start()) return;
        for (int left = 1 + dice.below(14); left > 0; left--) {
            if (dice.below(5) == 0) changeWeather();
            if (dice.below(20) == 0) playOnAnotherDevice();
            if (left == 1 && dice.below(2) == 0) pullThePlugIn(useconds_t(1 + dice.below(20'000)));
            auto& books = current().inStep;
            States::setData("deeds", ++books.deeds);
            DEEDS[dice.below(std::size(DEEDS))](books, dice);
            const bool isLong = dice.below(4) == 0;
            if (!pass(0.01 + dice.number() * (isLong ? 8 : 0.4))) return;
        }
        pullThePlug();
    }

    void settle(const std::string& name) {
        setWeather(fine);
        BillingStandIn::faults = {};
        if (!start() || !pass(3)) return;
        auto& books = memory->players[name == OTHER];
        signIn(books.inStep, dice);
        const auto isSettled = [&] { return books.shown.promised == 0 && !SyncController::getInstance().hasChanges(Ledger::getAccount()); };
        for (int round = 0; round < 30 && (round < 2 || !isSettled()); round++) {
            collectReward(books.inStep, dice);
            if (!pass(2)) return;
        }
        if (!pass(1)) return;
        EXPECT_EQ(Ledger::getAccount(), server.account(name).id());
        EXPECT_TRUE(isSettled()) << name << " still waits for " << books.shown.promised << " prizes, the last one of "
                                 << books.shown.promises[std::max(books.shown.promised - 1, 0)].gold << " gold";
        EXPECT_EQ(server.call(name, "Facebook/gifts")["gifts"].at(0)["id"].toText(), name == OTHER ? "" : Text::of(books.shown.giftsTaken));
        EXPECT_FALSE(findButton("$play")) << "one prize too many";
        const auto quest = QuestController::getInstance().model->getQuest(0);
        EXPECT_EQ(quest ? quest->id : "none", Text::of(std::countr_one(books.shown.questsCollected))) << "is the next quest";
        EXPECT_EQ(Figures::of(server.account(name)), Figures(books.shown));
        EXPECT_TRUE(name != OWNER || BillingStandIn::getOrders().empty());
    }

    const int seed;
    const Guest guest{LEVEL};
    struct Server : TestServer {
        Server() {
            state().content.files["quests"] = listQuests();
            for (int id = 0; id < 40; id++) {
                state().run("INSERT INTO gifts (id, type, sender, recipient, sent) VALUES (:id, '6', '7', :player, 0)",
                            {{":id", Text::of(id)}, {":player", Person().id()}});
            }
            seed(OTHER, {.level = LEVEL - 1, .gold = 3000, .items = {{HAMMER, 4}}, .hasDailyPrizes = true});
        }
    } server;
    const std::string otherId = server.account(OTHER).id();
    ServerProcess outside{server};
    Memory* const memory = static_cast<Memory*>(mmap(nullptr, sizeof(Memory), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    Random dice;
    Weather weather = fine;
};

int setting(const char* name, int otherwise) { return std::getenv(name) ? std::atoi(std::getenv(name)) : otherwise; }

class Bookkeepers : public testing::TestWithParam<int> {};

}

TEST_P(Bookkeepers, FindAllThatThePlayerWasShownOnDeviceAndAccount) {
    inProcess([] {
        useSmallScreen();
        Bookkeeper(GetParam()).run();
    });
}

INSTANTIATE_TEST_SUITE_P(Seed, Bookkeepers, testing::Range(setting("FIRST_SEED", 1), setting("FIRST_SEED", 1) + setting("SEEDS", 8)),
                         testing::PrintToStringParamName());
