/*
 * Handles gifts in both directions: a paid package is sent to the friend noted for it, and gifts
 * from friends are offered on the map and collected. What the player is to get is first owed in
 * the Ledger, and credit() pays it once the server's answer allows it. These answers arrive in
 * onAnswer(), whichever window is open by then. Windows go through canOpen(), which fetches the
 * gifts movie when it is missing and then calls the same method again.
 */
#include "meta/store/gift/StoreGiftController.h"

#include "base/config/Movies.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/net/GameRequestController.h"
#include "base/player/Ledger.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "engine/storage/States.h"
#include "engine/util/StringUtil.h"
#include "meta/map/DueWindows.h"
#include "meta/map/MapController.h"
#include "meta/social/friend/FacebookRequestController.h"
#include "meta/social/friend/FriendModel.h"
#include "meta/store/deal/DailyDealController.h"
#include "meta/store/gift/StoreGiftBuyView.h"
#include "meta/store/gift/StoreGiftFriendSentView.h"
#include "meta/store/gift/StoreGiftFriendWinView.h"
#include "meta/store/gift/StoreGiftOptionsView.h"
#include "meta/store/gift/StoreGiftPackage.h"
#include "meta/store/gift/StoreGiftSelectView.h"
#include "runtime/core/Text.h"

namespace {

constexpr auto RECEIVER = "runemeadow_gift_receiver_";  // goes on with the number of the package

bool isSuccess(const Value& reply) { return reply["success"].toText() == "true"; }

// The friend's id in the social network.
std::string getReceiver(const std::string& packageId) {
    // An unknown package and one without a noted friend both give an empty text, which
    // knowsReceiver() takes as a no.
    const auto* const package = StoreGiftPackage::of(packageId);
    return package ? States::getData(Text::join(RECEIVER, package->number)).toText() : "";
}

// In the ledger, from the tap on "Collect" to the server's answer.
std::string getOwedId(const StoreGiftPackage& package, const std::string& giftId) {
    // Gift "57" in package 2 becomes "store_gift:2:57". With the number in it, credit() can find
    // the package from the gift's id alone, by trying each of them.
    return Text::join("store_gift:", package.number, ":", giftId);
}

void owe(const StoreGiftPackage& package, const std::string& giftId) {
    Prize prize{.gold = package.gold};
    for (const auto& item : package.items) prize.items[std::string(item)] = 1;
    Ledger::owe(getOwedId(package, giftId), prize, Ledger::KEEP);
}

}

// Windows.

bool StoreGiftController::canOpen(Show again) {
    // False means that the caller just returns. Either a window is open and nothing more happens,
    // or the movie is being loaded and onMovieLoaded() will run `again` from its beginning.
    if (view) return false;
    if (ResourceManager::getInstance().exists(Resource::CHRISTMAS_GIFTS)) return true;
    callback = {this, again};
    Movies::load(Resource::CHRISTMAS_GIFTS, Resource::GIFTS, {this, &StoreGiftController::onMovieLoaded}, {}, true);
    return false;
}

void StoreGiftController::showBuy() {
    if (canOpen(&StoreGiftController::showBuy)) view = make<StoreGiftBuyView>();
}

void StoreGiftController::showSelectFriend() {
    if (canOpen(&StoreGiftController::showSelectFriend)) view = make<StoreGiftSelectView>();
}

void StoreGiftController::showOptions() {
    if (canOpen(&StoreGiftController::showOptions)) view = make<StoreGiftOptionsView>();
}

void StoreGiftController::showFriendSent() {
    // Not kept in `view`, so hide() doesn't reach this window and it has to close itself. The same
    // goes for the one in showFriendWin().
    if (canOpen(&StoreGiftController::showFriendSent)) make<StoreGiftFriendSentView>();
}

void StoreGiftController::showFriendWin() {
    if (!canOpen(&StoreGiftController::showFriendWin) || !model.hasGifts()) return;
    // Set before the window is made, because its build() reads the gift from here.
    currentGift = model.getNext();
    make<StoreGiftFriendWinView>();
}

void StoreGiftController::hide() {
    // `view` is emptied before the window is told to hide, so whatever the closing sets off
    // already finds none open.
    if (view) std::exchange(view, nullptr)->hide();
}

void StoreGiftController::goOnTo(Show next) {
    hide();
    delayedCall(0.25, {this, next});
}

// Sending.

void StoreGiftController::noteReceiver(int packageNumber) {
    States::setData(Text::join(RECEIVER, packageNumber), selectedFriend->facebookId);
}

bool StoreGiftController::knowsReceiver(const std::string& packageId) { return !getReceiver(packageId).empty(); }

void StoreGiftController::saveGift(const std::string& packageId) {
    // The phone doesn't call init(), so without this a refused gift would never get to takeBack()
    // there. It has to come before the request is sent.
    SyncController::getInstance().onAnswer.add({this, &StoreGiftController::onAnswer});
    currentPackageId = packageId;
    const auto receiver = getReceiver(packageId);
    // An order from earlier is sent without a window.
    const bool isChosen = selectedFriend && selectedFriend->facebookId == receiver;
    GameRequestController::getInstance().sendStoreGift(receiver, packageId,
                                                       isChosen ? OnReply(this, &StoreGiftController::onGiftSaved) : OnReply());
}

void StoreGiftController::onGiftSaved(const Value& reply) {
    // A refusal isn't handled here but in onAnswer(), which also covers orders that are sent
    // without this callback.
    if (isSuccess(reply)) goOnTo(&StoreGiftController::showFriendSent);
}

void StoreGiftController::shareSentGift(int packageNumber) {
    const auto picture = Text::join("img/shares/christmas/", LanguageData::LANGUAGE, "_ShareNatal_", packageNumber, ".jpg");
    const auto title =
        StringUtil::fill(LanguageData::localize(LanguageKey::CHRISTMAS_SHARE_TITLE), {{"[friendName]", selectedFriend->name}});
    FacebookRequestController::getInstance().share(title, LanguageData::localize(LanguageKey::CHRISTMAS_SHARE), "",
                                                   Configuration::assets().url(picture));
}

// Receiving.

void StoreGiftController::init() {
    SyncController::getInstance().onAnswer.add({this, &StoreGiftController::onAnswer});
    GameRequestController::getInstance().getStoreGifts({this, &StoreGiftController::onGifts});
}

void StoreGiftController::onGifts(const Value& reply) {
    model.deserialize(reply);
    loaded = true;
    // What the server has handed out while the game wasn't there to hear it.
    for (const auto& gift : model.gifts) {
        if (gift->received) credit(gift->id);
    }
    // The check came before the list did. Now that `loaded` is set, calling it again also clears
    // the flag.
    if (isCheckWaiting) checkGifts();
}

void StoreGiftController::checkGifts() {
    isCheckWaiting = !loaded;
    if (loaded) offerReceivedGift();
}

void StoreGiftController::offerReceivedGift() {
    const auto& map = MapController::getInstance();
    if (!map.screen || !model.hasGifts()) return;
    // Without an open window the movie is fetched first, and this method starts over when it is
    // there. With one open, the gift is queued all the same, and showFriendWin() asks canOpen()
    // again when its turn comes.
    if (!view && !canOpen(&StoreGiftController::offerReceivedGift)) return;
    DueWindows::add({map.visit, [this] { showFriendWin(); }});
}

void StoreGiftController::redeemGift() {
    if (!currentGift) return hide();
    // Owed before the request goes out, so that the answer finds the entry. If the answer is
    // missed, onGifts() can still credit the gift once the server lists it as received.
    if (const auto* const package = StoreGiftPackage::of(currentGift->packageId)) owe(*package, currentGift->id);
    GameRequestController::getInstance().redeemStoreGift(currentGift->id);
}

void StoreGiftController::onAnswer(const SyncController::Answer& answer) {
    // The ids are read from the answer, not from currentGift or currentPackageId, which may have
    // moved on since the request.
    if (answer.service == "Store/redeem_gift") onRedeemed(answer.parameters["giftId"].toText(), answer.reply);
    if (answer.service == "Store/save_gift" && !isSuccess(answer.reply)) takeBack(answer.parameters["packageId"].toText(), answer.key);
}

// It has been paid for. When the friend can't have it, it is the player's.
void StoreGiftController::takeBack(const std::string& packageId, const std::string& key) {
    const auto* const package = StoreGiftPackage::of(packageId);
    // Claimed under the key of the request, to keep a repeated answer from giving the package
    // twice. The key then takes the place of a gift's id: for package 1 and key "k", both owe()
    // and credit() use "store_gift:1:k".
    if (!package || !Ledger::claim("gift_back:" + key)) return;
    owe(*package, key);
    credit(key);
}

void StoreGiftController::onRedeemed(const std::string& giftId, const Value& reply) {
    if (!isSuccess(reply)) {
        // The answer doesn't say which package the gift was, so the entry is dropped under the id
        // of each.
        for (const auto& package : STORE_GIFT_PACKAGES) Ledger::forget(getOwedId(package, giftId));
        return;
    }
    // Marked before offerReceivedGift() asks the model for the next gift. The |= leaves gifts that
    // were received earlier as they are.
    for (const auto& gift : model.gifts) gift->received |= gift->id == giftId;
    credit(giftId);
    offerReceivedGift();
}

void StoreGiftController::credit(const std::string& giftId) {
    for (const auto& package : STORE_GIFT_PACKAGES) {
        // pay() has to stand first: it does the paying, and a package without a deal would
        // otherwise be skipped unpaid. A deal starts only for the package whose entry was paid.
        if (Ledger::pay(getOwedId(package, giftId)) && !package.deal.empty()) DailyDealController::getInstance().receiveDeal(package.deal);
    }
}
