// What players buy with money: whether an order is real, what a pack holds, and when somebody last paid.
#include <algorithm>

#include "runtime/core/Text.h"
#include "standin/server/Subject.h"

namespace {

constexpr double ONE_HOUR = 3600 * 1000;
// The super and the champions pack, by their products and by their gold before the bonus.
constexpr std::string_view GROWING_PRODUCTS[] = {"SPEN_2", "SPBR_2", "SPEN_3", "SPBR_3"};
constexpr int GROWING_PACKS[] = {3150, 6480};

// The store's stand-in begins each token with its product.
Value validate(ServiceCall& call) {
    const auto product = call.parameters["productId"].toText();
    if (call.server.content["products"][product].isNull()) throw Refusal("no such product", Refusal::NOT_FOUND);
    if (!call.parameters["purchaseToken"].toText().starts_with(product + "-")) throw Refusal("no such order");
    return {};
}

int hoursSincePurchase(ServiceCall& call) {
    const auto last = call.server.first("SELECT MAX(time) AS time FROM purchases WHERE account = :account",
                                        {{":account", call.player().socialId}})["time"];
    return last.isNull() ? 0 : std::max(Value((call.server.now.milliseconds - last.toNumber()) / ONE_HOUR).toInt(), 0);
}

// The game offers a pack for the days that it was last told of. It reports the purchase first and the pack later, perhaps in another run:
// so those days are noted, and stay as they are from the purchase until the pack arrives.
void noteOffer(ServiceCall& call) {
    call.server.run("INSERT OR IGNORE INTO pack_offers VALUES (:account, :days, FALSE)",
                    {{":account", call.player().socialId}, {":days", hoursSincePurchase(call) / 24}});
}

Value getTimeSincePurchase(ServiceCall& call) {
    call.server.run("DELETE FROM pack_offers WHERE account = :account AND NOT is_bought", {{":account", call.player().socialId}});
    noteOffer(call);
    return Value::Object{{"timePurchase", hoursSincePurchase(call)}};
}

Value syncPurchase(ServiceCall& call) {
    noteOffer(call);
    if (std::ranges::count(GROWING_PRODUCTS, call.parameters["id"].toText()))
        call.server.run("UPDATE pack_offers SET is_bought = TRUE WHERE account = :account", {{":account", call.player().socialId}});
    call.player().set("paying", true);
    call.server.run("INSERT INTO purchases VALUES (:account, :product, :price, :currency, :reason, :time)",
                    {{":account", call.player().socialId},
                     {":product", call.parameters["id"].toText()},
                     {":price", call.parameters["price"].toNumber()},
                     {":currency", call.parameters["currency"].toText()},
                     {":reason", call.parameters["reason"].toText()},
                     {":time", call.server.now.milliseconds}});
    return {};
}

// A tenth more after 7 days without a purchase, and again after 14, 28 … 448.
Value savePack(ServiceCall& call) {
    const auto& player = call.player();
    const auto& pack = call.parameters["packData"];
    int gold = pack["coins"].toInt();
    if (gold <= 0) throw Refusal("no pack");
    noteOffer(call);
    const Value::Object account = {{":account", player.socialId}};
    const int days = call.server.first("SELECT days FROM pack_offers WHERE account = :account", account)["days"].toInt();
    call.server.run("UPDATE pack_offers SET days = 0, is_bought = FALSE WHERE account = :account", account);
    if (std::ranges::count(GROWING_PACKS, gold)) {
        for (int step = 0; step < 7 && days > 7 << step; step++) gold = gold * 11 / 10;
    }
    player.addGold(gold);
    for (const auto& item : pack["items"].list()) player.addItem(item["id"].toText(), item["amount"].toInt());
    return {};
}

Value getFriendsWhoBought(ServiceCall& call) {
    Value::List friends;
    for (const auto& other : call.friends()) {
        if (other.get("paying").toBool()) friends.push_back(Value::Object{{"name", other.name()}, {"facebook_id", other.socialId}});
    }
    return Value::Object{{"friends", friends}};
}

const Subject purchases({
    .tables = {"CREATE TABLE IF NOT EXISTS purchases (account TEXT, product TEXT, price REAL, currency TEXT, reason TEXT, time REAL)",
               "CREATE TABLE IF NOT EXISTS pack_offers (account TEXT PRIMARY KEY, days INTEGER, is_bought BOOLEAN)"},
    .services = {{"mobile/validate_android_purchase", validate},
                 {"Mobile/sync_purchase", syncPurchase},
                 {"Object/time_since_purchase", getTimeSincePurchase},
                 {"Inventory/save_pack", savePack},
                 {"Facebook/friends_order", getFriendsWhoBought}},
});

}
