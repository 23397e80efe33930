/*
 * Picks one random act for each fiddle(), carries it out by touches or device events, and lets a
 * random pause of stepped time go by. The choices all come from `dice`, so the same seed repeats
 * them as long as the game shows the same buttons. Only the thumb outlasts a turn: rest() sets it
 * down, and a later turn or letGo() lifts it.
 */
#include "harness/Toddler.h"

#include <array>

#include "harness/Finger.h"
#include "harness/Sight.h"
#include "runtime/device/Device.h"
#include "runtime/display/Button.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"

namespace {

void note(const std::string& what) { trace("[TODDLER] ", int(Steps::now()), " ms: ", what); }

}

void Toddler::fiddle() {
    const double begin = Steps::now();
    // 0 to 7, a third of the turns, tap one button; only 21, one turn in 24, puts the game away.
    const int what = dice.below(24);
    if (what < 8) {
        slap({onButton()});
    } else if (what < 10) {
        slap({onButton(), onButton()});
    } else if (what < 12) {
        slap({onButton(), anywhere()});
    } else if (what < 14) {
        slap({anywhere()});
    } else if (what < 17) {
        slapTwice(onButton());
    } else if (what < 19) {
        smear();
    } else if (what < 21) {
        pressBackKey();
    } else if (what < 22) {
        putAway();
    } else {
        thumb ? letGo() : rest();
    }
    Steps::advance(pause());
    seconds += (Steps::now() - begin) / 1000;
}

// 0.02 has two chances in six, so many acts fall into the middle of a change; the mean is about
// half a second.
double Toddler::pause() { return std::array{0.02, 0.02, 0.1, 0.3, 0.6, 2.0}[size_t(dice.below(6))]; }

// Braces fix the order of the two draws, x before y, so a seed leads to the same point.
Point Toddler::anywhere() { return {dice.number() * Stage::get().area.width, dice.number() * Stage::get().area.height}; }

Point Toddler::onButton() {
    const auto buttons = Sight::buttonsInReach();
    if (buttons.empty()) return anywhere();
    const auto& button = *buttons[size_t(dice.below(int(buttons.size())))];
    const auto* const drawn = dynamic_cast<const Button*>(&button);
    note("button " + button.name + (drawn ? drawn->up->name : ""));
    return middleOf(button);
}

void Toddler::slap(const std::vector<Point>& points) {
    note("slap");
    // All fingers go down before the first is lifted. Their numbers start at 0 and the resting
    // thumb has 9, so it stays down.
    for (const auto phase : {Touch::began, Touch::ended}) {
        for (size_t finger = 0; finger < points.size(); finger++) Stage::get().touch(phase, int(finger), points[finger]);
        Steps::advance(0.02);
    }
}

// Before or after the screen has changed under it, and now and then with the back key in between.
void Toddler::slapTwice(Point point) {
    slap({point});
    // The point is kept and not the button, so the second slap hits whatever lies there by then.
    Steps::advance(0.03 + 0.35 * dice.number());
    if (dice.below(4) == 0) pressBackKey();
    slap({point});
}

void Toddler::smear() {
    note("smear");
    const Point from = anywhere();
    slide(from, anywhere());
}

void Toddler::pressBackKey() {
    note("back");
    Device::onBackKey.call();
}

void Toddler::putAway() {
    note("away");
    Device::onDeactivate.call();
    Steps::advance(pause());
    Device::onActivate.call();
}

void Toddler::rest() {
    note("thumb");
    thumb = make<Thumb>(dice.below(2) == 0 ? onButton() : anywhere());
}

void Toddler::letGo() {
    if (!thumb) return;
    note("thumb lifted");
    // `thumb` is empty before the touch ends, while the reference that exchange() returns keeps
    // the object until lift() is done.
    std::exchange(thumb, nullptr)->lift();
    Steps::advance(0.02);
}
