/*
 * Plays the game's server from memory. The constructor turns a table of JSON texts into replies by
 * service, which a test may change before or between calls. answer() reads a request in either
 * form, writes it down in calls, lets keep() book what it changes, and only then has replyTo()
 * look up or build the reply, so that a reply already shows what its own call has changed. The
 * reply goes back in the form in which the call came, JSON or AMF.
 */
#include "harness/GameServer.h"

#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Amf.h"
#include "runtime/value/Json.h"

namespace {

// The keys are compared letter by letter, capitals included: "inventory" is here, while
// "Inventory/update" isn't and so gets the reply for everything else. Names without a slash, such
// as "user" or "level", also serve as the parts of an "object/find". Numbers in quotes stay texts
// once they are read.
constexpr std::pair<const char*, const char*> REPLIES[] = {
    {"login/in", R"({"connected": "true"})"},
    {"user", R"([{"id": "u1", "facebook_id": "101", "name": "Ana", "email": "ana@example.org", "gender": "female", "locale": "pt_BR",
        "coins": 1500, "max_level": "12", "hearts": 3,
        "updated_at": {"timeStamp": 1766700000000}, "days_away": 1, "daily": {"days": 2, "received": "false"},
        "daily_spin": {"timeStamp": 1766600000000}, "daily_deal": null, "paying": false, "has_starter_pack": false,
        "used_first_continue": false, "last_action": {"level_id": 12, "number": 1, "action": "map"},
        "apps": [], "platforms": {"web": true}, "event_progress": {}, "map": {"current_section_id": "1"}}])"},
    {"level", R"([{"level_id": "1", "stars": 3, "friends_unlocked": []}, {"level_id": "2", "stars": 2, "friends_unlocked": []}])"},
    {"friend", R"([[{"id": "u2", "facebook_id": "102", "platform_id": "102", "last_login": "2025-12-20 10:00:00", "name": "Bruno",
        "thumbnailUrl": "", "max_level": 9, "gifts": [], "friend": true}]])"},
    {"ranking/get", R"([{"user_id": "u2", "facebook_id": "102", "name": "Bruno", "position": 1, "value": 900}])"},
    {"inventory", R"([{"itemId": "get_help", "quantity": 2}, {"itemId": "power_hammer", "quantity": 1}])"},
    {"object/save", R"({"success": "true", "saved": 1})"},
    {"instance/generate", R"({"success": "true", "instance_id": "i1"})"},
    {"mobile/features", R"({"features": [{"name": "quests", "status": "on"}]})"},
    {"game/config", R"({"config": {"max_level": "2000", "features": []}})"},
    {"Quest/list", R"({"quests": [
        {"id": "q1", "name": {"en": "Vowels"}, "description": {"en": "Collect 20 vowels"}, "goal": {"type": "vogal", "quantity": 20},
         "reward": {"id": "coin", "quantity": 50}, "level": 13, "position": 1},
        {"id": "q2", "name": {"en": "Boxes"}, "description": {"en": "Open 10 boxes"}, "goal": {"type": "boxes", "quantity": 10},
         "reward": {"id": "power_hammer", "quantity": 1}, "level": 13, "position": 2},
        {"id": "q3", "name": {"en": "Letters"}, "description": {"en": "Use 100 letters"}, "goal": {"type": "chars", "quantity": 100},
         "reward": {"id": "coin", "quantity": 80}, "level": 13, "position": 3},
        {"id": "q4", "name": {"en": "Blue"}, "description": {"en": "Blast 5 blue tiles"}, "goal": {"type": "blue", "quantity": 5},
         "reward": {"id": "get_help", "quantity": 1}, "level": 13, "position": 4}]})"},
    {"Facebook/gifts", R"({"gifts": [{"id": "g1", "gift_id": "4", "facebook_id": "102"}]})"},
    {"Facebook/gift_sent", R"({"sent": [{"gift_id": "4"}, {"gift_id": "6"}, {"gift_id": "25"}]})"},
    {"Facebook/friends_count", R"({"total": 40, "playing": 1})"},
    {"Facebook/friends_order", R"({"friends": [{"name": "Bruno", "facebook_id": "102"}]})"},
    {"Facebook/like", R"({"liked": "false"})"},
    {"Facebook/invitable_friends", R"({"friends": [{"name": "Carla", "id": "c3", "picture": {"data": {"url": ""}}}]})"},
    {"mobile/redeem_code", R"({"reward": {"type": "1", "amount": "100"}})"},
    {"mobile/validate_android_purchase", "{}"},
    {"Object/time_since_purchase", R"({"success": "true", "timePurchase": 48})"},
    {"Store/daily_deal", R"({"success": "true", "deal": "infinite_hearts"})"},
    {"Sales/get_active", R"({"sales": [{"id": 1, "name": "sale", "purchased": "0", "end": 4102444800000}]})"},
    {"Sales/save_purchase", R"({"id": 1})"},
    {"Store/get_gifts", R"({"gifts": [{"id": 1, "package": "pack1", "from": "102", "received": false}]})"},
    {"Event/get_levels", R"({"event_level": [{"level_id": "1", "wins": 1, "losses": 0}]})"},
    {"Event/get_active", R"({"events": []})"},
    {"Event/get_progress", R"({"progress": []})"},
    {"Versus/challenges", R"({"success": "true", "data": {"pending": [], "waiting": [], "complete": []}})"},
};

}

GameServer::GameServer() {
    // The date below is counted from the clock at construction, one minute back, so a fixed text
    // in the table couldn't hold it.
    for (const auto& [service, text] : REPLIES) replies[service] = Json::read(text);
    // The next life is far away, at whatever time of day.
    Value(replies["user"].at(0)).set("hearts_date", Value::Object{{"timeStamp", Steps::date().milliseconds - 60'000}});
}

// With a count of 3, the friends are u2, u3 and u4 with the social ids 102 to 104, highest levels
// 9 to 11 and 3000, 2000 and 1000 points. Both replies are replaced as a whole, and must agree on
// the ids.
void GameServer::setFriends(int count) {
    constexpr const char* NAMES[] = {"Bruno Lima", "Clara", "Maximiliane Berg", "Diego", "Élodie", "Li"};
    Value::List friends, rows;
    for (int i = 0; i < count; i++) {
        const auto id = Text::join("u", i + 2), socialId = std::to_string(102 + i);
        // After six friends the names start again, so only the ids tell friends apart.
        const auto* const name = NAMES[size_t(i) % std::size(NAMES)];
        friends.push_back(Value::Object{{"id", id}, {"facebook_id", socialId}, {"name", name}, {"max_level", 9 + i}});
        rows.push_back(Value::Object{{"user_id", id}, {"facebook_id", socialId}, {"name", name}, {"value", 1000 * (count - i)}});
    }
    // A list within a list, the shape that "friend" has in the table too.
    replies["friend"] = Value::List(1, friends);
    replies["ranking/get"] = rows;
}

ServerReply GameServer::answer(const Http::Request& request) {
    // Comes before the call is read, so calls doesn't show what was sent while nobody was there.
    if (isGone) return {{"connection refused"}};
    Call call;
    // The body alone tells the two forms apart: without one, the call is in the query of the
    // address; with one, it is an AMF packet, of which the first message and its first argument
    // count.
    if (request.body.empty()) {
        call.parameters = queryOf(request.address);
        // "Event.get_active" becomes "Event/get_active", as the replies are keyed.
        call.service = Text::replace(call.parameters["target_uri"].toText(), ".", "/");
    } else {
        const auto message = Amf::readPacket(request.body).at(0);
        call = {message.target, message.body.at(0), true};
    }
    // Written down before the wrong body is sent, so a test can still count calls that got one.
    // Those change nothing in the record, and wait for the general delay alone.
    calls.push_back(call);
    if (!wrongBody.empty()) return ServerReply::of(wrongBody, delay);
    keep(call);
    const auto reply = replyTo(call);
    // A service without a delay of its own gets an entry of 0 here, so the general one remains. An
    // endless delay stays endless whatever is added.
    const double late = delay + delays[call.service];
    if (!call.isRemoting) return ServerReply::of(Json::write(reply), late);
    // In AMF the target of a reply names the call that it belongs to: the result of the first one,
    // which is the one read above.
    const auto packet = Amf::writePacket({"/1/onResult", "null", reply});
    return ServerReply::of({packet.begin(), packet.end()}, late);
}

// Books what a call changes, before the reply to it is made. Services other than the two named
// here leave the record as it is.
void GameServer::keep(const Call& call) {
    // Amounts are changes and not totals: 1500 coins and a call with -200 make 1300. The record
    // comes in as a copy of its Value, so this relies on copies sharing one object; otherwise
    // replies would never change.
    const auto add = [](Value record, const char* field, const Value& more) {
        if (record.isObject() && !more.isNull()) record.set(field, record[field].toInt() + more.toInt());
    };
    if (call.service == "object/save") add(replies["user"].at(0), "coins", call.parameters["data"]["user"]["coins"]);
    if (const auto won = call.parameters["data"]["level"].at(0); call.service == "object/save" && won.has("points")) {
        // A level that is new here starts at 0. After 1200 points, a later 900 leaves the 1200.
        auto& best = points[won["level_id"].toInt()];
        best = std::max(best, won["points"].toInt());
    }
    if (call.service != "Inventory/update") return;
    auto items = replies["inventory"];
    // The new item has no quantity yet; the loop below finds it and adds the first one, so this
    // has to come before it.
    if (call.parameters["create"].toBool()) items.add(Value::Object{{"itemId", call.parameters["itemId"]}});
    for (const auto& item : items.list()) {
        if (item["itemId"] == call.parameters["itemId"]) add(item, "quantity", call.parameters["quantity"]);
    }
}

// In the order in which they came. The name has to match exactly, with slashes where an address
// had dots.
std::vector<Value> GameServer::callsOf(std::string_view service) const {
    std::vector<Value> found;
    for (const auto& call : calls) {
        if (call.service == service) found.push_back(call.parameters);
    }
    return found;
}

// The player joins the friends only on a level for which keep() has heard of points. The rows are
// a copy, so replies keeps the friends alone, and one call doesn't leave the player in the ranking
// of the next.
Value GameServer::getRanking(const Value& level) const {
    auto rows = replies.at("ranking/get").list();
    if (const auto own = points.find(level.toInt()); own != points.end()) {
        const auto user = replies.at("user").at(0);
        // Added at the end whatever the points are: the rows aren't sorted here.
        rows.push_back(
            Value::Object{{"user_id", user["id"]}, {"facebook_id", user["facebook_id"]}, {"name", user["name"]}, {"value", own->second}});
    }
    const Value match = Value::Object{{"level_id", Value::Object{{"$in", Value::List(1, level)}}}};
    return Value::Object{{"ranking", Value::Object{{"match", match}, {"level_id", level}, {"users", rows}}}};
}

// A ranking is put together for its level, "object/find" collects several replies in one, and the
// rest is looked up.
Value GameServer::replyTo(const Call& call) const {
    const auto known = [&](const std::string& name) { return replies.contains(name) ? replies.at(name) : otherwise; };
    if (call.service == "ranking/get") return getRanking(call.parameters["object_id"]);
    if (call.service != "object/find") return known(call.service);
    Value found = Value::Object();
    // "user,level" gives an object with the fields "user" and "level", each holding what that name
    // has in replies. A part without a reply gets the general one, as an unknown service does.
    for (const auto& part : Text::split(call.parameters["data"].toText(), ",")) found.set(part, known(part));
    return found;
}
