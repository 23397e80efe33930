/*
 * Switches StoreData::IS_50_OFF on and keeps a countdown in the clip. refreshTime() schedules
 * itself anew every second, and at the end switches the flag off and removes the tag.
 */
#include "meta/store/promotion/StorePromotionTag.h"

#include "base/config/PackUtil.h"
#include "engine/classic/ClassicButton.h"
#include "engine/time/TimeUtil.h"
#include "meta/store/StoreController.h"
#include "meta/store/StoreData.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

void StorePromotionTag::build() {
    StoreData::IS_50_OFF = true;
    clip->visible = true;
    for (const auto* const name : {"$text", "$time"}) clip->child(name).touchable = false;
    if (hasClick) button = make<ClassicButton>(clip, Callback(this, [] { StoreController::getInstance().loadAndShow(); }));
    // The end is a fixed moment, so calls that come late don't add up to a slow countdown.
    endsAt = Steps::now() + PackUtil::getRemainingTime() * 1000.0;
    refreshTime();
}

void StorePromotionTag::refreshTime() {
    if (!clip->visible) return;
    // With 1.4 seconds left, or with the end already past, this gives 1, which finishes the
    // countdown below.
    const int seconds = std::max(1, int(std::round((endsAt - Steps::now()) / 1000)));
    clip->text("$time").setText(TimeUtil::getTimeBySeconds(seconds));
    if (seconds > 1) {
        delayedCall(1, {this, &StorePromotionTag::refreshTime});
        return;
    }
    StoreData::IS_50_OFF = false;
    destroy();
}

void StorePromotionTag::destroy() {
    clip->visible = false;
    if (button) button->destroy();
    end();
}
