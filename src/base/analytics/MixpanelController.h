#pragma once
#include "runtime/core/Text.h"
#include "runtime/services/Analytics.h"

struct TrackedLevel;

// Tells the service Mixpanel how players get on, each event behind a feature switch of its own. Nobody calls init(): without it there is no
// client, and everything here does nothing.
class MixpanelController : public Owner {
public:
    static MixpanelController& getInstance() { return single<MixpanelController>(); }

    Ref<Analytics> client;  // none before init()

    // `currencyRate` turns prices of Brazil into those that are reported.
    void init(std::string_view platform, std::string_view gameName, double currencyRate, std::string_view source);
    static std::string token();

    // Who plays, and on what

    void registerGame();
    void registerDefaultData();
    void install();
    void identify(std::string_view userId);
    void alias(std::string_view userId);
    void setUserProperties(int friendsPlaying);
    void setSource(const Value& source);
    void registerAdData();
    void registerAgeData(const Value& range);
    void setAB(std::string_view group, std::string_view testId);

    void updateMaxLevel(int level);
    void updateGold(int gold);
    void updateLives(int lives);
    void updateSound(std::string_view kind, bool on);  // of SoundType

    // What happens

    void initSession();
    void startLevel(const TrackedLevel& level);
    struct LevelEnd {
        const TrackedLevel& level;
        std::string_view result;  // "win", "quit" or "lose"
        int stars = 0, points = 0;
        Value::List words;
        int continues = 0, movesLeft = 0;
    };
    void endLevel(const LevelEnd& end);
    void finishChapter(int chapter);

    struct Purchase {
        std::string_view type = "", reason = "", name = "", status = "";
        int level = 0, amount = 0;
        double cashAmount = 0;
        std::string_view currency = "";
        Value::List items = {};
    };
    void purchase(Purchase purchase);
    void sinkTransaction(std::string_view type, std::string_view name, std::string_view status, int level, int amount, int itemAmount);
    void flowTransaction(std::string_view type, std::string_view name, std::string_view status, int level, int amount);
    void useConsumable(std::string_view type, std::string_view name, int level);
    void receiveConsumable(std::string_view type, std::string_view name, int level, int amount);

    void unlock(int chapter, std::string_view type, int amount);
    void share(std::string_view type, std::string_view action);
    void sendInvites(std::string_view origin, int count, std::string_view action);
    void sendLives(std::string_view origin, int count, std::string_view action);
    void requestLives(int friendsSelected);
    void useInbox(std::string_view origin, int items, int livesAccepted, int livesSent, int unlocksAccepted, std::string_view action);
    void completeQuest(std::string_view name, int level, std::string_view goal, int goalAmount);
    void checkQuest(int level, Value::List rewards, int activeQuests);
    void hidePackWindow(std::string_view type, std::string_view action, int seconds);
    void provideFeedback(std::string_view action);

private:
    // False when there is no client, or the event's switch is off.
    bool event(const std::string& name, Value::Object properties);
    // Rides on every event from now on.
    void always(const std::string& name, const Value& value);
    // Of the player's profile at the service: "set", "setOnce", "union", "increment" or "trackCharge".
    void people(const char* operation, const std::string& name, const Value& value);
    std::string ofGame(std::string_view name) const { return Text::join(gameName, " ", name); }
    void send(const std::string& what, const Value& details, const Callback& arrived = {});

    std::string platform, gameName, source, proxy;
    double currencyRate = 1;
};
