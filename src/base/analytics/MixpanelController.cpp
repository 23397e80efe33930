/*
 * Reports to Mixpanel who plays and what they do, as events, as properties that go along with
 * later events, and as a profile of the player. init() has to come first: it makes the client, and
 * without one the reporting methods do nothing. Game events go through event(), which also checks
 * a feature switch for each event name; its answer decides whether the profile's counters move
 * too. Everything ends in send(), which tries the service directly and then once more through our
 * own server.
 */
#include "base/analytics/MixpanelController.h"

#include <cmath>
#include <ctime>

#include "base/analytics/AppsFlyerController.h"
#include "base/analytics/MixpanelUtil.h"
#include "base/config/Configuration.h"
#include "base/config/FeatureUtil.h"
#include "base/config/PackUtil.h"
#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/device/ErrorController.h"
#include "engine/device/MobileUtil.h"
#include "engine/device/Settings.h"
#include "engine/sound/SoundType.h"
#include "engine/storage/States.h"
#include "engine/util/StringUtil.h"
#include "runtime/device/Device.h"
#include "runtime/net/Http.h"
#include "runtime/time/Steps.h"

namespace {

// Writes the present moment in UTC, cut to whole seconds. strftime returns the length it has
// written, which becomes the length of the string; it is 0, and the string empty, if the result
// does not fit into 64 characters.
std::string utc(const char* format) {
    const auto seconds = time_t(Steps::date().milliseconds / 1000);
    tm parts{};
    gmtime_r(&seconds, &parts);
    char text[64];
    return {text, std::strftime(text, sizeof text, format, &parts)};
}

// The `-` in `%-d` leaves out the padding, so the fifth day is "5" and not "05". It is an
// extension that not every C library has.
std::string today() { return utc("%a %b %-d %H:%M:%S %Y UTC"); }

const UserDataModel& player() { return UserDataController::getInstance().model; }

// What the advertising service tells of an installation, and how it is called here.
constexpr std::pair<std::string_view, const char*> AD_DATA[] = {{"af_status", "OrganicStatus"},
                                                                {"media_source", "MediaSource"},
                                                                {"campaign", "Campaign"},
                                                                {"af_keywords", "SearchCampaignKeywords"},
                                                                {"click_time", "ClickTime"},
                                                                {"install_time", "InstallTime"},
                                                                {"adset", "Adset"},
                                                                {"campaign_id", "FBCampaignId"},
                                                                {"adset_id", "FBAdsetId"},
                                                                {"ad_id", "FBAdId"}};

}

void MixpanelController::init(std::string_view platformName, std::string_view name, double rate, std::string_view sessionSource) {
    trace("[MixPanelController] init");
    // With the feature off, no client is made here, and the `!client` checks in the other methods
    // keep them quiet.
    if (!FeatureUtil::isFeatureActive("Mixpanel")) return;
    platform = platformName;
    gameName = name;
    source = sessionSource;
    // The rate counts only in Portuguese. Elsewhere the factor 1 leaves the cash amounts in
    // purchase() as they are.
    currencyRate = LanguageData::LANGUAGE == "pt" ? rate : 1;
    proxy = Configuration::api().mixpanel();
    client = std::make_shared<AnalyticsStandIn>("Mixpanel");
    client->start({token(), ""}, {});
}

std::string MixpanelController::token() {
    // Only the environment "live" reports to the real project; every other name, also an unknown
    // one, goes to the test project.
    return Configuration::environment() == "live" ? Settings::productAnalyticsToken : Settings::productAnalyticsTestToken;
}

// Makes two attempts at most: directly, and then through the proxy. `arrived` is called after the
// attempt that succeeds, and not at all if both fail. The answers come through callbacks, so the
// lambdas hold copies of the name, the details and `arrived`.
void MixpanelController::send(const std::string& what, const Value& details, const Callback& arrived) {
    const auto onPassedOn = [what, arrived](bool isThere) {
        if (isThere) return arrived();
        // Of the losses, only those of profile changes are reported, and only when the device is
        // online; offline, a failure is to be expected.
        if (what.starts_with("people.") && DeviceNetController::getInstance().hasInternet())
            ErrorController::getInstance().report(std::runtime_error("[MixPanelController] the proxy has not taken " + what));
    };
    const auto onSent = [=, this](bool isThere) {
        if (isThere) return arrived();
        // Without a proxy the message is given up, and nothing is reported.
        if (!Http::hasHost(proxy)) return;
        // Some networks block the service: our own server passes it on.
        client->send("setHost", Value::Object{{"host", proxy}});
        // The host has to be changed before the message is repeated. Nothing here changes it back
        // afterwards.
        client->send(what, details, {this, onPassedOn});
    };
    client->send(what, details, {this, onSent});
}

// Mixpanel adds registered properties to the events that follow, so a value has to be registered
// before the events that should carry it.
void MixpanelController::always(const std::string& name, const Value& value) { send("register", Value::Object{{name, value}}); }

// The operation becomes part of the message's name: "set" is sent as "people.set". send()
// recognises profile changes by this prefix.
void MixpanelController::people(const char* operation, const std::string& name, const Value& value) {
    send(Text::join("people.", operation), Value::Object{{name, value}});
}

// Needs the feature for this very event as well: "Purchase" is sent only while "MixpanelPurchase"
// is active. The result tells whether the event was handed to send(), not whether it arrived.
// Callers use it to leave the profile's counters alone when the event is switched off.
bool MixpanelController::event(const std::string& name, Value::Object properties) {
    if (!client || !FeatureUtil::isFeatureActive("Mixpanel" + name)) return false;
    send("track", Value::Object{{"event", name}, {"properties", std::move(properties)}});
    // Any event that is sent also renews the time at which the player was last seen.
    people("set", ofGame("Last Seen"), today());
    return true;
}

// Who plays, and on what

void MixpanelController::registerGame() {
    if (!client) return;
    // These go along with later events, so this belongs before the first of them. The player's
    // name is the one known at the time of the call.
    send("register", Value::Object{{"SessionSource", source},
                                   {"Platform", platform},
                                   {"Version", MobileUtil::getAppVersion()},
                                   {"GameName", gameName},
                                   {"Language", LanguageData::LANGUAGE},
                                   {"UserName", player().name}});
    // "union" adds the game to the list on the profile only if it is not there yet.
    people("union", "Games Played", Value::List{gameName});
}

void MixpanelController::registerDefaultData() {
    if (!client) return;
    const auto& device = MobileUtil::getDeviceDetails();
    // Names with `$` are Mixpanel's own property names and have to keep their spelling.
    send("register", Value::Object{{"$app_version", MobileUtil::getAppVersion()},
                                   {"$android_app_version_code", MobileUtil::getAppVersion()},
                                   {"$device", device.deviceName},
                                   {"$brand", device.deviceName},
                                   {"$manufacturer", device.deviceManufacturer},
                                   {"$model", device.deviceModel},
                                   {"mp_device_model", device.deviceModel},
                                   {"$wifi", DeviceNetController::getInstance().isWifi()},
                                   {"$os", "Android"},
                                   {"$os_version", device.deviceOS},
                                   {"$android_os_version", device.deviceOS},
                                   {"$screen_width", Device::screenWidth},
                                   {"$screen_height", Device::screenHeight},
                                   {"$screen_dpi", Text::of(Device::dotsPerInch)}});
}

void MixpanelController::install() {
    if (!client) return;
    // The device's id is stored only after the event has arrived, directly or through the proxy.
    // AppsFlyerController::setUser waits for that id. "setOnce" keeps the first install date if
    // this runs again.
    send("track", Value::Object{{"event", "Install"}}, {this, [this] {
                                                            States::setData(States::USER_DEVICE_ID, client->installId());
                                                            people("setOnce", "Install Date", utc("%Y-%m-%dT%H:%M:%S"));
                                                        }});
    // Does not wait for the answer to the install event.
    people("set", ofGame("Last Seen"), today());
}

void MixpanelController::identify(std::string_view userId) {
    if (!client) return;
    // Later profile changes belong to this user, so this comes before the language is set.
    send("identify", Value::Object{{"id", userId}});
    people("set", "Language", LanguageData::LANGUAGE);
}

void MixpanelController::alias(std::string_view userId) {
    // Skips an id that was the last one to be linked. The id is stored before it is sent, so a
    // message that gets lost is not repeated for the same id.
    if (!client || States::getData(States::USER_MIXPANEL_ID) == Value(userId)) return;
    States::setData(States::USER_MIXPANEL_ID, userId);
    send("alias", Value::Object{{"id", userId}});
}

void MixpanelController::setUserProperties(int friendsPlaying) {
    if (!client) return;
    // "Ana Silva" gives the first name "Ana" and the last name "Silva"; a name of one word gives
    // an empty last name.
    const auto names = Text::split(player().name, " ");
    send("people.set", Value::Object{{"$name", player().name},
                                     {"$first_name", names.front()},
                                     {"$last_name", names.size() > 1 ? names[1] : ""},
                                     {"$email", player().email},
                                     {"RMW Friends Count", friendsPlaying}});
    // These describe the identity, so the first values stay, while the ones above are overwritten
    // at each call.
    send("people.setOnce", Value::Object{{"Pondwick Id", player().id},
                                         {"Facebook Profile", Settings::socialProfileAddress + player().facebookId},
                                         {"Facebook Id", player().facebookId},
                                         {"Gender", player().gender}});
}

void MixpanelController::setSource(const Value& origin) {
    // The first source to be set stays, whatever later calls bring.
    if (client) people("setOnce", "Source", origin);
}

// AppsFlyerController calls this when an origin arrives. The data may also come from its store, so
// an origin told in an earlier session serves as well.
void MixpanelController::registerAdData() {
    const auto data = AppsFlyerController::getInstance().getConversionData();
    if (!client || data.isNull()) return;
    Value::Object properties;
    // Renames the fields by the table: "adset_id" becomes "FBAdsetId". Fields that the table does
    // not list are not sent.
    for (const auto& [key, name] : AD_DATA) properties[name] = data[key];
    send("people.setOnce", properties);
}

void MixpanelController::registerAgeData(const Value& range) {
    if (!client) return;
    // A range may have only one end, so each is looked at separately.
    if (range.has("min")) people("set", "Age Min", range["min"]);
    if (range.has("max")) people("set", "Age Max", range["max"]);
}

// Puts the group both on the profile and on later events, under the same name, so that either can
// be compared by group. The name holds the game, which keeps equal test ids of different games
// apart.
void MixpanelController::setAB(std::string_view group, std::string_view testId) {
    if (!client) return;
    people("set", Text::join(gameName, "_", testId), group);
    always(Text::join(gameName, "_", testId), group);
}

// Registers the level for later events under a plain name, and sets it on the profile under a name
// made by ofGame(). updateGold() and updateLives() work in the same way, and each call replaces
// the former value.
void MixpanelController::updateMaxLevel(int level) {
    if (!client) return;
    always("Max Level", level);
    people("set", ofGame("Max Level"), level);
}

void MixpanelController::updateGold(int gold) {
    if (!client) return;
    always("Current Gold", gold);
    people("set", ofGame("Current Gold"), gold);
}

void MixpanelController::updateLives(int lives) {
    if (!client) return;
    always("Current Lives", lives);
    people("set", ofGame("Current Lives"), lives);
}

void MixpanelController::updateSound(std::string_view kind, bool on) {
    if (!client) return;
    // Kinds other than effects and music are reported under their own name.
    const auto name = kind == SoundType::SOUND_FX ? "FX" : kind == SoundType::MUSIC ? "Music" : kind;
    people("set", ofGame(Text::join("Sound Status ", name)), on ? "on" : "off");
}

// What happens

void MixpanelController::initSession() {
    // The count grows only if the event is sent, so sessions with the event switched off are
    // missing from it.
    if (event("InitSession", {{"LastSession", today()}})) people("increment", "Session Count", 1);
}

void MixpanelController::startLevel(const TrackedLevel& level) {
    event("StartLevel", {{"Level", level.number},
                         {"Stars", level.maxStars},
                         {"Points", level.maxPoints},
                         {"GoalType", MixpanelUtil::getGoalTypeArray(level)}});
}

// Besides the fixed properties, the event gets two for each goal: how far the player came, and how
// much was asked for.
void MixpanelController::endLevel(const LevelEnd& end) {
    const auto names = MixpanelUtil::getGoalTypeArray(end.level);
    Value::Object properties = {{"Level", end.level.number},
                                {"Result", end.result},
                                {"GoalType", names},
                                {"Stars", end.stars},
                                {"Points", end.points},
                                {"WordsFound", end.words},
                                {"ContinueUses", end.continues},
                                {"MovesLeft", end.movesLeft}};
    // names[i] is read together with goals[i], so getGoalTypeArray() has to keep the order of the
    // goals and must not give more names than there are goals.
    for (size_t i = 0; i < names.size(); i++) {
        // Only the first name is capitalised here; the others are appended as they come.
        const auto name = i == 0 ? StringUtil::capitalise(names[i].toText()) : names[i].toText();
        properties["Progress" + name] = end.level.goals[i].current;
        properties["Goal" + name] = end.level.goals[i].amount;
    }
    // The level is registered only for a win, and only if the event itself was sent.
    if (event("EndLevel", std::move(properties)) && end.result == "win") always("LastGameCompleted", end.level.number);
}

void MixpanelController::finishChapter(int chapter) { event("FinishChapter", {{"Chapter", chapter}}); }

// First sorts the reason into a type and a name, then fills in what packs contain, and at last
// sends the event and moves the profile's totals. The purchase is taken by value because its
// amount and items are changed on the way.
void MixpanelController::purchase(Purchase purchase) {
    auto type = MixpanelUtil::getTypeByReason(purchase.reason);
    auto reason = MixpanelUtil::getNameByReason(purchase.reason);
    std::string name(purchase.name);
    // Powers and boosters are recognised by the name of the reason and come first, so they win
    // over whatever type getTypeByReason() gave.
    if (MixpanelUtil::isPower(reason) || MixpanelUtil::isBooster(reason)) {
        type = MixpanelUtil::isPower(reason) ? "power" : "booster";
        reason = MixpanelUtil::getPowerName(reason);
    } else if (type == MixpanelUtil::PROMOTION) {
        reason = MixpanelUtil::getPromotionName(purchase.reason, purchase.amount);
    } else if (type.find(MixpanelUtil::HEARTS) != type.npos) {
        type = "lives";
        // The name tells how many hearts were missing at the time of the call: with two missing it
        // is "lives_2". So the purchase has to be reported before the hearts are filled up.
        reason = Text::join("lives_", UserDataController::MAX_HEARTS - player().hearts.amount);
    } else if (type == MixpanelUtil::PURCHASE) {
        reason = type;
    } else if (type == MixpanelUtil::DAILY_REWARD) {
        reason = purchase.reason;
    } else if (type == "deal") {
        // Infinite lives are reported as the daily deal. The name is changed before it is copied
        // into the reason, so both say "daily_deal", and the given items are replaced, not added
        // to.
        if (name == "infinite_lives") {
            purchase.items = {"lives"};
            name = "daily_deal";
        }
        reason = name;
    } else {
        // "new_chance_before" also contains "new_chance", so the longer text is looked for first.
        // The other way round, it would become CONTINUE like the rest.
        if (type.find("new_chance_before") != type.npos) type = MixpanelUtil::BEFORE_CONTINUE;
        if (type.find("new_chance") != type.npos) type = MixpanelUtil::CONTINUE;
        // Looks the name up by the type as the two lines above have left it.
        reason = MixpanelUtil::getNameByType(type, true);
    }

    // Replaces the amount with the pack's gold but appends to the items, so items that the caller
    // has given stay in front.
    const auto contents = [&](int gold, std::initializer_list<const char*> items) {
        purchase.amount = gold;
        for (const auto* item : items) purchase.items.push_back(item);
    };
    // The packs are recognised by the reason worked out above, so this has to follow the sorting.
    if (reason == "starter_pack") contents(660, {"shuffle", "wand"});
    if (reason == "super_pack") contents(PackUtil::getGoldAmount(PackUtil::GOLD_FROM_STORE[0]), {"gold", "shuffle", "wand", "hammer"});
    if (reason == "champions_pack") contents(PackUtil::getGoldAmount(PackUtil::GOLD_FROM_STORE[1]), {"gold", "shuffle", "wand", "hammer"});

    // Converts and rounds to two decimals: 2.99 at a rate of 3.7 is 11.063, which becomes 1106.3,
    // then 1106, and so 11.06.
    const double cash = std::round(purchase.cashAmount * currencyRate * 100) / 100;
    // "Type" is what the caller gave, while "ReasonType" and "ReasonName" are the results of the
    // sorting.
    const Value::Object properties = {
        {"Type", purchase.type},     {"ReasonType", type},      {"ReasonName", reason},      {"Name", name},
        {"Status", purchase.status}, {"Level", purchase.level}, {"Amount", purchase.amount}, {"Currency", purchase.currency},
        {"CashAmount", cash},        {"Items", purchase.items}, {"GameName", gameName}};
    // With the event switched off, neither the charge nor the totals below are sent, so they stay
    // in step with the events.
    if (!event("Purchase", properties)) return;

    // Enters the converted amount as revenue on the profile, with the event's properties attached.
    send("people.trackCharge", Value::Object{{"amount", cash}, {"properties", properties}});
    people("increment", "Number of Purchases", 1);
    people("increment", ofGame("Number of Purchases"), 1);
    people("increment", ofGame("Total Revenue"), cash);
    // Adds the amount after the packs were filled in, so a starter pack counts as 660.
    people("increment", ofGame("Total Gold Purchased"), purchase.amount);
    // "setOnce" keeps the first time, while "set" in the next line moves the last time forward
    // with each purchase.
    for (const auto& who : {std::string("First Transaction"), ofGame("First Transaction")}) people("setOnce", who, today());
    for (const auto& who : {std::string("Last Transaction"), ofGame("Last Transaction")}) people("set", who, today());
}

void MixpanelController::sinkTransaction(std::string_view type, std::string_view name, std::string_view status, int level, int amount,
                                         int itemAmount) {
    const bool isSent =
        event("SinkTransaction",
              {{"Type", type}, {"Name", name}, {"Status", status}, {"Level", level}, {"Amount", amount}, {"ItemAmount", itemAmount}});
    // Only `amount` goes into the total; `itemAmount` is in the event alone.
    if (isSent) people("increment", ofGame("Total Gold Used"), amount);
}

// The counterpart of sinkTransaction(): the gold is added to a total of its own, so the two totals
// are never set off against each other.
void MixpanelController::flowTransaction(std::string_view type, std::string_view name, std::string_view status, int level, int amount) {
    const bool isSent =
        event("FlowTransaction", {{"Type", type}, {"Name", name}, {"Status", status}, {"Level", level}, {"Amount", amount}});
    if (isSent) people("increment", ofGame("Total Gold Received"), amount);
}

void MixpanelController::useConsumable(std::string_view type, std::string_view name, int level) {
    // Type and name become part of the counter's name: "power" and "hammer" count under "Total
    // power hammer Used". Another spelling starts another counter.
    if (event("UseConsumable", {{"Type", type}, {"Name", name}, {"Level", level}}))
        people("increment", ofGame(Text::join("Total ", type, " ", name, " Used")), 1);
}

void MixpanelController::receiveConsumable(std::string_view type, std::string_view name, int level, int amount) {
    // Grows by the amount received, whereas useConsumable() counts 1 for each call.
    if (event("ReceiveConsumable", {{"Type", type}, {"Name", name}, {"Level", level}, {"ItemAmount", amount}}))
        people("increment", ofGame(Text::join("Total ", type, " ", name, " Received")), amount);
}

void MixpanelController::unlock(int chapter, std::string_view type, int amount) {
    event("Unlock", {{"Chapter", chapter}, {"Type", type}, {"Amount", amount}});
}

void MixpanelController::share(std::string_view type, std::string_view action) {
    // The event is sent for any action, but only "share" raises the count.
    if (event("Share", {{"Type", type}, {"Action", action}}) && action == "share") people("increment", ofGame("Share Count"), 1);
}

void MixpanelController::sendInvites(std::string_view origin, int count, std::string_view action) {
    // The service knows the amount by this spelling.
    if (event("SendInvites", {{"Origin", origin}, {"InvtedAmount", count}, {"Action", action}}))
        people("increment", ofGame("Invites Sent"), count);
}

void MixpanelController::sendLives(std::string_view origin, int count, std::string_view action) {
    // The profile's total grows by the number of lives, not by 1 for each call.
    if (event("SendLives", {{"Origin", origin}, {"LivesAmount", count}, {"Action", action}}))
        people("increment", ofGame("Lives Sent"), count);
}

void MixpanelController::requestLives(int friendsSelected) { event("RequestLives", {{"FriendsSelected", friendsSelected}}); }

void MixpanelController::useInbox(std::string_view origin, int items, int livesAccepted, int livesSent, int unlocksAccepted,
                                  std::string_view action) {
    // Lives sent from the inbox are only in this event; the profile's "Lives Sent" grows in
    // sendLives().
    event("UseInbox", {{"Origin", origin},
                       {"ItemsCount", items},
                       {"LivesAccepted", livesAccepted},
                       {"LivesSent", livesSent},
                       {"UnlocksAccepted", unlocksAccepted},
                       {"Action", action}});
}

void MixpanelController::completeQuest(std::string_view name, int level, std::string_view goal, int goalAmount) {
    event("CompleteQuest", {{"QuestName", name}, {"Level", level}, {"QuestGoal", goal}, {"QuestGoalAmount", goalAmount}});
}

void MixpanelController::checkQuest(int level, Value::List rewards, int activeQuests) {
    // The list was taken by value, so it can be moved into the event without a further copy.
    event("CheckQuest", {{"Level", level}, {"Rewards", std::move(rewards)}, {"ActiveQuests", activeQuests}});
}

void MixpanelController::hidePackWindow(std::string_view type, std::string_view action, int seconds) {
    event("HidePackWindow", {{"Type", type}, {"Action", action}, {"Time", seconds}});
}

void MixpanelController::provideFeedback(std::string_view action) { event("ProvideFeedback", {{"Action", action}}); }
