/*
 * Shows one question of the rating prompt and acts on the answer. The step in RatingData is shared
 * by all windows of the prompt: a yes to the first question moves it on and opens a second
 * RatingView, which reads its frame and words from it. Any other answer goes through finish(),
 * which puts the step back to the first question for the next time.
 */
#include "meta/reward/rating/RatingView.h"

#include "base/analytics/GameAnalyticsController.h"
#include "base/analytics/MixpanelController.h"
#include "base/net/GameRequestController.h"
#include "engine/log/AnalyticsController.h"
#include "engine/storage/SharedObjectPersist.h"
#include "meta/reward/rating/RatingController.h"
#include "meta/reward/rating/RatingData.h"
#include "meta/social/share/ShareController.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

void rate() {
    // The call belongs to the controller and not to the view, which is closing by now.
    delayedCall(0.1, {&RatingController::getInstance(), &RatingController::openRatePage});
    MixpanelController::getInstance().provideFeedback("rating");
}

void recommend() {
    AnalyticsController::getInstance().trackEvent("ask_for_share", "click", "share");
    ShareController::getInstance().askForShare();
    GameRequestController::getInstance().sendUserShareMetric("share", "ask_for_share");
    // The click settles the question for good, whatever becomes of the share window.
    SharedObjectPersist::getInstance().setData(RatingController::ASK_FOR_SHARE_SHOWED, "true");
}

}

void RatingView::build() {
    RatingData::isRatingOpened = true;
    const auto clip = ClipLibrary::app().create("mcRatings");
    // Steps count from 0 and frames from 1, so RATE, which is 1, shows frame 2.
    clip->goToAndStop(RatingData::currentStep + 1);
    clip->text("$title").setText(RatingData::getTitle());
    clip->text("$description").setMarkup(RatingData::getDescription());
    clip->text("$ok.$text").setText(RatingData::getOkText());
    if (const auto words = RatingData::getCancelText(); !words.empty()) clip->text("$cancel.$text").setText(words);
    popup = make<Popup>(*clip, Popup::Options{.bar = Popup::Bar::hidden, .hasSound = false, .onClosed = {this, &RatingView::end}});
    popup->window->addEventToButton("$ok", {this, &RatingView::onOk});
    popup->window->addEventToButton("$cancel", {this, &RatingView::finish});
}

void RatingView::onOk() {
    // A copy is needed, because finish() resets the shared step before the choice between rate()
    // and recommend() is made.
    const int step = RatingData::currentStep;
    if (step != RatingData::LIKE) {
        finish();
        return step == RatingData::RATE ? rate() : recommend();
    }
    // Not finish(): the prompt goes on, so `isRatingOpened` has to stay true.
    popup->hide();
    GameAnalyticsController::getInstance().trackDesignEvent("RatingWindow:LikeGame");
    // The step must change before the new view is made, which takes its words from it.
    RatingData::currentStep = isAskForShare ? RatingData::RECOMMEND : RatingData::RATE;
    make<RatingView>(isAskForShare);
}

void RatingView::finish() {
    popup->hide();
    RatingData::isRatingOpened = false;
    RatingData::currentStep = RatingData::LIKE;
}
