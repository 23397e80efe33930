/*
 * Follows changes of gold and lives from UserDataController to their two listeners: the interface
 * and the product analytics. TopBar gathers UPDATE_VALUE events and Notebook stands in for the
 * analytics client, both as one line of text. Reading that text also empties it, so an expectation
 * covers just what happened since the one before.
 */
#include <gtest/gtest.h>

#include "base/analytics/MixpanelController.h"
#include "base/analytics/MixpanelUtil.h"
#include "base/config/FeatureUtil.h"
#include "base/player/InventoryController.h"
#include "base/player/UserInterfaceEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "game/level/flow/LevelController.h"
#include "runtime/value/Json.h"
#include "tests/base/player/Profile.h"

namespace {

// Hears what the top bar would show.
struct TopBar : Owner {
    std::string seen;
    void build() { EventBroadcaster::addEventListener(UserInterfaceEvent::UPDATE_VALUE, this, &TopBar::onUpdate); }
    void onUpdate(const UserInterfaceEvent& event) { seen += Text::join(event.valueType, " ", event.value, "; "); }
    std::string take() { return std::exchange(seen, ""); }
};

// Notes events of the product analytics, "SinkTransaction power hammer 1".
struct Notebook : AnalyticsStandIn {
    Notebook() : AnalyticsStandIn("test") {}
    std::string seen;
    // Keeps tracked events and drops other kinds of message; the callback is not called. A
    // property that is absent adds empty text, which is why some expected lines end in a space
    // before the semicolon.
    void send(std::string_view what, const Value& details, CallbackWith<bool>) override {
        if (what != "track") return;
        const auto& properties = details["properties"];
        seen += Text::join(details["event"].toText(), " ", properties["Type"].toText(), " ", properties["Name"].toText(), " ",
                           properties["ItemAmount"].toText(), ";");
    }
};

}

TEST(Gold, ComesAndGoes) {
    const StorageFolder home;
    auto& player = start();
    const auto bar = make<TopBar>();
    // A change by nothing is not announced for gold, whereas the lives below do announce a 0.
    player.changeCoinsAmount(0);
    EXPECT_EQ(bar->take(), "");
    player.changeCoinsAmount(-900);
    // Leaves 1000 - 900 + 20 = 120 coins, the last 20 without an event, so the limits of canBuy
    // can be tried at 121 and 120.
    player.changeCoinsAmount(20, {.updateInterface = false});
    EXPECT_EQ(bar->take(), "gold -900; ");

    EXPECT_FALSE(player.canBuy(121, true));
    // With false as its second argument canBuy just answers; with true it also takes the gold.
    EXPECT_TRUE(player.canBuy(120, false));
    EXPECT_EQ(player.model.coins, 120);
    EXPECT_TRUE(player.canBuy(120, true));
    EXPECT_EQ(player.model.coins, 0);
    EXPECT_EQ(bar->take(), "gold -120; ");

    player.changeHeartsAmount(-1, true, true);
    // From 4 lives there is room for one more, so the event tells the 1 that was really added and
    // not the 3 asked for.
    player.changeHeartsAmount(3, true, true);
    player.changeHeartsAmount(0, true, true);
    EXPECT_EQ(bar->take(), "heart -1; heart 1; heart 0; ");
}

TEST(Gold, IsReportedByWhatItWasFor) {
    const StorageFolder home;
    auto& player = start();
    // The purchases below cost 2880 together, more than the 1000 a guest begins with. This gain
    // comes before the notebook is in place and so leaves no entry in it.
    player.changeCoinsAmount(100'000);
    InventoryController::getInstance().init(Value::List{Value::Object{{"itemId", "power_hammer"}, {"quantity", 1}}});
    const auto notebook = std::make_shared<Notebook>();
    MixpanelController::getInstance().client = notebook;
    FeatureUtil::setData(
        Json::read(R"([{"name": "MixpanelSinkTransaction", "status": "on"}, {"name": "MixpanelFlowTransaction", "status": "on"},
        {"name": "MixpanelUseConsumable", "status": "on"}, {"name": "MixpanelReceiveConsumable", "status": "on"}])"));
    // The number ends up in the name of the continue purchase, here continue_1.
    MixpanelUtil::continues = 1;

    const struct {
        // The sign picks the event: spending is told as SinkTransaction, a gain as
        // FlowTransaction, which carries no amount.
        int difference;
        const char *reason, *told;
    } cases[] = {
        {-450, "power_hammer", "SinkTransaction power hammer 1;ReceiveConsumable power hammer 1;UseConsumable power hammer ;"},
        {-400, "power_suffle", "SinkTransaction power shuffle 1;"},
        {-90, "extra_moves", "SinkTransaction booster extra_moves 1;"},
        {-480, "hearts", "SinkTransaction hearts hearts 2;"},
        {-890, "power_promotion_magic_piece", "SinkTransaction promotion promotion_wand 3;"},
        {-500, "continue", "SinkTransaction continue continue_1 1;"},
        {-70, "friends_unlock", "SinkTransaction unlock unlock 1;"},
        {25, "daily_reward", "FlowTransaction daily_reward daily_reward ;"},
        {3150, "super_pack", "FlowTransaction deal deal ;"},
        {5, "", "FlowTransaction   ;"},
    };
    for (const auto& [difference, reason, told] : cases) {
        // The reason is matched as spelled, "power_suffle" included, and is turned into type, name
        // and amount: "hearts" for 480 gold is told as 2 items.
        player.changeCoinsAmount(difference, {.reason = reason});
        EXPECT_EQ(std::exchange(notebook->seen, ""), told) << reason;
    }
    EXPECT_EQ(MixpanelUtil::getNameByType("continue", true), "continue_2");
    EXPECT_EQ(MixpanelUtil::getPurchaseReasonName("new_chance"), "continue1");
}
