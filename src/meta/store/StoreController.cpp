/*
 * Opens one store window at a time, chosen by the flags in StoreData, and closes it again.
 * loadAndShow() prepares the price list and may wait briefly for friends' names before show()
 * opens the window and pauses the level's countdown. hide() undoes this at any stage, even while
 * the names are still awaited. The flags must be set before loadAndShow(); some are cleared in
 * show() and the rest in hide(), so they hold for one opening.
 */
#include "meta/store/StoreController.h"

#include "base/config/PackUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/event/DataLoaderEvent.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/log/AnalyticsController.h"
#include "engine/time/TimerObject.h"
#include "game/level/flow/LevelController.h"
#include "meta/account/AccountRecord.h"
#include "meta/store/StoreData.h"
#include "meta/store/StoreEvent.h"
#include "meta/store/StoreView.h"
#include "meta/store/deal/StoreDealView.h"
#include "meta/store/pack/GenericStorePackView.h"
#include "meta/store/pack/StoreStarterPackView.h"
#include "meta/store/promotion/StorePowerView.h"
#include "meta/store/promotion/StorePromotionView.h"
#include "meta/store/transaction/Transaction.h"
#include "meta/store/transaction/TransactionController.h"
#include "meta/store/transaction/TransactionData.h"
#include "meta/store/transaction/TransactionWarning.h"
#include "runtime/core/Random.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"

namespace {

constexpr double FRIENDS_LIMIT = 0.5;  // seconds; names that come later are kept for the next time

bool isGoldStoreNext() {
    return !(StoreData::IS_STARTER_PACK || StoreData::IS_DEAL || StoreData::IS_POWER || StoreData::IS_BOOSTER || StoreData::IS_PROMOTION);
}

// Pauses a timed level's countdown while the store is open, or resumes it.
void tellLevelClock(std::string_view type) {
    // Outside a timed level there is no timer object, and nothing is sent.
    if (const auto& clock = LevelController::getInstance().timerObject) EventBroadcaster::broadcastEvent(TimerObjectEvent(type, clock));
}

template <class Window>
void close(Ref<Window>& window) {
    // The member is emptied before the window is told to hide, so a second close finds nothing to
    // do.
    if (window) std::exchange(window, nullptr)->hide();
}

}

void StoreController::loadAndShow() {
    // A second call while a window is open or awaited ends here; hide() lets the next one through.
    if (std::exchange(isGoldOpen, true)) return;
    if (StoreData::IS_50_OFF) StoreData::openMondayPromotion = true;
    AnalyticsController::getInstance().trackPageview("gold_store/");
    auto& transactions = TransactionController::getInstance();
    // The price list is read once and kept as text until isStoreLoaded is reset; showGold() takes
    // it apart each time.
    if (!std::exchange(isStoreLoaded, true)) {
        transactions.loadStoreData();
        StoreData::parameters = transactions.model->getValuesAsGetParameters();
    }
    // A gold tile sends this type along with its purchase request.
    StoreData::transactionType = Transaction::COINS;
    // Only a level still in play can end under the store, so only then is the lock listened for.
    if (const auto& levels = LevelController::getInstance(); levels.view && !levels.isLevelEnded)
        EventBroadcaster::addEventListener(ScreenEvent::LOCK, this, &StoreController::onScreenLock);

    const bool canAskForFriends = RankingGlobal::hasFacebookData && DeviceNetController::getInstance().hasInternet();
    // The names matter to the gold store alone. Any other window, a missing connection or names
    // already kept open the store at once.
    if (!isGoldStoreNext() || !canAskForFriends || !friendsOrderData.isNull()) return show();
    // The limit starts before the request goes out, so that even an immediate reply finds it
    // waiting and can open the store itself.
    friendsLimit = delayedCall(FRIENDS_LIMIT, {this, &StoreController::show});
    GameRequestController::getInstance().getFriendsOrder({this, &StoreController::onFriendsOrder});
}

void StoreController::onFriendsOrder(const Value& reply) {
    friendsOrderData = reply;
    AccountRecord::getInstance().onArrival.add({this, &StoreController::forgetFriendsOrder});
    // The limit has run out and the store is already shown, or hide() has cancelled it. Either way
    // the reply is only kept.
    if (!friendsLimit.isWaiting()) return;
    friendsLimit.cancel();
    show();
}

void StoreController::forgetFriendsOrder() { friendsOrderData = {}; }

void StoreController::show() {
    // The window is chosen first, because the flags that choose it are cleared below. The power,
    // booster and starter pack flags stay set until hide().
    showWindow();
    tellLevelClock(TimerObjectEvent::PAUSE);
    EventBroadcaster::broadcastEvent(DataLoaderEvent(DataLoaderEvent::DESTROY_DATA_LOADER));
    TransactionData::isGoldOpened = true;
    StoreData::IS_PROMOTION = false;
    StoreData::IS_DEAL = false;
}

void StoreController::showWindow() {
    // With several flags set the first match wins: starter pack, deal, power or booster,
    // promotion, then gold.
    if (StoreData::IS_STARTER_PACK) return showPack();
    if (StoreData::IS_DEAL) {
        deal = make<StoreDealView>();
        return deal->show(*Stage::get().classic);
    }
    if (StoreData::IS_POWER || StoreData::IS_BOOSTER) return showPower();
    if (StoreData::IS_PROMOTION) return showPromotion();
    showGold();
}

void StoreController::showPower() {
    // Only a power takes its goal from the level being played. For a booster, or a level without
    // goals, goalType keeps its earlier value.
    const auto level = StoreData::IS_POWER ? LevelController::getInstance().model.getCurrentLevelModel() : nullptr;
    if (level && !level->vGoals.empty()) StoreData::goalType = level->vGoals.front().type;
    power = make<StorePowerView>();
    power->show(*Stage::get().classic);
}

// One of two packages, by chance.
void StoreController::showPromotion() {
    auto& transactions = TransactionController::getInstance();
    transactions.loadStoreData();
    const auto& package = *transactions.model->getBestOptionForCost(Random::rules().below(2) ? 6000 : 3000);
    promotion = make<StorePromotionView>();
    promotion->amountInt = package.quantity;
    promotion->free = package.free;
    promotion->cost = Text::of(package.price);
    promotion->show(*Stage::get().classic);
}

void StoreController::showPack() {
    // A generic offer goes before the starter pack, which is made only when none is found.
    if (const auto* const offer = GenericStorePackView::findOffer()) {
        pack = make<GenericStorePackView>(*offer);
    } else {
        starterPack = make<StoreStarterPackView>();
    }
}

void StoreController::showGold() {
    view = make<StoreView>();
    view->showFriendsOrder(friendsOrderData);
    // Pieces are sorted by their first letter and cut after the equals sign: "a=500" adds "500" to
    // arrayA. The view matches the three arrays by position, so their entries must come in the
    // same order. All this happens before show(), which schedules the tiles.
    for (const auto& piece : Text::split(StoreData::parameters, "&")) {
        const auto value = piece.substr(piece.find('=') + 1);
        if (piece.starts_with('a')) view->arrayA.push_back(value);
        if (piece.starts_with('v')) view->arrayV.push_back(value);
        if (piece.starts_with('f')) view->arrayF.push_back(value);
    }
    view->show(*Stage::get().classic);
}

// Tiles that were still falling have ended the level: closes the store, so that the level's windows don't open over it.
void StoreController::onScreenLock() {
    if (LevelController::getInstance().isLevelEnded) hide();
}

void StoreController::hide() {
    EventBroadcaster::removeEventListener(ScreenEvent::LOCK, this, &StoreController::onScreenLock);
    // Without this a store closed while waiting for names would still open when the limit runs
    // out.
    friendsLimit.cancel();
    close(starterPack);
    close(pack);
    close(deal);
    close(power);
    close(promotion);
    close(view);
    isGoldOpen = false;
    // True only if show() has run since the last hide(), so closing a store that never opened
    // resumes no countdown.
    if (std::exchange(TransactionData::isGoldOpened, false)) tellLevelClock(TimerObjectEvent::RESUME);
    for (bool* const flag : {&StoreData::IS_PROMOTION, &StoreData::IS_BOOSTER, &StoreData::IS_STARTER_PACK, &StoreData::IS_POWER})
        *flag = false;
    TransactionWarning::destroyGoldWarning();
    // While a purchase is under way the event is held back, since its listeners would take it as a
    // sign to stop waiting for gold.
    if (!TransactionController::getInstance().isBusy()) EventBroadcaster::broadcastEvent(StoreEvent(StoreEvent::CLOSE));

    if (!StoreData::REOPEN_DEAL && !StoreData::REOPEN_POWER) return;
    (std::exchange(StoreData::REOPEN_DEAL, false) ? StoreData::IS_DEAL : StoreData::IS_POWER) = true;
    delayedCall(1, {this, &StoreController::loadAndShow});
}
