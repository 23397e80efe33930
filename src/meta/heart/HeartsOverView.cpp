/*
 * Shows the window that offers the missing lives for gold, or through a request to friends, with
 * an arrow that points at one of the two buttons. A purchase goes through a TransactionRequest;
 * its answer sets `hasActivity` and, if it succeeded, closes the window through the controller.
 * hide() then broadcasts whether lives were bought, and the popup ends this object once it has
 * closed.
 */
#include "meta/heart/HeartsOverView.h"

#include <numbers>

#include "base/analytics/GameAnalyticsController.h"
#include "base/config/RankingGlobal.h"
#include "base/language/LanguageData.h"
#include "base/player/Gift.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/picture/ImageUtil.h"
#include "meta/heart/HeartEvent.h"
#include "meta/heart/HeartsOverController.h"
#include "meta/social/friend/GiftEvent.h"
#include "meta/store/transaction/TransactionRequest.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

void HeartsOverView::build() {
    GameAnalyticsController::getInstance().trackDesignEvent("HeartsWindow:Show");

    const auto clip = ClipLibrary::app().create("mcHeartsBuy");
    clip->text("$title").setText(LanguageData::localize(LanguageKey::LIVES));
    clip->text("$amount").setText(Text::join("x", lives));
    // One price for all the missing lives together; they aren't sold singly here.
    clip->text("$buy.$value").setText(std::to_string(Transaction::getHeartsPrice(lives)));
    clip->text("$recharge").setText(LanguageData::localize(LanguageKey::RECHARGE_LIVES));
    clip->text("$ask").setText(LanguageData::localize(LanguageKey::UNLOCK_ASK));
    const bool isForeign = LanguageData::LANGUAGE == "jp" || LanguageData::LANGUAGE == "ru";
    clip->text("$ask_button.$text").setText(LanguageData::localize(isForeign ? LanguageKey::FOR_FREE : LanguageKey::LIVES));
    // Without Facebook data there are no friends to ask: that part is hidden, and the rest moves
    // down by 50 to fill the gap.
    if (!RankingGlobal::hasFacebookData) {
        for (const auto* const part : {"$monkeys", "$ask", "$ask_bg", "$ask_button"}) clip->child(part).visible = false;
        for (const auto* const part : {"$hearts_group", "$amount", "$hearts_bg", "$recharge", "$buy"}) clip->child(part).y += 50;
    }

    // The windows before and after a level are taller, and would look out from behind this one.
    popup = make<Popup>(
        *clip, Popup::Options{.bar = Popup::Bar::shown, .hasSound = false, .hidesOthers = true, .onClosed = {this, &HeartsOverView::end}});
    // Goes to the controller, not to this object's own hide(), because the controller must also
    // let go of its `view`. Otherwise show() would take the window for open and make no new one.
    popup->window->addEventToButton("$close", {&HeartsOverController::getInstance(), &HeartsOverController::hide});
    popup->window->addEventToButton("$buy", {this, &HeartsOverView::onClickBuy});
    popup->window->addEventToButton("$ask_button", {this, &HeartsOverView::onClickAsk});
    addArrow();
}

// It points at what helps: friends, or else gold.
void HeartsOverView::addArrow() {
    const double scale = popup->scale;
    // Falls back to the buy button when the window has no button for asking.
    const auto ask = popup->window->getButton("$ask_button"), below = ask ? ask : popup->window->getButton("$buy");
    arrow = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcTutorialArrowInverse"), scale);
    arrow->touchable = false;
    // Centres the arrow under the button: with the button at 100 and 80 wide, an arrow 20 wide
    // goes to 130. Distances of its own are multiplied by the popup's scale, to match the scaled
    // window.
    arrow->x = std::round(below->button->x + (below->button->width() - arrow->width()) / 2);
    arrow->y = std::round(below->button->y + below->button->height() + 10 * scale);
    popup->container->addChild(arrow);
    // Swings 6 scaled units down and back without end.
    tween(arrow, 0.5).to(Prop::y, arrow->y + 6 * scale).yoyo().repeat();
}

// Friends take their time; gold is quicker.
void HeartsOverView::pointAtBuy() {
    const double scale = popup->scale;
    const auto& buy = *popup->window->getButton("$buy")->button;
    // The old tween has to stop first, or it would go on changing y after the arrow has moved.
    stopTweens(*arrow);
    arrow->rotation = -std::numbers::pi / 2;
    arrow->x = std::round(buy.x + buy.width() + 14 * scale);
    // After the quarter turn the picture reaches upwards from its y, so half its height is added
    // to centre it. A button at 200 with a height of 60 and an arrow 40 high give 250: the arrow
    // spans 210 to 250, around the button's middle at 230.
    arrow->y = std::round(buy.y + (buy.height() + arrow->height()) / 2);
    tween(arrow, 0.5).to(Prop::x, arrow->x + 6 * scale).yoyo().repeat();
}

void HeartsOverView::onClickBuy() {
    // A second click replaces the request that is under way, so there is one at a time.
    if (request) request->destroy();
    request = make<TransactionRequest>(Transaction::HEARTS, lives, "", CallbackWith<bool>(this, &HeartsOverView::onAnswer));
}

void HeartsOverView::onAnswer(bool isComplete) {
    // Has to be set before the window closes, since hide() picks its event by it. After a failed
    // purchase the window stays open for another try.
    hasActivity = isComplete;
    if (isComplete) HeartsOverController::getInstance().hide();
}

void HeartsOverView::onClickAsk() {
    GameAnalyticsController::getInstance().trackDesignEvent("HeartsWindow:AskFriends");
    EventBroadcaster::broadcastEvent(GiftEvent(GiftEvent::REQUEST, Gift::HEART_REQUEST));
    // The call belongs to this window, and the arrow turns to the buy button after the player has
    // had a moment for the friends' request.
    delayedCall(1, {this, &HeartsOverView::pointAtBuy});
}

void HeartsOverView::hide() {
    // A purchase still waiting for its answer is dropped with the window.
    if (request) request->destroy();
    // When the controller closes the window, its `view` is already empty as listeners hear this.
    EventBroadcaster::broadcastEvent(HeartEvent(hasActivity ? HeartEvent::HEART_MODAL_ACTIVITY_YES : HeartEvent::HEART_MODAL_ACTIVITY_NO));
    popup->hide();
}
