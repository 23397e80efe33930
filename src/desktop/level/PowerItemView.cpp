/*
 * Turns mouse events on one power's clip into a hint, a purchase or the choice of that power.
 * Counts and costs aren't stored here but looked up by name in the powers' model, so refresh() has
 * to follow when they change. A bounce keeps itself going through a stored timed call until
 * stopBounce() or destroy() cancels it.
 */
#include "desktop/level/PowerItemView.h"

#include "base/player/PowerNames.h"
#include "desktop/PageLayout.h"
#include "game/level/board/PlayerUtil.h"
#include "game/power/PowerModel.h"
#include "game/power/PowersController.h"
#include "game/tutorial/TutorialController.h"
#include "runtime/display/Container.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Touch.h"
#include "runtime/time/Steps.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

PowerItemView::PowerItemView(Container& panel, std::string_view power, Point place)
    : powerName(power), content(PageLayout::add(panel, "mcPowerItem", place)) {}

// The name has to be one the model knows, since the result is dereferenced at once.
PowerModel& PowerItemView::model() const { return *PowersController::getInstance().model.getPowerByName(powerName); }

void PowerItemView::build() {
    content->name = powerName;
    content->clip("$content.$icon").goToAndStop(PowerNames::getPowerId(powerName));
    content->text("$content.$description.$text").setMarkup(model().description);
    for (const auto* part : {"$content.$warning", "$content.$description"}) {
        content->child(part).visible = false;
        content->child(part).touchable = false;
    }
    content->onTouch.add({this, &PowerItemView::onTouch});
    HandCursor::set(*content, true);
    refresh();
}

void PowerItemView::refresh() {
    const int amount = model().amount(), cost = model().getPowerCost();
    content->text("$amount.$value").setText(std::to_string(amount));
    for (const auto* part : {"$cost.$value", "$value"}) content->text(part).setText(std::to_string(cost));
    content->child("$amount").visible = amount > 0;
    // A price appears only when none are owned and the cost is above zero: with 0 owned and a cost
    // of 9 it shows 9, with 2 owned just the count, and with both at 0 nothing.
    const bool hasPrice = amount <= 0 && cost > 0;
    content->child("$cost").visible = hasPrice && hasPlate;
    content->child("$value").visible = hasPrice && !hasPlate;
    const auto& lesson = TutorialController::getInstance().level;
    // Has to come last, or the lines above would show the badges again.
    if (lesson && lesson->power == powerName) hideFromTutorial();
}

void PowerItemView::hideFromTutorial() {
    for (const auto* part : {"$amount", "$cost", "$value"}) content->child(part).visible = false;
}

void PowerItemView::enable(bool isEnabled) {
    content->touchable = isEnabled;
    content->alpha = isEnabled ? 1 : 0.5;
}

void PowerItemView::warning() { content->child("$content.$warning").visible = true; }

void PowerItemView::bounce() {
    const auto inner = refTo(&content->child("$content"));
    tween(inner, 0.5).to(Prop::y, -10).ease(Ease::quintOut);
    tween(inner, 0.5).delay(0.5).to(Prop::y, 0).ease(Ease::quintIn);
    // Half a second up and another down leave one second of rest before the next round.
    nextBounce = delayedCall(2, {this, &PowerItemView::bounce});
}

void PowerItemView::stopBounce() {
    nextBounce.cancel();
    stopTweens(content->child("$content"));
    // A tween stopped halfway would leave the content raised.
    content->child("$content").y = 0;
}

void PowerItemView::onTouch(const Touch& touch) {
    // Any phase but hover hides the description, so a press does too.
    content->child("$content.$description").visible = touch.phase == Touch::hover;
    if (touch.phase == Touch::hover) stopBounce();
    if (PageLayout::isClick(touch, *content)) onClick();
}

void PowerItemView::onClick() {
    auto& powers = PowersController::getInstance();
    content->child("$content.$warning").visible = false;
    // When the power must be bought first, the selection waits as the callback of that purchase.
    if (powers.needToBuyPower(powerName)) return powers.buyCoinsToUsePower(powerName, {this, &PowerItemView::selectPower});
    selectPower();
}

void PowerItemView::selectPower() {
    PlayerUtil::addData(int64_t(Steps::now()), {-1, -1}, PlayerUtil::power, powerName);
    PowersController::getInstance().selectPower(powerName);
    refresh();
}

void PowerItemView::destroy() {
    nextBounce.cancel();
    content->destroy();
    end();
}
