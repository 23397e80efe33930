/*
 * Supplies the starter pack and the price texts, and credits a pack that was bought. grant() has
 * three ways of crediting: the starter pack as its test group has it, the seasonal packs through
 * creditSeasonal(), and the champions and super packs with a gold bonus. All three then end the
 * offer, refresh the powers and send the event. Nothing here remembers an earlier call, so it must
 * be called once for each paid purchase.
 */
#include "meta/store/pack/PackContents.h"

#include "base/config/ABTestController.h"
#include "base/config/PackUtil.h"
#include "base/player/InventoryController.h"
#include "base/player/PowerNames.h"
#include "base/player/UserDataController.h"
#include "engine/event/EventBroadcaster.h"
#include "game/power/PowersController.h"
#include "meta/store/deal/DailyDealController.h"
#include "meta/store/deal/DailyDealData.h"
#include "meta/store/pack/StoreStarterPackEvent.h"
#include "meta/store/sales/SalesController.h"
#include "meta/store/transaction/Transaction.h"
#include "meta/store/transaction/TransactionOptionsModel.h"
#include "runtime/core/Text.h"

namespace PackContents {
namespace {

// These amounts also stand in PackUtil's table. Changing them in one place only stops the build.
static_assert(SUPER.gold == PackUtil::GOLD_FROM_STORE[0] && CHAMPIONS.gold == PackUtil::GOLD_FROM_STORE[1]);

// In each row: gold, shuffles, wands, hammers, price and old price, then the group and the gold to
// show. The first row is also the fallback of getStarter(), so group A must stay there.
constexpr Starter STARTERS[] = {
    {{660, 2, 0, 1, {1.99, 0.99}, {9.99, 4.99}}, 'A', 660},       //
    {{1386, 3, 0, 2, {4.99, 2.99}, {14.99, 9.99}}, 'B', 1386},    //
    {{3465, 3, 0, 2, {9.99, 4.99}, {24.99, 14.99}}, 'C', 3465},   //
    {{7218, 3, 0, 2, {19.99, 9.99}, {49.99, 29.99}}, 'D', 7128},  //
    {{14388, 4, 0, 3, {39.99, 19.99}, {99.99, 59.99}}, 'E', 14388},
};

// The server hears of it in one record, with the gold before its bonus.
void credit(const Pack& pack, int gold, std::string_view reason) {
    auto& inventory = InventoryController::getInstance();
    const std::pair<std::string_view, int> powers[] = {
        {PowerNames::SHUFFLE, pack.shuffles}, {PowerNames::SPECIAL_PIECE, pack.wands}, {PowerNames::HAMMER, pack.hammers}};
    Value::List items;
    for (const auto& [id, amount] : powers) {
        // A power that the pack lacks is left out of the record too, as the wands are for each
        // starter pack.
        if (amount == 0) continue;
        inventory.updateModel(id, amount);
        items.push_back(Value::Object{{"id", id}, {"amount", amount}});
    }
    inventory.savePack(Value::Object{{"coins", pack.gold}, {"items", items}});
    // Not synced, because the record above already carries the coins.
    UserDataController::getInstance().changeCoinsAmount(gold, {.sync = false, .reason = std::string(reason)});
}

void creditSeasonal(std::string_view type) {
    auto& inventory = InventoryController::getInstance();
    // Unlike credit(), this sends no common record: the gold and each power are changed by a call
    // of their own.
    UserDataController::getInstance().changeCoinsAmount(SEASONAL.gold, {.reason = "valentines_pack"});
    inventory.changeAmount(PowerNames::SHUFFLE, SEASONAL.shuffles);
    inventory.changeAmount(PowerNames::HAMMER, SEASONAL.hammers);
    if (type == Transaction::SALES_PACK) SalesController::getInstance().savePurchase(PackUtil::event);
    DailyDealController::getInstance().receiveDeal(DailyDealData::INFINITE_HEARTS);
}

}

std::string Price::getText(std::string_view currency) const {
    // Whatever isn't reais gets the amount in dollars.
    return StoreCurrencyUtil::getPrice(currency, Text::of(currency == StoreCurrencyUtil::BRL ? reais : dollars));
}

const Starter& getStarter() {
    const auto group = ABTestController::getInstance().getTestGroup("starter_pack_value");
    const auto found = std::ranges::find_if(STARTERS, [&](const Starter& starter) { return group == Text::of(starter.group); });
    return found == std::end(STARTERS) ? STARTERS[0] : *found;
}

void grant(std::string_view type) {
    if (type == Transaction::STARTER_PACK) {
        // From now on PackOffer no longer answers with the starter pack, but goes by the days
        // since the last purchase.
        UserDataController::getInstance().model.setPayingUser(true);
        credit(getStarter(), getStarter().gold, "starter pack");
    } else if (type == Transaction::SALES_PACK || type == Transaction::VALENTINES_PACK) {
        creditSeasonal(type);
    } else {
        // Any type that isn't named in this chain is credited as the super pack, so a new pack
        // needs a branch of its own.
        const Pack& pack = type == Transaction::CHAMPIONS_PACK ? CHAMPIONS : SUPER;
        credit(pack, PackUtil::getGoldAmount(pack.gold), type);
    }
    PackUtil::endOffer();
    PowersController::getInstance().updatePowers();
    // Sent last, so that listeners find the pack credited and the offer ended.
    EventBroadcaster::broadcastEvent(StoreStarterPackEvent(StoreStarterPackEvent::SUCCESS));
}

}
