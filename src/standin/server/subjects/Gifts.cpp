// Lives and requests between friends. Made-up people take what they are sent at once, and answer one wish for a life a day.
#include <algorithm>

#include "runtime/core/Text.h"
#include "standin/server/Subject.h"

namespace {

constexpr auto LIFE = "4", WISH = "5", LIFE_IN_RETURN = "6";
constexpr size_t LONGEST_ID = 100, MADE_UP_HELPERS = 3;

Value::List getSentToday(ServiceCall& call, const Account& sender) {
    constexpr double TWO_DAYS = 2 * 24 * 3600 * 1000;
    const double now = call.server.now.milliseconds;
    // What lies in the future was sent while a clock was ahead. It counts as sent now, and no longer than anything else.
    call.server.run("UPDATE gifts SET sent = :now WHERE sender = :sender AND sent > :now", {{":sender", sender.socialId}, {":now", now}});
    auto gifts =
        call.server.run("SELECT id, type AS gift_id, recipient AS facebook_id, sent FROM gifts WHERE sender = :sender AND sent > :since",
                        {{":sender", sender.socialId}, {":since", now - TWO_DAYS}});
    std::erase_if(gifts, [&](const Value& gift) { return call.server.daysSince({gift["sent"].toNumber()}) > 0; });
    return gifts;
}

Value::List getSentToday(ServiceCall& call, const Account& sender, const Account& recipient, const char* type) {
    auto gifts = getSentToday(call, sender);
    std::erase_if(
        gifts, [&](const Value& gift) { return gift["facebook_id"].toText() != recipient.socialId || gift["gift_id"].toText() != type; });
    return gifts;
}

void insert(ServiceCall& call, const std::string& request, const std::string& type, const Account& sender, const Account& recipient) {
    const double now = call.server.now.milliseconds;
    call.server.run(
        "INSERT OR IGNORE INTO gifts (id, type, sender, recipient, sent, taken) VALUES (:id, :type, :sender, :recipient, :now, :taken)",
        {{":id", Text::join(request, "_", recipient.socialId)},
         {":type", type},
         {":sender", sender.socialId},
         {":recipient", recipient.socialId},
         {":now", now},
         {":taken", recipient.isMadeUp() ? Value(now) : Value()}});
}

// The game answers a wish with the wish's own id, perhaps before it says that it has taken the wish. But only answers name their
// recipient: for a wish the player chooses in the network's window.
bool hasWished(ServiceCall& call, const Account& other) {
    return !call.server
                .first("SELECT id FROM gifts WHERE type = '5' AND sender = :other AND recipient = :player",
                       {{":other", other.socialId}, {":player", call.player().socialId}})
                .isNull();
}

void deliver(ServiceCall& call, const std::string& request, const std::string& type, const Account& recipient) {
    const auto& sender = call.player();
    if (type == LIFE && !getSentToday(call, sender, recipient, LIFE).empty()) return;
    insert(call, request, type, sender, recipient);
    if (type == WISH && recipient.isMadeUp() && getSentToday(call, recipient, sender, LIFE_IN_RETURN).empty())
        insert(call, Text::join(request, "_", recipient.socialId), LIFE_IN_RETURN, recipient, sender);
}

// Whom a player would choose: those who are really there, or else a few of the others.
std::vector<Account> getClosestFriends(ServiceCall& call) {
    auto friends = call.friends();
    if (!std::ranges::all_of(friends, &Account::isMadeUp)) {
        std::erase_if(friends, [](const Account& one) { return one.isMadeUp(); });
    } else if (friends.size() > MADE_UP_HELPERS) {
        friends.erase(friends.begin() + MADE_UP_HELPERS, friends.end());
    }
    return friends;
}

Value send(ServiceCall& call) {
    const auto type = call.parameters["gift_id"].toText(), request = call.parameters["request_id"].toText();
    call.player();
    if (type.empty() || request.empty() || type.size() + request.size() > LONGEST_ID) throw Refusal("no gift");
    for (const auto& id : call.listOf("facebook_id")) {
        if (id.toText() == Person::CLOSEST_FRIENDS) {
            for (const auto& recipient : getClosestFriends(call)) deliver(call, request, type, recipient);
        } else {
            const auto recipient = call.friendOf(id);
            deliver(call, request, type == WISH && hasWished(call, recipient) ? LIFE_IN_RETURN : type, recipient);
        }
    }
    return {};
}

Value listWaiting(ServiceCall& call) {
    return Value::Object{{"gifts", call.server.run("SELECT id, type AS gift_id, sender AS facebook_id FROM gifts WHERE recipient = :player "
                                                   "AND taken IS NULL ORDER BY rowid",
                                                   {{":player", call.player().socialId}})}};
}

Value listSent(ServiceCall& call) { return Value::Object{{"sent", getSentToday(call, call.player())}}; }

// One that is taken already, or is somebody else's, changes nothing.
void take(ServiceCall& call, const Value& id) {
    const auto gift =
        call.server.first("UPDATE gifts SET taken = :now WHERE id = :id AND recipient = :player AND taken IS NULL RETURNING type",
                          {{":now", call.server.now.milliseconds}, {":id", id.toText()}, {":player", call.player().socialId}});
    const auto type = gift["type"].toText();
    // The call has no date, and may have waited on the device: lives that were lost after it must still count from their own time.
    if (type == LIFE || type == LIFE_IN_RETURN || type == "-4" || type == "-6") call.player().addLives(1, Date());
}

Value receive(ServiceCall& call) {
    take(call, call.parameters["id"]);
    return {};
}

Value receiveAll(ServiceCall& call) {
    for (const auto& id : call.listOf("ids")) take(call, id);
    return {};
}

// The lives that a friend has had from the player today.
void describeFriend(ServiceCall& call, const Account& other, Value& record) {
    record.set("gifts", getSentToday(call, call.player(), other, LIFE));
}

const Subject gifts({
    .tables = {"CREATE TABLE IF NOT EXISTS gifts (id TEXT PRIMARY KEY, type TEXT, sender TEXT, recipient TEXT, sent REAL, taken REAL)",
               "CREATE INDEX IF NOT EXISTS gifts_by_sender ON gifts (sender, sent)",
               "CREATE INDEX IF NOT EXISTS gifts_by_recipient ON gifts (recipient, taken)"},
    .services = {{"Facebook/gift_send", send},
                 {"Facebook/gifts", listWaiting},
                 {"Facebook/gift_sent", listSent},
                 {"Facebook/gift_receive", receive},
                 {"Facebook/gift_receive_all", receiveAll}},
    .describeFriend = describeFriend,
});

}
