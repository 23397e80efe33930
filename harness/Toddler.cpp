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
    const int what = dice.below(20);
    if (what < 10) {
        slap({onButton()});
    } else if (what < 12) {
        slap({onButton(), onButton()});
    } else if (what < 14) {
        slap({anywhere()});
    } else if (what < 17) {
        note("smear");
        const Point from = anywhere();
        slide(from, anywhere());
    } else if (what < 19) {
        note("back");
        Device::onBackKey.call();
    } else {
        note("away");
        Device::onDeactivate.call();
        Steps::advance(pause());
        Device::onActivate.call();
    }
    Steps::advance(pause());
    seconds += (Steps::now() - begin) / 1000;
}

double Toddler::pause() { return std::array{0.02, 0.02, 0.1, 0.3, 0.6, 2.0}[size_t(dice.below(6))]; }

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
    for (const auto phase : {Touch::began, Touch::ended}) {
        for (size_t finger = 0; finger < points.size(); finger++) Stage::get().touch(phase, int(finger), points[finger]);
        Steps::advance(0.02);
    }
}
