#pragma once
#include "base/config/Configuration.h"
#include "base/net/RequestError.h"
#include "runtime/time/Steps.h"

// Everything that the game asks of its server and tells it: a function for each service, with who may send it and what it sends. A reply
// reaches the callback as it came. If its gate forbids a call, no callback is called; if the call fails, only `otherwise`.
class GameRequestController : public Owner {
public:
    static GameRequestController& getInstance() { return single<GameRequestController>(); }

    static Assets assets() { return Configuration::assets(); }
    static Sections sections() { return Configuration::sections(); }

private:
    using String = std::string_view;
    using Record = Value::Object;

    enum Gate {
        FREE = 0,    // always sent, for guests too
        LOGIN = 1,   // only while the player is signed in; where it is queued, the device's account is enough
        TOKEN = 2,   // sent with the social network's access token, if there is one
        READ = 4,    // a remoting call that changes nothing: it is never stored
        QUEUED = 8,  // where the device has an account, signed in just now or not, it is stored in this step and sent from the queue; a
                     // guest's is sent at once, or not at all with LOGIN
        OWNED = 16,  // the same, and it changes what the account owns: such calls keep their order, and the account's record waits for them
    };

    enum Way { SEND, QUEUE, DROP };
    static Way findWay(int gates);

    // Lost when all attempts fail, unless it is queued.
    void http(String service, int gates, Record parameters, OnReply then = {}, OnError otherwise = {}, int attempts = 5);
    // When all attempts fail, `otherwise` is called, and the call is stored, unless it is READ or a guest's OWNED.
    void amf(String service, int gates, Record parameters, OnReply then = {}, OnError otherwise = {}) {
        remoting(service, gates, std::move(parameters), then, otherwise);
    }
    void amf(String service, int gates, OnReply then = {}, OnError otherwise = {}) { remoting(service, gates, {}, then, otherwise); }
    void remoting(String service, int gates, Value parameters, const OnReply& then, const OnError& otherwise);

    static Record data(Value content) { return {{"data", std::move(content)}}; }
    static Record user(Record changes) { return data(Record{{"user", std::move(changes)}}); }
    static Date now() { return Steps::date(); }

public:
    // Login, and what the game begins with

    void saveToken(String token, OnReply then, OnError otherwise);
    void checkLogin();
    void getOptimizedGameInit(OnReply then, OnError otherwise) { http("object/find", FREE, data("user,level"), then, otherwise); }
    void getFriendsData(OnReply then) { http("object/find", FREE, data("friend"), then); }
    void getInventoryData(OnReply then, OnError otherwise = {}) { http("object/find", FREE, data("inventory"), then, otherwise); }
    void getHoldings(OnReply then, OnError otherwise) { http("object/find", FREE, data("user,inventory"), then, otherwise); }
    void getGameInit(OnReply then) { http("object/find", TOKEN, data("user,level,friend,inventory"), then); }
    void getUserInitData(String part, OnReply then) { http("object/find", FREE, data(Value::List{part}), then); }
    // What was reached on this device, for the player's record: {data: {max_level, stages: [{stage, points, stars}]}}.
    void syncObject(const Value& progress, OnReply then) { http("Object/sync", FREE, progress.object(), then); }
    void loadConfig(OnReply then) { amf("game/config", READ, then); }
    void sendLog(String message) { http("log/add", LOGIN, {{"message", message}}, {}, {}, 1); }

    // The player's record

    void addHearts(int amount, OnReply then = {}) {
        amf("object/save", TOKEN | LOGIN | OWNED, user({{"hearts", amount}, {"hearts_date", now()}}), then);
    }
    void heartsUpdateDate() { amf("object/save", OWNED, user({{"hearts_date", now()}})); }
    void saveDailySpinDate() { amf("object/save", OWNED, user({{"daily_spin", now()}})); }
    void saveCoins(int difference, OnReply then = {});
    void saveDaily(const Value& daily, OnReply then = {}) { amf("object/save", TOKEN | LOGIN | OWNED, user({{"daily", daily}}), then); }
    void saveDailyReward(int amount, OnReply then = {});
    void syncMetricsTutorialLevel1Step1(bool saw, OnReply then = {}) {
        amf("object/save", LOGIN, user({{"metrics", Record{{"tutorial_pass1_stage1_saw", saw}}}}), then);
    }
    void syncMetricsLastTimeEnteredLevel(String text, OnReply then = {}) {
        amf("object/save", LOGIN, user({{"last_started_level", text}}), then);
    }
    void saveFacebookConnectReward(OnReply then = {}) { amf("object/save", TOKEN | OWNED, user({{"has_facebook_connect", true}}), then); }
    void saveContinue() { amf("object/save", TOKEN | OWNED, user({{"used_first_continue", true}})); }
    void saveLastAction(Value levelId, int index, String action) {
        amf("object/save", TOKEN | LOGIN, user({{"last_action", Record{{"level_id", levelId}, {"number", index}, {"action", action}}}}));
    }
    void saveEventReward(const std::string& type, OnReply then = {}) {
        amf("object/save", OWNED, user({{"date", now()}, {"event_progress", Record{{type, true}}}}), then);
    }
    void saveUserEmail(String email, OnReply then = {}) {
        amf("object/save", FREE, user({{"email", email}, {"email_updated_at", now()}}), then);
    }
    void saveValentinesSale(OnReply then = {}) { amf("object/save", OWNED, user({{"valentines_sale", true}}), then); }
    void saveStarterPack() { amf("object/save", LOGIN | OWNED, user({{"has_starter_pack", true}})); }
    void getUserStars(OnReply then) { amf("user/stars", READ, then); }

    // Levels. Each play has an id, from generateInstance: `type` is "LEVEL_007", "VERSUS_007" or "CHALLENGE_".

    struct LevelResult {
        std::string levelId, sectionId, number;
        int points = 0, stars = 0;
        std::string maxLevel, lastPlayedLevel;
    };
    void generateInstance(String type, OnReply then) { amf("instance/generate", TOKEN | LOGIN | READ, {{"type", type}}, then); }
    void stopInstance(OnReply then = {}) { http("instance/stop", FREE, {}, then); }
    void syncLevelResults(const LevelResult& result, OnReply then = {});
    void saveRecord(Value levelId, bool lost, bool isClose);
    void saveLevelLog(Value levelId, bool lost, bool isClose, OnReply then = {});
    void saveLevelInfo(const Value& record, OnReply then = {}) { amf("object/save_level_info", LOGIN, data(record), then); }
    void saveLossLog(const Value& record, OnReply then = {});
    void saveReplayData(String replay, Value levelId, OnReply then = {}) {
        amf("object/save", FREE, data(Record{{"replay", Value::List{Record{{"level_id", levelId}, {"data", replay}}}}}), then);
    }

    // Gold, hints, inventory

    void saveGoldLog(Value levelId, int coinsAdded, int balanceAfter, String reason = "", OnReply then = {}) {
        const Record entry = {
            {"level_id", levelId}, {"created_at", now()}, {"coins_added", coinsAdded}, {"coins", balanceAfter}, {"message", reason}};
        amf("object/save_gold_log", LOGIN | QUEUED, data(entry), then);
    }
    struct HintUse {
        int appeared = 0, used = 0, amount = 0, amountUseful = 0, plays = 0, victory = 0;
        bool isChallenge = false;
    };
    void saveHintLog(Value levelId, const HintUse& use, OnReply then = {});
    // `amount` is the change; below 0 when some were spent.
    void updateInventoryItem(Value id, int amount, bool create = false, OnReply then = {});
    void saveInventoryPack(const Value& pack) { amf("Inventory/save_pack", LOGIN | OWNED, {{"packData", pack}}); }

    // Experiments

    void getTestGroupData(OnReply then) { http("AbTest/list", FREE, {}, then); }
    void getTestScenarioData(OnReply then) { http("AbTest/scenarios", FREE, {}, then); }
    void getMobileTestScenarioData(Value deviceId, OnReply then) { http("AbTest/mobile_scenarios", FREE, {{"device_id", deviceId}}, then); }
    void saveTestLog(Value levelId, String group = "", String message = "", OnReply then = {}) {
        const Record entry = {{"level_id", levelId}, {"created_at", now()}, {"test_group", group}, {"message", message}};
        amf("object/save_test_message", LOGIN, data(entry), then);
    }

    // Friends and their gifts

    void getReceivedGifts(OnReply then) { http("Facebook/gifts", TOKEN | LOGIN, {}, then); }
    void checkSentGift(OnReply then) { http("Facebook/gift_sent", TOKEN | LOGIN, {}, then); }
    // {gift_id, facebook_id: [who gets it], request_id}
    void sendGift(const Value& gift, OnReply then = {}) { http("Facebook/gift_send", LOGIN | QUEUED, gift.object(), then); }
    void receiveGift(Value id, OnReply then = {}) { amf("Facebook/gift_receive", TOKEN | LOGIN | OWNED, {{"id", id}}, then); }
    void receiveAllGifts(Value::List ids, OnReply then = {}) {
        amf("Facebook/gift_receive_all", TOKEN | LOGIN | OWNED, {{"ids", ids}}, then);
    }
    void getNonPlayingFriends(int limit, OnReply then) {
        http("Facebook/invitable_friends", TOKEN | LOGIN, data(Record{{"limit", limit}}), then);
    }
    void getFriendsCount(OnReply then) { http("Facebook/friends_count", TOKEN | LOGIN, {}, then); }
    void getFriendsOrder(OnReply then, OnError otherwise = {}) { amf("Facebook/friends_order", LOGIN | READ, then, otherwise); }
    // `digest` is made of the list of friends.
    void updateFriends(String digest, OnReply then = {}) { amf("Facebook/friend", TOKEN | READ, {{"token", digest}}, then); }
    void getUserLike(OnReply then) { amf("Facebook/like", LOGIN | READ, then); }
    void getPointsTotalRankingByLevelID(int levelId, OnReply then) {
        const Record asked = {{"period", "total"}, {"attribute", "points"}, {"object", "level"}, {"object_id", levelId}, {"friends", true}};
        amf("ranking/get", TOKEN | LOGIN | READ, asked, then);
    }
    void shareImage(Value::Bytes jpeg, String description, String word, OnReply then = {}) {
        amf("Facebook/share_image", LOGIN, {{"byteArray", std::move(jpeg)}, {"description", description}, {"word", word}}, then);
    }
    void trackLongestWord(String word, String type = "create") {
        amf("Facebook/longest_word_tracking", FREE, {{"word", word}, {"type", type}});
    }
    void savePlatform(String platform) { amf("Mobile/save_platform", FREE, {{"platform", platform}}); }
    void saveSource(int maxLevel, String type = "level");
    void saveShareLog(String type, int saw, int showed = 0, int shared = 0, OnReply then = {}) {
        amf("Object/save_share_log", FREE, data(Record{{"type", type}, {"saw", saw}, {"showed", showed}, {"shared", shared}}), then);
    }
    void getLink(OnReply then) { amf("Link/create", FREE, then); }
    void getLinkFriends(OnReply then) { amf("Link/farm_get", READ, then); }
    void setLinkViewed(Value::List ids, OnReply then = {}) { amf("Link/farm_view", FREE, {{"ids", ids}}, then); }

    // Store, sales and purchases

    // "infinite_hearts" or "infinite_hearts_half"
    void saveDailyDeal(String type, OnReply then = {}, OnError otherwise = {}) {
        amf("Store/daily_deal", OWNED, {{"type", type}}, then, otherwise);
    }
    void getTimeSincePurchase(OnReply then, OnError otherwise = {}) { amf("Object/time_since_purchase", READ, Record(), then, otherwise); }
    void savePurchase(String id, Value price, String currency, String reason) {
        amf("Mobile/sync_purchase", LOGIN | OWNED, {{"id", id}, {"price", price}, {"currency", currency}, {"reason", reason}});
    }
    void getStoreGifts(OnReply then) { http("Store/get_gifts", FREE, {}, then); }
    void sendStoreGift(Value to, Value packageId, OnReply then = {}) {
        amf("Store/save_gift", OWNED, {{"userId", to}, {"packageId", packageId}}, then);
    }
    void redeemStoreGift(Value giftId, OnReply then = {}) { amf("Store/redeem_gift", OWNED, {{"giftId", giftId}}, then); }
    void getSalesData(OnReply then) { http("Sales/get_active", FREE, {}, then); }
    void saveSalesPurchase(String name, OnReply then = {}) { http("Sales/save_purchase", QUEUED, {{"tag", name}}, then); }
    void getStore(OnReply then) { http("store/products", FREE, {{"category", nullptr}}, then); }

    // Quests. Those that begin with "save" are for players who are logged in.

    void getQuests(OnReply then, OnError otherwise = {}) { http("Quest/list", FREE, {}, then, otherwise); }
    void progressQuest(Value id, int amount, OnReply then = {}) { amf("Quest/progress", FREE, {{"id", id}, {"amount", amount}}, then); }
    void completeQuest(Value id, OnReply then = {}) { amf("Quest/complete", FREE, {{"id", id}}, then); }
    void collectQuest(Value id, OnReply then = {}) { amf("Quest/collect", FREE, {{"id", id}}, then); }
    void saveQuests(Value id, int amount, OnReply then = {}) {
        amf("Quest/progress", LOGIN | OWNED, {{"id", id}, {"amount", amount}}, then);
    }
    void saveQuestComplete(Value id, OnReply then = {}) { amf("Quest/complete", LOGIN | OWNED, {{"id", id}}, then); }
    void saveQuestActive(Value id, OnReply then = {}) { amf("Quest/active", LOGIN | OWNED, {{"id", id}}, then); }
    void saveQuestCollect(Value id, OnReply then = {}) { amf("Quest/collect", LOGIN | OWNED, {{"id", id}}, then); }

    // Events, and challenges between friends

    void getEvents(OnReply then) { http("Event/get_active", FREE, {}, then); }
    void getProgress(OnReply then) { http("Event/get_progress", FREE, {}, then); }
    void saveProgress(Value eventId, const Value& progress, OnReply then = {}) {
        amf("Event/save_progress", OWNED, data(Record{{"id", eventId}, {"progress", progress}}), then);
    }
    void getEventLevels(String event, OnReply then) { http("Event/get_levels", TOKEN, {{"eventName", event}}, then); }
    void saveEventLevel(String event, Value levelId, bool lost, OnReply then = {}) {
        amf("Event/save_level", LOGIN | OWNED, data(Record{{"level_id", levelId}, {"event", event}, {lost ? "loses" : "wins", 1}}), then);
    }
    void versusRequestChallenges(OnReply then) { amf("Versus/challenges", LOGIN | READ, then); }
    // With a `challengeId` it is a rematch.
    void versusCreate(Value levelId, Value friendId, int challengerScore, String challengeId, OnReply then = {});
    void versusSave(Value challengeId, int score, OnReply then = {}) {
        amf("Versus/save_challenge", LOGIN, data(Record{{"challenge_id", challengeId}, {"score", score}}), then);
    }
    void versusClose(Value challengeId, OnReply then = {}) {
        amf("Versus/close_challenge", LOGIN, data(Record{{"challenge_id", challengeId}}), then);
    }

    // The word of the day

    void getDayWord(OnReply then);
    void saveDayWord(Value id, OnReply then = {});

    // Notifications and letters

    // `type` is "send", "cancel" or "access".
    void trackNotification(Value code, String type, String time, Value accessTime = {});
    // What was tracked offline: [{notification_id, type, created_at, accessed_at, group}]
    void syncNotificationTracking(const Value& list, OnReply then) { amf("Mobile/notification_sync", FREE, data(list), then); }
    void removeDailyRewardNotification(OnReply then) { amf("object/remove_daily_reward_notification", FREE, Record(), then); }
    void addDailyRewardNotification(OnReply then) { amf("object/add_daily_reward_notification", FREE, Record(), then); }
    void saveComingSoonEmail(String email, OnReply then = {}) { amf("email/coming_soon", FREE, {{"email", email}}, then); }
    void getComingSoonEmail(OnReply then) { amf("email/get_coming_soon", READ, then); }

    // How the game is played: the server only counts

    void sendWordMetric(int level, String language, Value::List words) {
        amf("Metrics/words", FREE, {{"level", level}, {"words", words}, {"language", language}});
    }
    void sendPowerUseMetric(String name, int level) { amf("Metrics/power_use", FREE, {{"name", name}, {"level", level}}); }
    void sendDailyChallengeMetric(String type, String language, String day = "", int challengeLevel = 0, int level = 0);
    // "show" or "share" of "user_level_pass", "user_ranking_pass" or "ask_for_share"
    void sendUserShareMetric(String type, String share) { amf("Metrics/user_share", FREE, {{"name", type}, {"share", share}}); }
    void sendInviteWindowMetric(String type, int amount = 0) { amf("Metrics/invite_window", FREE, {{"name", type}, {"quantity", amount}}); }
    void sendGiftWindowMetric(String type, int amount = 0) { amf("Metrics/gift_window", FREE, {{"name", type}, {"quantity", amount}}); }
    void sendInviteButtonMetric(String type, int amount = 0) { amf("Metrics/invite_button", FREE, {{"name", type}, {"quantity", amount}}); }
    void sendMusicSfxMetric(bool music, bool sfx) { amf("Metrics/music_sfx", FREE, {{"music", music}, {"sfx", sfx}}); }
    void sendPowerPromotionMetric(int level, String type = "view") {
        amf("Metrics/power_promotion", FREE, {{"level", level}, {"type", type}});
    }
    void sendUnlockPromotionMetric(int level, String type) { amf("Metrics/unlock_promotion", FREE, {{"level", level}, {"type", type}}); }
    void sendVersusButtonClickMetric() { amf("Metrics/versus_button", FREE, {{"name", "click"}}); }
};
