/*
 * Puts the game into the state a window needs and opens it there, without anyone playing up to it.
 * A window is a name with a function, and building the list runs none of these functions: the
 * state is set when one is opened. Many windows read shared controllers and static flags, so these
 * are set before the view is made or shown, and much of that state stays for the window opened
 * next. What comes back is the view itself or, where it is made out of reach, the controller that
 * shows it. openWindow looks a name up in the finished list and runs its function.
 */
#include "harness/Windows.h"

#include <span>

#include "base/config/DailyChallengeUtil.h"
#include "base/config/FeatureUtil.h"
#include "base/config/LevelMode.h"
#include "base/config/Movies.h"
#include "base/config/PackUtil.h"
#include "base/player/BoosterNames.h"
#include "base/player/UserDataController.h"
#include "engine/device/Settings.h"
#include "engine/log/Debugger.h"
#include "engine/log/ScreenDebugView.h"
#include "engine/resource/Resource.h"
#include "game/level/detail/MobileLevelDetailView.h"
#include "game/level/flow/LevelAlmostWinUtil.h"
#include "game/level/flow/LevelController.h"
#include "game/level/flow/LevelQuitView.h"
#include "game/level/result/LevelChapterCompleteView.h"
#include "game/level/result/LevelResultContinueView.h"
#include "game/level/result/MobileLevelResultView.h"
#include "harness/Events.h"
#include "harness/Finger.h"
#include "harness/Friends.h"
#include "meta/heart/HeartPlayGameView.h"
#include "meta/heart/HeartsOverView.h"
#include "meta/loading/ConnectionErrorView.h"
#include "meta/loading/DataLoaderView.h"
#include "meta/loading/GameLoaderView.h"
#include "meta/loading/PondwickLogoView.h"
#include "meta/loading/PreloaderView.h"
#include "meta/loading/UpdateAppView.h"
#include "meta/map/AssetController.h"
#include "meta/mode/daily/DailyChallengeContinueView.h"
#include "meta/mode/daily/DailyChallengeView.h"
#include "meta/mode/endless/VirividChallengeDetailView.h"
#include "meta/mode/endless/VirividChallengeModel.h"
#include "meta/mode/word/VirividChallengeView.h"
#include "meta/mode/word/WordDayController.h"
#include "meta/mode/word/WordDayView.h"
#include "meta/quest/QuestController.h"
#include "meta/quest/QuestView.h"
#include "meta/quest/QuestWinView.h"
#include "meta/reward/RewardType.h"
#include "meta/reward/RewardView.h"
#include "meta/reward/daily/DailyRewardView.h"
#include "meta/reward/dailyspin/DailySpinController.h"
#include "meta/reward/dailyspin/DailySpinRewardView.h"
#include "meta/reward/rating/RatingData.h"
#include "meta/reward/rating/RatingView.h"
#include "meta/social/friend/FacebookConnectView.h"
#include "meta/social/friend/FriendConfirmationView.h"
#include "meta/social/friend/FriendErrorView.h"
#include "meta/social/friend/FriendsController.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/deal/DailyDealController.h"
#include "meta/store/gift/StoreGiftController.h"
#include "meta/store/gift/StoreGiftFriendWinView.h"
#include "meta/store/pack/PackPurchase.h"
#include "meta/store/transaction/TransactionWarning.h"
#include "runtime/display/Stage.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"
#include "runtime/vector/Clip.h"

namespace {

// The windows that need this container ask for it while they open, not when the list is built, so
// the stage has to exist only by then.
Container& classic() { return *Stage::get().classic; }

// A level just after its last move, with so many stars and half of each goal if it was lost.
Ref<LevelModel> playedLevel(int number, int stars) {
    auto& assets = AssetController::getInstance();
    // Static, so that the pictures are asked for with the first played level and held until the
    // program ends.
    static const auto pictures = assets.holdResult();
    auto& levels = LevelController::getInstance();
    const auto level = levels.loadLevel(std::to_string(number));
    // The controller gets the level before it is filled in, and the lines below change that same
    // level.
    levels.currLevelModel = level;
    // With the third star at 3000 points, a lost level gets 1000, one star 2000, two stars 3000
    // and three 4000. The stars are set on their own in the next line, not worked out from the
    // points.
    level->currentPoints = level->vStarPoints[2] * (stars + 1) / 3;
    level->stars = stars;
    level->wasLost = stars == 0;
    // A goal of 10 stands at 10 in a level that was won and at 5 in a lost one. With two goals,
    // both are left half done.
    for (auto& goal : level->vGoals) goal.current = stars ? goal.amount : goal.amount / 2;
    return level;
}

// More lines than it has room for.
Ref<Owner> openDebugPanel() {
    // The target is chosen before the first line is logged, so that the lines go to the panel.
    Debugger::init(Debugger::Target::screen);
    for (int level = 1; level <= 30; level++) Debugger::log(Text::join("[LEVEL] ", level, " loaded"));
    Debugger::log("[DATABASE] a line that is too long for the panel goes on in the next one");
    return ScreenDebugView::text;
}

// Only the number is kept in the function. The level is asked for at each opening, not when the
// list is built.
NamedWindow detail(const char* name, int number) {
    return {name, [=] { return make<MobileLevelDetailView>(LevelController::getInstance().loadLevel(std::to_string(number))); }};
}
// The stars alone decide which result is shown: 0 makes a lost level with its goals half done, 1
// to 3 a won one.
NamedWindow result(const char* name, int number, int stars) {
    return {name, [=] { return make<MobileLevelResultView>(playedLevel(number, stars)); }};
}
// The level is always a lost one, with 0 stars. `bomb` tells whether an exploded bomb ended it or
// the moves simply did not suffice.
NamedWindow offer(const char* name, int number, bool bomb) {
    return {name, [=] {
                const auto level = playedLevel(number, 0);
                level->bombExploded = bomb;
                // This flag is shared and not part of the level, so it has to be set before the
                // view is made. Nothing here lowers it again.
                LevelAlmostWinUtil::isAlmostWin = true;
                return make<LevelResultContinueView>(level, CallbackWith<bool>{});
            }};
}
// The view takes no argument. The step is shared state that must be set first, and it is all in
// which the rating windows differ.
NamedWindow rating(const char* name, int step) {
    return {name, [=] {
                RatingData::currentStep = step;
                return make<RatingView>();
            }};
}

Ref<Owner> openOtherGame() {
    // The link and the feature are both in place before the view is made, since neither is handed
    // to it.
    Settings::crossPromotionLink = "https://quillbrook.example/install";
    FeatureUtil::setData(Value::List{Value::Object{{"name", FeatureUtil::CROSSPROMOTION}, {"status", "on"}}});
    return make<HeartPlayGameView>();
}

// Up to three of the local server's quests in their slots: one that is done, one under way and one just begun.
QuestModel& loadQuests(int count) {
    const auto all = Json::read(Files::read(Files::package / "standin/quests.json").value())["quests"];
    // A new model takes the place of the last one, so the quests of a window opened earlier do not
    // add up with these.
    auto& model = QuestController::getInstance().model.emplace();
    // `place` is the index in the file's list, which therefore needs at least eight quests, and
    // `progress` the part of the goal that is reached. The finished one must stay first:
    // "quest-done" loads a single quest and shows it as won.
    const struct {
        size_t place;
        double progress;
    } samples[] = {{0, 1}, {7, 0.6}, {4, 0}};
    // The count has to lie between 0 and 3, for the span does not check it and would run past the
    // samples.
    for (const auto& [place, progress] : std::span(samples, size_t(count))) {
        auto record = all.at(place);
        // A goal of 50 gets 30 at 0.6, all 50 at 1 and nothing at 0. This replaces the progress in
        // the record before it is read into the model.
        record.set("progress", Value::Object{{"quantity", record["goal"]["quantity"].toInt() * progress}});
        // The size before the quest is added is the index it will get: the third one is noted as
        // 2. After the next line it would point one too far.
        model.vActive.push_back(int(model.vQuests.size()));
        model.vQuests.emplace_back(make<QuestItemModel>())->deserialize(record);
    }
    return model;
}

Ref<Owner> openQuests(int count) {
    loadQuests(count);
    return make<QuestView>();
}

// The store as it opens after `prepare`, whatever was on offer before.
NamedWindow store(const char* name, std::function<void()> prepare) {
    return {name, [=] {
                auto& controller = StoreController::getInstance();
                // A store left open by an earlier window is put away before its state changes.
                controller.hide();
                controller.friendsOrderData = {};
                PackUtil::endOffer();
                PackUtil::isValentines = false;
                StoreData::IS_50_OFF = false;
                // It runs after the clearing, or what it raises would be lost: "store-half-price"
                // sets the very flag that has just been lowered. It also has to come before
                // loading, which takes no arguments.
                prepare();
                controller.loadAndShow();
                // The store's view is not handed out by loadAndShow, so the shared controller
                // stands for it, the same one for each store window.
                return refTo<Owner>(&controller);
            }};
}
// `show` picks the page of the gift store by its method, and `friends` says how many friends the
// player has there.
NamedWindow gift(const char* name, StoreGiftController::Show show, int friends = 14) {
    return {name, [=] {
                auto& gifts = StoreGiftController::getInstance();
                gifts.hide();
                // An empty model, so that friends added for an earlier window are not counted
                // again.
                FriendsController::getInstance().model = make<FriendsModel>();
                // With 0 friends the list would have no front, so nobody is chosen then.
                if (friends > 0) gifts.setCurrentFriend(Friends::add(friends, true).front());
                // Friend and package are both set before the page is shown, as `show` is called
                // without arguments.
                gifts.currentPackageId = "CRPKEN_3";
                (gifts.*show)();
                return refTo<Owner>(&gifts);
            }};
}
NamedWindow receivedGift(const char* name, const char* packageId, bool isFromFriend) {
    return {name, [=] {
                auto& gifts = StoreGiftController::getInstance();
                gifts.currentGift = make<StoreGiftItemModel>(Value::Object{{"id", "1"}, {"package", packageId}});
                // For a stranger's gift `from` stays as the new gift has it.
                if (isFromFriend) gifts.currentGift->from = Friends::add(1, true).front();
                // The view is made in the callback, once the pictures are loaded. It is not at
                // hand to be returned, so the controller is.
                Movies::load(Resource::CHRISTMAS_GIFTS, Resource::GIFTS, {&gifts, [] { make<StoreGiftFriendWinView>(); }});
                return refTo<Owner>(&gifts);
            }};
}
NamedWindow wheel(const char* name, int spinsTaken, bool turns = false) {
    return {name, [=] {
                auto& controller = DailySpinController::getInstance();
                // The count comes before init, so that the wheel is set up with it: 0 spins taken
                // for the free wheel, 1 for the paid one.
                controller.spinCount = spinsTaken;
                controller.init();
                // The button can be found only after init has set up the wheel. The cast is not
                // checked, so whatever bears this name has to be a Button. Its trigger is called
                // directly, without a touch.
                if (turns) static_cast<Button*>(findButton("$button"))->onTrigger.call();
                return refTo<Owner>(&controller);
            }};
}
// Like the other functions that raise an offer, it is handed to `store` and runs between the
// clearing of the old offers and the loading.
void promotePower() {
    StoreData::IS_POWER = true;
    LevelController::getInstance().loadLevel("36");
}
void promoteBooster() {
    // The flag does not say which booster is promoted, so the name always goes with it.
    StoreData::IS_BOOSTER = true;
    StoreData::boosterName = BoosterNames::EXTRA_BOMB_MOVES;
}
void offerDeal() {
    // The deal's controller is set up before the flag announces a deal.
    DailyDealController::getInstance().init();
    StoreData::IS_DEAL = true;
}
NamedWindow pack(const char* name, std::function<void()> raiseOffer) {
    // Both steps run inside the `prepare` of `store`: first the offer is raised, then the purchase
    // is prepared for it. "starter-pack" raises none, so it gets what is left when the offers have
    // been ended.
    return store(name, [=] {
        raiseOffer();
        PackPurchase::prepare();
    });
}
void offerValentines() {
    // A day in the next year lies ahead of now whatever today's date is, while the same day in
    // this year may be over. The clock is not set back here afterwards.
    Steps::setDate(LocalTime{.year = LocalTime::now().year + 1, .month = 1, .day = 14, .hours = 10}.date());
    // `store` has just lowered this flag, so it is raised again here.
    PackUtil::isValentines = true;
}

NamedWindow dailyChallenge(const char* name, int stage) {
    return {name, [=] {
                // The view reads the stage from shared state, so it is set first. FINISHED in its
                // place gives the challenge that has been won.
                DailyChallengeUtil::currentLevel = stage;
                return make<DailyChallengeView>();
            }};
}
Ref<Owner> secondDailyOffer() {
    DailyChallengeUtil::currentLevel = 2;
    return make<DailyChallengeContinueView>(playedLevel(7, 0), CallbackWith<bool>{});
}

// The words of the day, of which the first and the last have been found.
void setDayWords(bool isReceived) {
    auto& day = WordDayController::getInstance();
    // The data has to be set first, since the next line needs the model. The found words are then
    // put in directly, which leaves SNOW open even when the prize counts as received.
    day.setData(Value::Object{{"words", Value::List{"MOON", "SNOW", "WARM"}}, {"received", isReceived}});
    day.model->wordsComplete = {"MOON", "WARM"};
}
NamedWindow wordOfTheDay(const char* name, bool isReceived) {
    return {name, [=] {
                setDayWords(isReceived);
                return make<WordDayView>();
            }};
}
Ref<Owner> lostDayWords() {
    setDayWords(false);
    // No callback is given here. The short advance of time that follows lets the loading go on
    // before the view is made.
    Movies::load(Resource::CHALLENGE, Resource::CHALLENGE, {});
    Steps::advance(0.1);
    const auto level = playedLevel(7, 0);
    // The mode is entered only for the making of the view, after the level has been loaded. It
    // goes back to the map before the return, or the windows opened later would be made in the
    // mode of words.
    LevelMode::enter(LevelMode::words);
    const auto result = make<MobileLevelResultView>(level);
    LevelMode::enter(LevelMode::map);
    return result;
}

}

const std::vector<NamedWindow>& allWindows() {
    // Built at the first call and kept from then on. Helpers such as `detail` run at that time,
    // but they only wrap their arguments in a function.
    static const std::vector<NamedWindow> windows = {
        {"logo", [] { return make<PondwickLogoView>(classic()); }},
        {"preloader",
         [] {
             const auto view = make<PreloaderView>(classic());
             view->updateBar(2);
             return view;
         }},
        {"debug-panel", openDebugPanel},
        {"tips", [] { return make<GameLoaderView>(classic()); }},
        {"loading",
         [] {
             // Unlike the preloader, this view gets its container through `create` and not when it
             // is made.
             const auto view = make<DataLoaderView>();
             view->create(classic());
             return view;
         }},
        {"connection", [] { return make<ConnectionErrorView>(true); }},
        {"update", [] { return make<UpdateAppView>(true); }},
        {"quit", [] { return make<LevelQuitView>(true); }},
        detail("level", 7),
        detail("level-two-goals", 36),
        detail("level-owl", 10),
        result("won", 7, 3),
        result("won-badly", 7, 1),
        result("won-owl", 20, 2),
        result("lost", 7, 0),
        result("lost-two-goals", 36, 0),
        result("lost-owl", 10, 0),
        offer("continue", 7, false),
        offer("continue-bomb", 7, true),
        dailyChallenge("daily-challenge", 2),
        dailyChallenge("daily-challenge-won", DailyChallengeUtil::FINISHED),
        {"daily-challenge-continue", secondDailyOffer},
        {"word-challenge", [] { return make<VirividChallengeView>(); }},
        {"word-challenge-lost", lostDayWords},
        wordOfTheDay("word-of-the-day", false),
        wordOfTheDay("word-of-the-day-received", true),
        {"endless",
         [] {
             return make<VirividChallengeDetailView>(VirividChallengeModel{"chars", 12, 15, 128450});
         }},
        {"last-level", [] { return make<LevelChapterCompleteView>(); }},
        {"play-with-friends", [] { return make<FacebookConnectView>(); }},
        {"inbox-one", [] { return Friends::openInbox(1); }},
        {"inbox-other-games", [] { return Friends::openInbox(1, true); }},
        {"inbox", [] { return Friends::openInbox(60); }},
        {"send-lives", [] { return Friends::openInvite(5, false); }},
        {"invite", [] { return Friends::openInvite(50, true); }},
        {"passed-points", Friends::openPassPoints},
        {"passed-level", Friends::openPassLevel},
        {"help-all", Friends::openRanking},
        {"requests-sent", [] { return make<FriendConfirmationView>(classic()); }},
        {"requests-not-sent", [] { return make<FriendErrorView>(classic(), "21"); }},
        {"daily-prize", [] { return make<DailyRewardView>(1); }},
        {"daily-prize-3", [] { return make<DailyRewardView>(3); }},
        {"daily-prize-5", [] { return make<DailyRewardView>(5); }},
        rating("rating", RatingData::LIKE),
        rating("rating-stars", RatingData::RATE),
        rating("rating-share", RatingData::RECOMMEND),
        {"other-game", openOtherGame},
        {"quests", [] { return openQuests(3); }},
        {"quests-last", [] { return openQuests(1); }},
        {"quest-done", [] { return make<QuestWinView>(loadQuests(1).getQuest(0)); }},
        {"reward", [] { return make<RewardView>(RewardType::GOLD, 100, Callback()); }},
        {"reward-power", [] { return make<RewardView>(RewardType::RAINBOW, 3, Callback()); }},
        {"reward-claimed", [] { return make<RewardView>(RewardType::USED, 100, Callback()); }},
        {"reward-expired", [] { return make<RewardView>(RewardType::EXPIRED, 0, Callback()); }},
        {"lives", [] { return make<HeartsOverView>(5); }},
        store("store", [] { UserDataController::getInstance().model.isPayingUser = true; }),
        store("store-starter", [] { UserDataController::getInstance().model.isPayingUser = false; }),
        store("store-super", [] { PackUtil::isSuperPack = true; }),
        store("store-champions", [] { PackUtil::isChampionsPack = true; }),
        store("store-friends",
              [] { StoreController::getInstance().friendsOrderData = Json::read(R"({"friends": [{"name": "Mariana"}]})"); }),
        store("store-shortage",
              [] { TransactionWarning::addGoldWarningSoon(UserDataController::getInstance().model.coins + 250, "hearts"); }),
        pack("starter-pack", [] {}),
        pack("super-pack", [] { PackUtil::isSuperPack = true; }),
        pack("champions-pack", [] { PackUtil::isChampionsPack = true; }),
        pack("valentines-pack", offerValentines),
        store("store-half-price", [] { StoreData::IS_50_OFF = true; }),
        store("power-promotion", promotePower),
        store("booster-promotion", promoteBooster),
        store("gold-promotion", [] { StoreData::IS_PROMOTION = true; }),
        store("daily-deal", offerDeal),
        gift("gift", &StoreGiftController::showBuy),
        gift("gift-friends", &StoreGiftController::showSelectFriend),
        gift("gift-no-friends", &StoreGiftController::showSelectFriend, 0),
        gift("gift-packages", &StoreGiftController::showOptions),
        gift("gift-sent", &StoreGiftController::showFriendSent),
        receivedGift("gift-received", "CRPKEN_2", true),
        receivedGift("gift-from-stranger", "CRPKEN_1", false),
        wheel("wheel", 0),
        wheel("wheel-paid", 1),
        wheel("wheel-turning", 0, true),
        {"wheel-prize", [] { return make<DailySpinRewardView>(Callback(), DailySpinController::prizes[6]); }},
    };
    // Callers see the list that Events gives back, not the one above. It is made once too, so
    // references to it stay good.
    static const auto all = Events::withWindows(windows);
    return all;
}

Ref<Owner> openWindow(std::string_view name) {
    std::string names;
    for (const auto& window : allWindows()) {
        // The name must match in full: "won" does not open "won-badly". Of two windows with the
        // same name only the first could be opened.
        if (window.name == name) return window.open();
        names += " " + window.name;
    }
    // The loop has gone through the whole list by now, so `names` holds all of them, each after a
    // space.
    throw std::runtime_error("The windows:" + names);
}
