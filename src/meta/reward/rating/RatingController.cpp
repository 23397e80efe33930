/*
 * Decides whether the player is asked for a rating or for a recommendation, and carries out what
 * follows from the answer. showRating() picks one of the two, drops it if the stored flag says it
 * is settled, and otherwise queues a RatingView with DueWindows. The flags live in
 * SharedObjectPersist and so outlast the run, while `hasOpenedInThisSession` lasts only as long as
 * this object.
 */
#include "meta/reward/rating/RatingController.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/config/GameUtil.h"
#include "base/net/MobileRequestController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/device/DeviceUtil.h"
#include "engine/device/Settings.h"
#include "engine/storage/SharedObjectPersist.h"
#include "meta/loading/ConnectionErrorView.h"
#include "meta/map/DueWindows.h"
#include "meta/reward/rating/RatingView.h"
#include "meta/social/friend/SocialNetworkController.h"
#include "runtime/device/Device.h"

namespace {

std::string getStorePage() {
    if (DeviceUtil::isAmazon) return "amzn://apps/android?p=" + Settings::packageId;
    if (DeviceUtil::isAndroid) return "market://details?id=" + Settings::packageId + "&reviewId=0";
    return "https://apps.apple.com/app/id" + Settings::appStoreId;
}

}

void RatingController::showRating() {
    // The flag is set before the other tests, so a call that then finds its question settled uses
    // up the session too.
    if (std::exchange(hasOpenedInThisSession, true)) return;
    // A player who is not connected always gets the rating; a connected one gets either with the
    // toss of a coin.
    const bool isAskForShare = SocialNetworkController::getInstance().isConnected() && GameUtil::random(0, 1) == 0;
    if (SharedObjectPersist::getInstance().getData(isAskForShare ? ASK_FOR_SHARE_SHOWED : RATING_SHOWED).toText() == "true") return;
    // The choice is captured because the window opens later, and the event must name the same
    // question that was tested above.
    const auto open = [isAskForShare] {
        GameAnalyticsController::getInstance().trackDesignEvent(isAskForShare ? "AskForShare:Show" : "RatingWindow:Show");
        make<RatingView>(isAskForShare);
    };
    DueWindows::add({this, open});
}

void RatingController::openRatePage() {
    // Opening the page settles the question, whether or not the player leaves a rating there.
    SharedObjectPersist::getInstance().setData(RATING_SHOWED, "true");
    GameAnalyticsController::getInstance().trackDesignEvent("RatingWindow:ShowAppStore");
    Device::openLink(getStorePage());
}

bool RatingController::canSendEmail() const { return SocialNetworkController::getInstance().canSendEmail(); }

void RatingController::sendEmail(const std::string& text, const CallbackWith<bool, const std::string&>& callback) {
    SocialNetworkController::getInstance().sendRatingEmail(text, callback);
}

void RatingController::saveRating(std::string_view text, std::string_view email, const CallbackWith<const Value&>& callback) {
    if (DeviceNetController::getInstance().hasInternet()) {
        MobileRequestController::getInstance().saveRating(text, email, callback);
    } else {
        // Without a connection nothing is sent and `callback` is not called.
        make<ConnectionErrorView>(true);
    }
}
