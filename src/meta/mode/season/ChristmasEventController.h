#pragma once
#include "base/net/SyncController.h"
#include "meta/mode/season/ChristmasEventModel.h"
#include "runtime/core/Callback.h"

class ChristmasEventView;
class ServerWait;

// The seasonal event: twenty levels that are played in order from a window of their own, and a prize for winning them all.
class ChristmasEventController : public Owner {
public:
    static ChristmasEventController& getInstance() { return single<ChristmasEventController>(); }

    static constexpr std::string_view eventName = "valentines";
    static constexpr int LEVEL_OFFSET = 800;  // the level flow knows the event's first level as 801
    static constexpr int PRIZE_GOLD = 1000;
    static constexpr auto PRIZE_ID = "season:valentines";  // in the Ledger

    std::optional<ChristmasEventModel> model;  // none before init
    bool saveComplete = true;                  // false from a result until the server has confirmed it
    Ref<ChristmasEventView> view;              // while it is open

    // Asks for the player's records.
    void init();

    // Opens the window over the map, as soon as its movies and the records are there.
    void show();
    void hide(bool slidesOut = true);

    void saveLevel(int levelId, bool lost, const CallbackWith<const Value&>& callback = {});
    // Calls back when the last result is confirmed, or no longer worth waiting for.
    void afterSave(const Callback& then);

    // Claims the prize when all levels are won, and shows it until it has been collected.
    void collectReward();

private:
    void onArrival();
    void load();
    void fail();
    void onAnswer(const SyncController::Answer& answer);
    void addResult(int levelId, bool lost);
    void grantReward();
    void showReward();

    Ref<ServerWait> wait;  // of the window, for what it needs
    Ref<ServerWait> confirmation;
};
