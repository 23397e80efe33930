/*
 * Decides whether a pack is offered and waits until the map is free to say so. Whoever has never
 * paid is answered at once. For the others the time since the last purchase comes from the server,
 * or from the stored date when there is no Facebook data; onTimeSincePurchase() turns it into days
 * and raiseWhenFree() judges them.
 */
#include "meta/store/pack/PackOffer.h"

#include "base/config/PackUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/player/UserDataController.h"
#include "engine/storage/States.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/store/StoreController.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"

namespace {

constexpr double HOUR = 3600 * 1000;

void raiseWhenFree(double delay, const Callback& onOffer) {
    const auto raise = [onOffer] {
        // Read only when the delay is over, so the value of that moment decides.
        const int days = PackUtil::daysWithoutSpend;
        if (!onOffer || days <= 0 || days % 3 != 0) return;
        // The flag isn't raised while the map is disabled; the whole test is repeated every tenth
        // of a second.
        if (!MobileMapScreen::isEnable) return raiseWhenFree(0.1, onOffer);
        (days % 6 == 0 ? PackUtil::isSuperPack : PackUtil::isChampionsPack) = true;
        onOffer();
    };
    delayedCall(delay, {&StoreController::getInstance(), raise});
}

// The days count at once: a pack whose order was left open is granted with the bonus that it was sold with.
void onTimeSincePurchase(double hours, double delay, const Callback& onOffer) {
    // 80 hours make 3 days. A purchase date ahead of the clock would give a negative number, which
    // is held at 0 and so brings no offer.
    PackUtil::daysWithoutSpend = std::max(Value(hours / 24).toInt(), 0);
    raiseWhenFree(delay, onOffer);
}

}

void PackOffer::choose(const Callback& onOffer) {
    const auto& player = UserDataController::getInstance().model;
    if (player.maxLevel < FIRST_LEVEL) return;
    if (!player.isPayingUser) return onOffer();
    if (RankingGlobal::hasFacebookData) {
        const auto onReply = [onOffer](const Value& reply) {
            if (onOffer) onTimeSincePurchase(reply["timePurchase"].toInt(), 0, onOffer);
        };
        return GameRequestController::getInstance().getTimeSincePurchase({&StoreController::getInstance(), onReply});
    }
    const Value last = States::getData(States::LAST_PURCHASE);
    if (!last.isNull()) onTimeSincePurchase((Steps::date().milliseconds - last.toDate().milliseconds) / HOUR, 5, onOffer);
}
