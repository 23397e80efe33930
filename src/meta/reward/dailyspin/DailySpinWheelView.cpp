/*
 * Opens the wheel window, lets the player spin once and hands over the prize when the window has
 * closed. build() fills the clip and lifts the disc and the pointer into a container of their own;
 * a click on the button has the controller draw the prize before anything moves. From then on
 * update() copies the angles of WheelMotion to the two clips until the motion reaches its ending
 * state. animEnd() then marks the won item and hides the popup, whose closing runs destroy() and
 * with it the callback.
 */
#include "meta/reward/dailyspin/DailySpinWheelView.h"

#include <numbers>

#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "base/player/UserDataController.h"
#include "engine/LoopManager.h"
#include "engine/sound/SoundController.h"
#include "meta/reward/dailyspin/DailySpinController.h"
#include "meta/store/StoreController.h"
#include "runtime/core/Random.h"
#include "runtime/core/Text.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr double DEGREE = std::numbers::pi / 180;
constexpr int WON_FRAME = 3;  // of an item's `$bg`; the first two take turns around the wheel

}

void DailySpinWheelView::build() {
    const auto clip = ClipLibrary::app().create("mcDailySpinWheel");
    wheel = refTo(&clip->clip("$wheel"));
    arrow = refTo(&clip->clip("$arrow"));
    spinButton = refTo(&clip->clip("$button"));
    fill(*clip);

    const auto moving = make<Container>();
    moving->touchable = false;
    moving->addChild(wheel);
    moving->addChild(arrow);
    popup = make<Popup>(*clip, Popup::Options{.darkness = 0.5,
                                              .delay = delay,
                                              .bar = Popup::Bar::shown,
                                              .hasSound = false,
                                              .onClosed = {this, &DailySpinWheelView::destroy}});
    // The container hangs beside the window and not in it, so it needs the popup's scale itself to
    // fit the picture.
    moving->setScale(popup->scale);
    delayedCall(0, {popup, [shown = popup->container, moving] { shown->addChild(moving); }});  // drawn while the window is on its way
    popup->window->addEventToButton("$button", {this, &DailySpinWheelView::onClickSpin});
    popup->window->addEventToButton("$close", {popup, &Popup::hide});
}

void DailySpinWheelView::fill(Clip& clip) {
    clip.text("$title").setText(LanguageData::localize(LanguageKey::DAILYSPIN_TITLE));
    const bool isFree = DailySpinController::getInstance().isFree();
    // The frame goes first, since each has its own text fields: `$text1` and `$text2` when the
    // spin is free, `$text` when it is paid.
    spinButton->goToAndStop(isFree ? 1 : 2);
    spinButton->text(isFree ? "$text1" : "$text").setText(LanguageData::localize(LanguageKey::DAILYSPIN_SPIN));
    if (isFree) spinButton->text("$text2").setText(LanguageData::localize(LanguageKey::DAILYSPIN_ONEFREE));
    for (int i = 0; i < WheelMotion::ITEMS; i++) {
        const auto& prize = DailySpinController::prizes[size_t(i)];
        item(i).clip("$bg").goToAndStop(1 + i % 2);
        // An amount of 3 reads "3x" beside a named item and plain "3" where the prize names none.
        item(i).text("$value").setText(Text::join(prize.amount, prize.item.empty() ? "" : "x"));
        item(i).clip("$icon").goToAndStop(prize.iconFrame);
    }
}

Clip& DailySpinWheelView::item(int index) { return wheel->clip(Text::join("$iten", index + 1)); }

void DailySpinWheelView::onClickSpin() {
    auto& controller = DailySpinController::getInstance();
    if (!controller.isFree() && !UserDataController::getInstance().canBuy(DailySpinController::SPIN_COST, false)) {
        // The button keeps its event here, so the player can try again after the store.
        return StoreController::getInstance().loadAndShow();
    }
    spinButton->child("$activeBright").alpha = 0;
    popup->window->updateButtonVisual(*spinButton);
    // From here on the window takes neither a second spin nor a close; only animEnd() hides it.
    popup->window->removeEvents();
    popup->window->getButton("$close")->button->visible = false;
    popup->container->touchable = false;

    entry = controller.spin();
    // The prize is already settled; the random number only varies where on that item the wheel
    // rests.
    motion.emplace(entry, Random::looks().number());
    LoopManager::getInstance().add(this);
}

void DailySpinWheelView::update() {
    if (motion->animState == WheelMotion::ending) return animEnd();
    if (motion->advance()) SoundController::getInstance().playSoundFX("sLetter1");
    // WheelMotion counts in degrees and the clips in radians: 90 becomes about 1.57.
    wheel->rotation = motion->angle() * DEGREE;
    arrow->rotation = motion->pointer * DEGREE;
}

void DailySpinWheelView::animEnd() {
    // Leaving the loop keeps update() from starting the delayed calls below again in the next
    // frame.
    LoopManager::getInstance().remove(this);
    delayedCall(0.5, {this, [this] { item(entry).clip("$bg").goToAndStop(WON_FRAME); }});
    delayedCall(1, {this, [] { SoundController::getInstance().playSoundFX("s3Stars"); }});
    delayedCall(1, {popup, &Popup::hide});
}

void DailySpinWheelView::destroy() {
    LoopManager::getInstance().remove(this);
    end();
    // Only a spin sets `motion`. A window closed without one pays nothing, and `entry`, still -1,
    // is not used as an index.
    if (motion) onPrize(DailySpinController::prizes[size_t(entry)]);
}
