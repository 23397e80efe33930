#include "base/player/UserDataModel.h"

#include <cmath>

#include "base/analytics/AnalyticsUtil.h"
#include "base/analytics/MixpanelController.h"
#include "base/config/Configuration.h"
#include "base/config/FacebookUtil.h"
#include "base/config/LevelData.h"
#include "base/config/LevelNumber.h"
#include "base/player/HeartUtil.h"
#include "base/player/Ledger.h"
#include "base/player/PersonName.h"
#include "engine/storage/SharedObjectPersist.h"
#include "engine/storage/States.h"
#include "engine/time/TimeSpan.h"
#include "runtime/core/Log.h"
#include "runtime/time/Steps.h"

namespace {

// The time of the last reward, once the day after it has been counted.
constexpr auto DAILY_COUNTED = "runemeadow_user_data_daily_counted";

constexpr auto INFINITE_LIVES_END = "runemeadow_user_infinite_lives_end";
constexpr auto AGE_RANGE = "USER_AGE_RANGE";

// The server's dates are {timeStamp}, in milliseconds. 1970 when there is none.
Date dateOf(const Value& value) { return value.isObject() ? value.toDate() : Date(); }

}

void UserDataModel::deserialize(const Value& record) {
    id = record["id"].toText("0");
    facebookId = record["facebook_id"].toText("0");
    name = readPersonName(record["name"]);
    email = record["email"].toText();
    gender = record["gender"].toText();
    locale = Text::part(record["locale"].toText("pt_br"), 0, record["locale"].isNull() ? std::string::npos : 2);
    pic = FacebookUtil::getPicURL(facebookId);
    bigPic = FacebookUtil::getPicURL(facebookId, 160, 160);
    if (facebookId == "0") pic = Configuration::assets().avatar("avatar_01");
    AnalyticsUtil::USER = "user_" + facebookId;
    apps.clear();
    for (const auto& app : record["apps"].list()) apps.push_back(app.toText());

    updateAt = dateOf(record["updated_at"]);
    sessionStartedAt = updateAt.milliseconds > 0 ? updateAt : Steps::date();
    daysAway = record["days_away"].toInt();

    setMaxLevel(record["max_level"].toInt());
    prevLevel = maxLevel;
    readHoldings(record);
    if (isGuest()) countDailyDays();
    dailySpin = dateOf(record["daily_spin"]);

    isPayingUser = States::getData(States::USER_PAYING).toBool();
    if (record["paying"].toBool() || record["has_starter_pack"].toBool()) setPayingUser(true);
    firstContinue = !record["used_first_continue"].toBool();
    hasFacebookConnect = !record["has_facebook_connect"].isNull();
    hasChallenge = record["has_challenge"].toText("true") == "true";
    valentinesSale = record["valentines_sale"].toBool();
    eventProgress = record["event_progress"];
    lastActionLevel = record["last_action"]["level_id"].toInt();
    lastActionNumber = record["last_action"]["number"].toInt();

    auto& analytics = MixpanelController::getInstance();
    analytics.updateMaxLevel(maxLevel);
    analytics.updateLives(hearts.amount);
    analytics.updateGold(coins);
}

void UserDataModel::readHoldings(const Value& record) {
    setCoins(record["coins"].toInt(States::getData(States::USER_DATA_COINS).toInt()));
    readHearts(record);
    readDaily(record["daily"]);
}

// Saves for countDailyDays() when the account's last reward was taken, and whether the day after that has been counted. The date is the
// server's: if the device's clock contradicts it, the reward counts as taken just now or a day ago.
void UserDataModel::readDaily(const Value& daily) {
    constexpr double DAY = TimeSpan::MILLISECONDS_IN_DAY;
    const bool isOwn = daily == getDaily();
    setDaily(daily);
    double taken = daily["last"].toNumber() * 1000;
    if (isOwn || taken <= 0) return;
    const bool isCounted = daily["received"].toText() != "true";
    const double now = Steps::date().milliseconds;
    const double leastAge = isCounted ? DAY : 0;
    if (taken > now || now - taken >= leastAge + DAY) taken = now - leastAge;
    States::setData(States::USER_DATA_DAILY_DATE, taken);
    if (isCounted) States::setData(DAILY_COUNTED, taken);
}

void UserDataModel::readHearts(const Value& record) {
    const bool isPaidHere = Steps::date() < States::getData(INFINITE_LIVES_END).toDate();
    hasInfiniteLives = isPaidHere || record["daily_deal"] == Value("infinite_hearts");
    hearts.rechargeTime = HeartUtil::getRechargeTime();
    hearts.amount = hasInfiniteLives ? hearts.maxAmount : std::clamp(record["hearts"].toInt(HeartUtil::getHearts()), 0, hearts.maxAmount);

    // The server's clock only tells how far the next life is.
    const auto since = dateOf(record["hearts_date"]);
    const auto elapsed = TimeSpan::fromDates(since, Steps::date()).totalSeconds();
    hearts.timeToNext = since.milliseconds > 0 && elapsed > 0 ? int(std::fmod(elapsed, hearts.rechargeTime)) : 0;
}

void UserDataModel::startInfiniteLives(Date end) {
    hasInfiniteLives = true;
    States::setData(INFINITE_LIVES_END, std::max(end, States::getData(INFINITE_LIVES_END).toDate()));
}

void UserDataModel::setCoins(int count) {
    coins = std::max(count, 0);
    States::setData(States::USER_DATA_COINS, coins);
}

void UserDataModel::setMaxLevel(int level) {
    const int known = SharedObjectPersist::getInstance().getData(States::USER_DATA_MAX_LEVEL).toInt(1);
    // After the last level is won, the highest level is one beyond it. A higher number may be a mistake, and would stay for good.
    if (level >= known && level <= LevelData::MAX_LEVEL + 1) States::setData(States::USER_DATA_MAX_LEVEL, level);
    reachedLevel = std::max({reachedLevel, level, known});
    maxLevel = std::min(std::max(level, known), LevelData::MAX_LEVEL);
}

void UserDataModel::setPayingUser(bool paying) {
    isPayingUser = paying;
    States::setData(States::USER_PAYING, paying);
    if (paying) States::setData(States::LAST_PURCHASE, Steps::date());
}

Value UserDataModel::getAgeRange() const { return States::getData(AGE_RANGE); }

void UserDataModel::setAgeRange(Value range) { States::setData(AGE_RANGE, std::move(range)); }

Value UserDataModel::getDaily() const { return States::getData(States::USER_DATA_DAILY); }

void UserDataModel::setDaily(Value daily) { States::setData(States::USER_DATA_DAILY, std::move(daily)); }

// Counts the whole days since the last reward. After one, the ladder goes up a step, or down one if the offered reward was left; after two
// or more, it begins again. A day counts once, however often the game is started.
void UserDataModel::countDailyDays() {
    auto daily = getDaily();
    if (!daily.isObject()) return;
    double taken = States::getData(States::USER_DATA_DAILY_DATE).toNumber();
    if (const double now = Steps::date().milliseconds; taken > now) {  // the clock was ahead: nobody waits until it has caught up
        taken = now;
        States::setData(States::USER_DATA_DAILY_DATE, now);
    }
    const int passed = taken == 0 ? 1 : TimeSpan::fromDates({taken}, Steps::date()).days();
    trace("[MobileUserDataModel] days passed: ", passed);

    int days = daily["days"].toInt(1);
    const bool isNextDay = passed == 1 && States::getData(DAILY_COUNTED).toNumber(-1) != taken;
    if (isNextDay) {
        days = daily["received"].toText() != "true" ? std::max(days - 1, 1) : days == 5 ? 1 : days + 1;
        States::setData(DAILY_COUNTED, taken);
    }
    if (passed > 1) days = 1;
    const bool isBeyondLadder = days > 5 && Ledger::getAccount().empty();  // a server may count on: each such day pays as the fifth
    if (isNextDay || passed > 1 || isBeyondLadder) daily.set("received", "false");
    daily.set("days", isBeyondLadder ? days % 5 + 1 : days);
    setDaily(daily);
}

bool UserDataModel::setLastAction(int level, const UserLastActionData& step) {
    if (std::pair(level, step.number) <= std::pair(lastActionLevel, lastActionNumber)) return false;
    lastActionLevel = level;
    lastActionNumber = step.number;
    return true;
}

void UserDataModel::deserializeGiftsReceived(const Value& reply, const std::function<std::string(const std::string&)>& nameOf) {
    if (reply.isNull()) return;
    giftsModel = std::make_shared<FriendGiftsModel>();
    for (const auto& gift : reply["gifts"].list()) {
        if (!gift.toBool()) continue;
        const auto id = gift["facebook_id"].toText();
        giftsModel->addGiftEntry({gift["gift_id"].toText(), gift["id"].toText(), nameOf(id), {}, id, ""});
    }
}

std::string UserDataModel::userSectionID() const {
    return std::to_string(std::min(LevelNumber::getSectionID(maxLevel), LevelData::MAX_SECTION));
}
