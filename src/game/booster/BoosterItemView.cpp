/*
 * Shows one booster on a window and handles taps on it. The content clip is the source of the
 * picture: fill writes the model's state into it, and updateButtonVisual draws the window's button
 * from it again. blink and highlight leave that clip alone and lay pictures of their own on top,
 * the first in the window's container and the second in the stage's classic layer. A tap changes
 * the model's isActive, which the level's start reads later.
 */
#include "game/booster/BoosterItemView.h"

#include "base/analytics/AnalyticsUtil.h"
#include "base/analytics/GameAnalyticsController.h"
#include "base/player/UserDataController.h"
#include "engine/device/DeviceNetController.h"
#include "engine/device/Settings.h"
#include "engine/picture/ImageUtil.h"
#include "engine/util/NumberUtil.h"
#include "engine/window/GpuObject.h"
#include "engine/window/WindowScale.h"
#include "game/booster/BoosterController.h"
#include "game/level/flow/LevelController.h"
#include "meta/loading/ConnectionCheckerController.h"
#include "meta/store/transaction/TransactionRequest.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

constexpr double SIZE = 0.92;  // of the window's scale, as the window draws these buttons

BoosterItemView::BoosterItemView(BoosterModel& model, Clip& panel, int slot, double x, double y)
    : content(ClipLibrary::app().create("mcBoosterItem")), model(model), place{x, y} {
    // A choice does not outlive its window: each new view begins unchosen.
    model.isActive = false;
    // Before fill, which reads the amount that this may create.
    model.createItem();
    const bool isUnlocked = model.isUnlocked();
    content->name = Text::join(isUnlocked ? "$booster_button_" : "$booster_scale_ ", slot);
    content->x = x;
    content->y = y;
    // A locked booster is not drawn as a button, so it takes the buttons' smaller size here.
    if (!isUnlocked) content->setScale(SIZE);
    fill(*content);
    panel.addChild(content);
}

// A locked booster shows its level and icon frame 1. An unlocked one shows either its price, when
// the amount is 0, or the amount, never both.
void BoosterItemView::fill(Clip& clip) const {
    const bool isUnlocked = model.isUnlocked();
    clip.clip("$icon").goToAndStop(isUnlocked ? model.frame : 1);
    clip.text("$level").setText(std::to_string(model.level));
    clip.child("$level").visible = !isUnlocked;
    clip.child("$check").visible = model.isActive;
    clip.child("$price").visible = isUnlocked && model.amount() <= 0;
    clip.child("$amount").visible = isUnlocked && model.amount() > 0;
    clip.text("$price.$text").setText(std::to_string(model.cost));
    clip.text("$amount.$text").setText(std::to_string(model.amount()));
}

void BoosterItemView::onClick(const Ref<GpuObject>& window) {
    const int level = LevelController::getInstance().model.getCurrentLevelModel()->number;
    const auto reason = "Booster_" + AnalyticsUtil::inCamelCase(model.name);

    // An active booster can be taken off even when its amount is 0, so isActive is asked as well
    // as the amount.
    if (model.isActive || model.amount() > 0) {
        model.isActive = !model.isActive;
    } else if (UserDataController::getInstance().canBuy(model.cost, true, {.reason = reason, .level = level})) {
        model.changeAmount(1);
        model.isActive = true;
        GameAnalyticsController::getInstance().trackResourceEvent(model.cost, "Sink", "GoldBars", reason,
                                                                  "Level_" + NumberUtil::getTextByNumber(level, 100));
    } else {
        // Nothing has changed in the model, so the redraw below is skipped.
        return askForGold();
    }
    // Waits one step, so that the button is not drawn again while its own click is still being
    // handled. The window is captured as a Ref and stays alive until then.
    delayedCall(Settings::TIME_STEP, {this, [this, window] { refresh(*window); }});
}

void BoosterItemView::refresh(GpuObject& window) const {
    // The button is drawn from content, so content has to be up to date first.
    fill(*content);
    window.updateButtonVisual(*content);
}

void BoosterItemView::blink(GpuObject& window) const {
    const auto drawn = window.getButton(content->name);
    if (!drawn || !model.isActive) return;
    const double scale = SIZE * getWindowScale();
    const auto& check = content->child("$check");
    const auto red = ImageUtil::getImageAndAplyScaleToDisplay(*ClipLibrary::app().create("mcBoosterAlert"), scale);
    // The check's position is in the clip's units and the button's in the container's: at a window
    // scale of 1.5, a check at 50 lies 50 * 0.92 * 1.5 = 69 to the right of the button's x.
    red->x = drawn->button->x + check.x * scale;
    red->y = drawn->button->y + check.y * scale;
    red->alpha = 0;
    red->touchable = false;
    window.container->addChild(red);
    // The picture is destroyed at the end of its own tween, so no member has to keep track of it.
    tween(red, 0.6).to(Prop::alpha, 1).yoyo().repeat(11).then({red, &DisplayObject::destroy});
}

void BoosterItemView::highlight(const GpuObject& window) {
    // A second call would otherwise lose the pointer to the first copy and leave it on the stage.
    lowlight();
    const auto clip = ClipLibrary::app().create("mcBoosterItem");
    const double scale = getWindowScale();
    // From the window's units to the container's by the scale, then to the stage's, where the copy
    // will lie. At a scale of 1.5, a place of 94, 304 is 141, 456 within the container.
    const auto [x, y] = window.container->toGlobal({place.x * scale, place.y * scale});
    fill(*clip);
    clip->x = x;
    clip->y = y;
    clip->setScale(SIZE * scale);
    // Taps go past the copy.
    clip->touchable = false;
    Stage::get().classic->addChild(clip);
    lifted = clip;
}

void BoosterItemView::lowlight() {
    if (lifted) std::exchange(lifted, nullptr)->destroy();
}

// The player taps again when it has come.
void BoosterItemView::askForGold() {
    // Offline the player gets the connection window, and no gold is asked for.
    if (!DeviceNetController::getInstance().hasInternet()) return ConnectionCheckerController::getInstance().showView(true);
    const auto context = Text::join("_", model.name, "_", LevelController::getInstance().currentLevelID);
    TransactionRequest::forGold(Transaction::COINS_FOR_BOOSTER, model.cost, context, BoosterController::getWarningLabel(), {});
}
