/*
 * Sets up the names that the pack windows show and runs the purchase. buy() makes a request; when
 * the answer is that it was paid, the reward is given first and then the caller is told. An unpaid
 * request ends without a word to the caller.
 */
#include "meta/store/pack/PackPurchase.h"

#include "base/config/PackUtil.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/player/UserDataController.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "meta/store/pack/StoreStarterPackButton.h"
#include "meta/store/transaction/TransactionRequest.h"
#include "runtime/core/Text.h"

namespace {

// German nouns keep their capital.
std::string getItemName(std::string_view key) {
    const auto name = LanguageData::localize(key);
    return LanguageData::LANGUAGE == "de" ? name : Text::lower(name);
}

}

void PackPurchase::prepare() {
    using namespace LanguageKey;
    const bool isSeasonal = PackUtil::isSeasonal();
    StoreData::IS_STARTER_PACK = true;
    StoreData::maxLevel = UserDataController::getInstance().model.maxLevel;
    StoreData::STARTER_PACK_POWER_01 = getItemName(POWER_SHUFFLE_RMW);
    // The names follow the slots of the window. A seasonal pack has no wands, so the hammer moves
    // up to second and infinite lives come third.
    StoreData::STARTER_PACK_POWER_02 = getItemName(isSeasonal ? POWER_HAMMER : POWER_WAND);
    StoreData::STARTER_PACK_POWER_03 = getItemName(isSeasonal ? INFINITE_LIVES_RMW : POWER_HAMMER);
}

void PackPurchase::buy(std::string_view type, const std::string& context, const Callback& onBought) {
    // The type is copied, because the answer may come after the text behind the view has gone.
    const auto onAnswer = [type = std::string(type), onBought](bool isPaid) {
        if (!isPaid) return;
        StoreStarterPackButton::givePackReward(type);
        onBought();
    };
    // Bound to StoreController and not to a window, so that closing the window doesn't lose the
    // answer.
    make<TransactionRequest>(type, 0, context, CallbackWith<bool>(&StoreController::getInstance(), onAnswer));
}
