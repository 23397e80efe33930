/*
 * Takes a REQUEST event and buys a product or gold from the phone's store, spends the player's
 * gold on lives, or opens the gold store. A purchase goes through callPurchase and
 * callMobilePurchase, waits for the market's answer in onMobileAnswer, and ends in COMPLETE or
 * DENIED. The request's type, value, reason and package are kept in fields across that wait, and
 * isUnderWay keeps a second request from overwriting them. StoreData lives longer than one
 * request: it still knows what the gold was wanted for when the gold store sends its own.
 */
#include "meta/store/transaction/TransactionController.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/analytics/MixpanelController.h"
#include "base/config/LevelMode.h"
#include "base/config/PackUtil.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageEvent.h"
#include "base/net/GlobalDebugData.h"
#include "base/player/UserDataController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/device/DeviceUtil.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/log/AnalyticsController.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ScreenManager.h"
#include "game/level/flow/LevelController.h"
#include "meta/heart/HeartTimer.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/mode/SideModes.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/amazon/AmazonMarketController.h"
#include "meta/store/transaction/AndroidMarketController.h"
#include "meta/store/transaction/MobileStoreData.h"
#include "meta/store/transaction/TransactionData.h"
#include "meta/store/transaction/TransactionEvent.h"
#include "meta/store/transaction/TransactionWarning.h"
#include "runtime/core/Log.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"

namespace {

void setLoader(bool isShown) {
    EventBroadcaster::broadcastEvent(DataLoaderEvent(isShown ? DataLoaderEvent::SHOW_DATA_LOADER : DataLoaderEvent::DESTROY_DATA_LOADER));
}

// The level that is played, else the highest.
int getLevel() {
    const auto& played = LevelController::getInstance().currLevelModel;
    return played ? played->number : UserDataController::getInstance().model.maxLevel;
}

// Starts with an underscore because it is put straight after an origin: "coins" and "_level_37"
// give "coins_level_37".
std::string getHighestLevel() { return Text::join("_level_", UserDataController::getInstance().model.maxLevel); }

// Where the player is, for the reason of a purchase.
std::string getPlace() {
    const auto mode = SideModes::getPurchaseContext();
    return mode.empty() ? getHighestLevel() : mode;
}

// In a request for lives, a value up to 5 is their number; a higher one is the gold of a store package.
bool countsLives(std::string_view type, int value) { return Transaction::isHearts(type) && value <= UserDataController::MAX_HEARTS; }

// A life may have come back by itself since the player was shown the price.
int getLivesToBuy() { return std::clamp(UserDataController::MAX_HEARTS - HeartTimer::countLives(), 0, StoreData::heartsValue); }

}

void TransactionController::init() {
    EventBroadcaster::addEventListener(TransactionEvent::REQUEST, this, &TransactionController::onTransactionRequest);
    EventBroadcaster::addEventListener(LanguageEvent::CHANGE_LANGUAGE, this, &TransactionController::onLanguageChange);
}

void TransactionController::loadStoreData(const Callback& callback) {
    // Built once for each language: onLanguageChange drops it, and the next request builds it
    // anew.
    if (!model) model = make<TransactionOptionsModel>();
    callback();
}

void TransactionController::onLanguageChange() {
    StoreController::getInstance().isStoreLoaded = false;
    model = nullptr;
}

// The request.

void TransactionController::onTransactionRequest(const TransactionEvent& event) {
    if (isBusy()) return;  // no DENIED either: it would end the request that is under way
    const auto& type = event.transactionType;
    // Filled only while empty, so what openStore has noted outlasts the next request.
    if (StoreData::transactionType.empty()) StoreData::transactionType = type;
    if (StoreData::transactionReason.empty()) StoreData::transactionReason = event.transactionContext;
    _currentTransactionType = type;
    _currentTransactionValue = event.value;
    _transactionOriginComplement = event.transactionContext;
    loadStoreData();

    if (Transaction::isProduct(type)) {
        // Except for the daily deal, the reason of a product is just the context that came with
        // the request.
        _transactionOrigin = type == Transaction::INFINITE_LIVES ? "daily_deal" : "";
        return callPurchase();
    }
    if (countsLives(type, event.value)) {
        // Must be set before getLivesToBuy, which takes it as the upper limit. "hearts_1" asks for
        // one life whatever the value says, and a negative value counts as 0.
        StoreData::heartsValue = type == Transaction::HEARTS_1 ? 1 : std::max(event.value, 0);
        // Two missing lives cost 2 * 240 = 480, a single one 300. If none is missing the price is
        // 0, so the request passes the gold check, buyHearts spends nothing, and COMPLETE still
        // goes out.
        const int price = Transaction::getHeartsPrice(getLivesToBuy());
        if (UserDataController::getInstance().model.coins < price) {
            TransactionWarning::addGoldWarningSoon(price, type);
            // heartsValue stays set, so that onSyncComplete can buy these lives once the gold for
            // them has been paid.
            return openStore(event);
        }
        findReason();
        if (buyHearts()) GameAnalyticsController::getInstance().trackDesignEvent("HeartsWindow:Buy");
        return EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::COMPLETE));
    }
    // Reached by requests for gold, also by those for lives whose value is too high to be a number
    // of lives. Unless OPEN_AUTOMATIC is set, money is asked for only after the gold store has
    // opened.
    if (!TransactionData::isGoldOpened && !OPEN_AUTOMATIC) return openStore(event);
    requestPurchaseDialog();
}

// The store opens for plain gold; only then is it told what the gold is for.
void TransactionController::openStore(const TransactionEvent& event) {
    StoreController::getInstance().loadAndShow();
    StoreData::transactionType = event.transactionType;
    // An empty context leaves the reason that is already there.
    if (!event.transactionContext.empty()) StoreData::transactionReason = event.transactionContext;
}

void TransactionController::requestPurchaseDialog() {
    // Returns before callPurchase sets isUnderWay, so the player can ask again once the connection
    // is back.
    if (!DeviceNetController::getInstance().hasInternet()) return ConnectionCheckerController::getInstance().showView(true);
    findReason();
    callPurchase();
}

// Why gold is bought, as server and analytics are told: "power" and "_power_hammer_22", "coins" and "_level_37".
void TransactionController::findReason() {
    using namespace Transaction;
    const auto& type = _currentTransactionType;
    auto &origin = _transactionOrigin, &complement = _transactionOriginComplement;
    if (type == COINS) {
        origin = StoreData::IS_PROMOTION ? "promotion_coins" : "coins";
        // The exchange moves the context of the request into StoreData and puts the place in its
        // stead, so that the reason reads "coins_level_37".
        StoreData::transactionReason = std::exchange(complement, getPlace());
        return;
    }
    if (isHearts(type)) {
        origin = type == HEARTS ? "hearts" : "hearts1";
        // In endless mode the two differ: StoreData gets the highest level, while the complement
        // still names the place.
        StoreData::transactionReason = LevelMode::is(LevelMode::endless) ? getHighestLevel() : getPlace();
        complement = getPlace();
    } else if (type == FRIENDS) {
        origin = "friends_level";
        // The same exchange as for coins, but always with the highest level: "friends_level" and
        // "_level_37".
        StoreData::transactionReason = std::exchange(complement, getHighestLevel());
    } else {
        const bool isNamed = type == NEW_CHANCE || type == NEW_CHANCE_BEFORE || type == COINS_FOR_POWER;
        // The named types speak for themselves. Any other, such as "booster", takes the type noted
        // in StoreData, which may come from an earlier request that opened the store.
        origin = isNamed ? type : StoreData::transactionType;
        complement = StoreData::transactionReason;
    }
    // The first origin stays until it is cleared elsewhere; a request for plain coins has returned
    // above and doesn't set it.
    if (StoreData::transactionOrigin.empty()) StoreData::transactionOrigin = origin;
}

// False when no life is missing, or the gold isn't enough.
bool TransactionController::buyHearts() {
    auto& player = UserDataController::getInstance();
    // Counted anew, since this also runs after a purchase of gold, during which lives may have
    // come back. If 2 were missing and one has returned, 1 is bought for 300 instead of 2 for 480.
    const int lives = getLivesToBuy(), price = Transaction::getHeartsPrice(lives);
    // The check for 0 comes first, so that canBuy isn't asked about an empty purchase.
    if (lives == 0 || !player.canBuy(price, true, {.reason = getReason(), .level = getLevel()})) return false;
    player.changeHeartsAmount(lives, true, true);
    GameAnalyticsController::getInstance().trackResourceEvent(price, "Sink", "GoldBars", "Purchase", "Lives");
    return true;
}

// The purchase.

void TransactionController::callPurchase() {
    // Stays set until complete or manageTransactionFinishedError clears it; each way out of a
    // purchase has to pass through one of them, or all later requests would be ignored.
    isUnderWay = true;
    setLoader(true);
    const bool isProduct = Transaction::isProduct(_currentTransactionType);
    const auto* const package =
        isProduct ? MobileStoreData::getProduct(Text::upper(getProductSku())) : model->getBestOptionForCost(_currentTransactionValue);
    if (!package) {
        trace("[TRANSACTION] nothing is sold for ", _currentTransactionType, " ", _currentTransactionValue);
        // Takes the same way out as a failed purchase: the loader goes, isUnderWay is cleared and
        // DENIED is sent.
        delayedCall(0, {this, &TransactionController::manageTransactionFinishedError});
        return;
    }
    // A copy, so the outcome doesn't need the model, which a change of language drops even while
    // the player pays.
    currentTransactionPackage = *package;
    // Kept for the outcome, so that the gold credited matches the SKU that was paid: "PGEN_2" is
    // credited as promoted even if the promotion has ended since. Products ignore it.
    isPromoted = StoreData::IS_50_OFF;
    callMobilePurchase(isProduct ? getProductSku() : Text::join(isPromoted ? "P" : "", package->packageID));
}

std::string TransactionController::getProductSku() const {
    using namespace Transaction;
    const auto& type = _currentTransactionType;
    const bool isPortuguese = LanguageData::LANGUAGE == "pt";
    // The two markets differ for Portuguese on a mobile device that isn't iOS: the Valentine's
    // pack is then "SPBR_4", but the super pack "SPEN_2". On iOS both are "EN".
    const auto* const market = isPortuguese && !DeviceUtil::isIOS ? "BR" : "EN";
    const auto* const packMarket = isPortuguese && !DeviceUtil::isMobileDevice ? "BR" : "EN";
    if (type == STARTER_PACK) return "spen_1";
    if (type == SUPER_PACK) return Text::join("SP", packMarket, "_2");
    if (type == CHAMPIONS_PACK) return Text::join("SP", packMarket, "_3");
    if (type == VALENTINES_PACK) return Text::join("SP", market, "_4");
    // The value of the request is the number of the gift here: 2 gives "CRPKBR_2" or "CRPKEN_2".
    if (type == CHRISTMAS_GIFT) return Text::join("CRPK", market, "_", _currentTransactionValue);
    // The running event completes the SKU. If the price list has no such row, callPurchase ends in
    // the error.
    if (type == SALES_PACK) return Text::join("SLPK", market, "_", Text::upper(PackUtil::event));
    // Left for infinite lives, as callPurchase asks only for products. Here the language alone
    // decides, not the device.
    return isPortuguese ? "DDBR_1" : "DDEN_1";
}

void TransactionController::callMobilePurchase(const std::string& sku) {
    // The listeners are in place before the market is called, so its answer can't be missed.
    EventBroadcaster::addEventListener(TransactionEvent::MOBILE_COMPLETE, this, &TransactionController::onMobileAnswer);
    EventBroadcaster::addEventListener(TransactionEvent::MOBILE_FAIL, this, &TransactionController::onMobileAnswer);
    TransactionData::purchasing = true;
    if (DeviceUtil::isAmazon) {
        // Amazon gets the "gen" SKU for a "gbr" package too: "gbr_2" is sent as "gen_2", "pgbr_2"
        // as "pgen_2".
        AmazonMarketController::getInstance().callPurchase(Text::replace(Text::lower(sku), "gbr", "gen"));
    } else {
        auto& market = AndroidMarketController::getInstance();
        market.setPackage(model->getOptionById(sku));
        market.callPurchase(Text::lower(sku), getReason());
    }
    AnalyticsController::getInstance().trackEvent("transaction", "begin", _currentTransactionType);
    GlobalDebugData::logForTestUsers("[FLASH][TRANSACTION] transaction begin " + _currentTransactionType);
}

void TransactionController::onMobileAnswer(const TransactionEvent& event) {
    // Either answer removes both listeners; otherwise the one left over would react to the next
    // purchase as well.
    EventBroadcaster::removeEventListener(TransactionEvent::MOBILE_COMPLETE, this, &TransactionController::onMobileAnswer);
    EventBroadcaster::removeEventListener(TransactionEvent::MOBILE_FAIL, this, &TransactionController::onMobileAnswer);
    TransactionData::purchasing = false;
    if (event.type == TransactionEvent::MOBILE_FAIL) return manageTransactionFinishedError();
    manageTransactionFinishedSuccess();
}

// The outcome.

void TransactionController::manageTransactionFinishedSuccess() {
    const auto package = *currentTransactionPackage;
    const auto type = _currentTransactionType, reason = getReason();
    const bool isProduct = Transaction::isProduct(type);
    AnalyticsController::getInstance().trackEvent("transaction", "success", type, _currentTransactionValue);
    GlobalDebugData::logForTestUsers("[FLASH][TRANSACTION] transaction success " + type);

    // Gold is credited and its order marked in this same step. A product waits for complete,
    // because its goods are given by the listeners of COMPLETE.
    if (!isProduct) {
        const int gold = isPromoted ? StoreData::getPromotionGold(package.getGold()) : package.getGold();
        GameAnalyticsController::getInstance().trackResourceEvent(gold, "Source", "GoldBars", "purchase", reason);
        const int level = Value(LevelController::getInstance().currentLevelID).toInt();
        UserDataController::getInstance().changeCoinsAmount(gold, {.reason = reason, .level = level});
        markDelivered(package);
    }
    const auto name = isProduct ? type : std::to_string(package.getGold());
    // The reason loses its last part: "coins_level_37" is reported as "coins_level". Without an
    // underscore rfind gives npos, and substr keeps the whole text.
    MixpanelController::getInstance().purchase({
        .type = isProduct ? "deal" : "gold",
        .reason = std::string_view(reason).substr(0, reason.rfind('_')),
        .name = name,
        .status = ScreenManager::getInstance().getCurrentScreenId() == Screen::GAME ? "ingame" : "outgame",
        .level = getLevel(),
        .amount = package.getGold(),
        .cashAmount = package.price,
        .currency = LanguageData::LANGUAGE == "pt" ? "BRL" : "USD",
        .items = isProduct ? Value::List() : Value::List{"gold"},
    });
    onSyncComplete();  // without waiting for the server, which gets it through the queue
}

void TransactionController::onSyncComplete() {
    if (Transaction::isHearts(_currentTransactionType)) {
        // Has to follow the crediting of the gold, which pays for the lives. The limit is then
        // reset, so that it doesn't carry over to a later purchase.
        buyHearts();
        StoreData::heartsValue = 0;
    } else {
        StoreController::getInstance().hide();
    }
    const bool isProduct = Transaction::isProduct(_currentTransactionType);
    // Both values are captured by copy, as the type and the package are cleared below before
    // complete runs. isUnderWay remains set in between, so no new request can change the value and
    // the reason that complete still reads from the fields.
    delayedCall(0.1, {this, [this, isProduct, package = *currentTransactionPackage] { complete(package, isProduct); }});
    setLoader(false);
    _currentTransactionType.clear();
    currentTransactionPackage.reset();
    StoreData::transactionType.clear();
    TransactionWarning::destroyGoldWarning();
}

// The listeners of COMPLETE grant a product, so its order counts as delivered only now. After an earlier kill, the next start grants it.
void TransactionController::complete(const TransactionOptionModel& package, bool isProduct) {
    // Cleared before the broadcast, so that a listener of COMPLETE can send the next request at
    // once.
    isUnderWay = false;
    if (isProduct) markDelivered(package);
    const std::string id(package.packageID);
    EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::COMPLETE, "", _currentTransactionValue, id));
}

// Called in the step in which the player gets the goods. The server is told of each order once: now, or by the start that finds it open.
void TransactionController::markDelivered(const TransactionOptionModel& package) {
    UserDataController::getInstance().syncPurchase(package.packageID, package.price, package.currency, getReason());
    if (DeviceUtil::isAmazon) return AmazonMarketController::getInstance().markDelivered();
    AndroidMarketController::getInstance().markDelivered();
}

void TransactionController::manageTransactionFinishedError() {
    // As in complete, cleared before the broadcast: a listener of DENIED may ask again right away.
    isUnderWay = false;
    setLoader(false);
    AnalyticsController::getInstance().trackEvent("transaction", "error", _currentTransactionType, _currentTransactionValue);
    GlobalDebugData::logForTestUsers("[FLASH][TRANSACTION] transaction error" + _currentTransactionType);
    EventBroadcaster::broadcastEvent(TransactionEvent(TransactionEvent::DENIED));
}
