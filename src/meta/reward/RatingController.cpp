/*
 * Opens the game's page in the store and stores that this has happened.
 */
#include "meta/reward/RatingController.h"

#include "base/analytics/GameAnalyticsController.h"
#include "engine/storage/SharedObjectPersist.h"
#include "runtime/core/Text.h"
#include "runtime/device/Device.h"

RatingController& RatingController::getInstance() {
    static RatingController one;
    return one;
}

void RatingController::openRatePage() {
    // Stored before the link opens, since that brings another app to the front and the game may be
    // stopped behind it.
    SharedObjectPersist::getInstance().setData(RATING_SHOWED, "true");
    Device::openLink(Text::join("market://details?id=", PACKAGE_ID, "&reviewId=0"));
    GameAnalyticsController::getInstance().trackDesignEvent("RatingWindow:ShowAppStore");
}
