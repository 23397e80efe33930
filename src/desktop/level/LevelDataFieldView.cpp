/*
 * Shows a value and animates it through set(), which tweens call: Prop::value counts the number,
 * and the tint drives the blush. pulse() schedules itself through nextPulse, which also tells
 * whether a warning is active. countTo() starts from the text on screen, so it can follow
 * refreshValue().
 */
#include "desktop/level/LevelDataFieldView.h"

#include <cmath>
#include <numbers>
#include <string>

#include "desktop/PageLayout.h"
#include "engine/util/NumberUtil.h"
#include "runtime/core/Random.h"
#include "runtime/display/Container.h"
#include "runtime/value/Value.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

namespace {
constexpr uint32_t PALE = 0xEFEFEF, RED = 0xFF4542;

// Blends each byte by itself, so that no channel carries into the next: a share of 0.5 takes the
// middle one from 0xEF to 0x9A.
uint32_t mix(double share) {
    uint32_t color = 0;
    for (const int shift : {0, 8, 16}) color |= uint32_t(std::round(std::lerp(PALE >> shift & 255, RED >> shift & 255, share))) << shift;
    return color;
}
}

LevelDataFieldView::LevelDataFieldView(Container& parent, double y) : content(PageLayout::add(parent, "mcLevelDataField", {X, y})) {}

void LevelDataFieldView::refreshText(std::string_view caption) { content->text("$text").setText(caption); }

void LevelDataFieldView::refreshValue(std::string_view value) {
    std::string text(value);
    if (const size_t slash = text.find('/'); slash != text.npos)
        text = NumberUtil::round(text.substr(0, slash)) + "/" + NumberUtil::round(text.substr(slash + 1));
    content->text("$value").setText(text);
}

void LevelDataFieldView::countTo(int value) {
    currentValue = Value(content->text("$value").text()).toInt();
    tween(refTo(this), 0.4).to(Prop::value, value).ease(Ease::linear);
}

void LevelDataFieldView::set(Prop prop, double value) {
    if (prop == Prop::value) {
        currentValue = value;
        refreshValue(std::to_string(int(value)));
    } else if (nextPulse.isWaiting()) {
        // Reached only while a pulse is due, so a tween that outlasts the warning cannot colour
        // the value again.
        blush = value;
        content->text("$value").setColor(mix(blush));
    }
}

void LevelDataFieldView::activeWarning() {
    if (!nextPulse.isWaiting()) pulse();
}

void LevelDataFieldView::pulse() {
    tween(refTo(this), 1).to(Prop::tint, 1).ease(Ease::quintOut);
    tween(refTo(this), 1).delay(1).to(Prop::tint, 0).ease(Ease::quintIn);
    nextPulse = delayedCall(2, {this, &LevelDataFieldView::pulse});
}

void LevelDataFieldView::desactiveWarning() {
    set(Prop::tint, 0);
    // Has to follow set(), which ignores the tint once no pulse is waiting.
    nextPulse.cancel();
}

void LevelDataFieldView::shake() {
    // Between 3 and 5 degrees, to a random side first.
    const double degrees = (3 + 2 * Random::looks().number()) * (Random::looks().number() < 0.5 ? -1 : 1);
    double delay = 0;
    for (const double swing : {1, -1, 0}) {
        tween(refTo(&content->child("$bg")), 0.1).delay(delay).to(Prop::rotation, swing * degrees * std::numbers::pi / 180);
        delay += 0.1;
    }
}

void LevelDataFieldView::destroy() {
    nextPulse.cancel();
    stopTweens(*this);
    content->destroy();
    end();
}
