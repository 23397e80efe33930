#pragma once
#include <string_view>

#include "runtime/time/Calls.h"
#include "runtime/time/Tween.h"

class Clip;
class Container;

// A value beside the board, under its caption: the level, the score, the moves or the time.
class LevelDataFieldView : public Tweenable {
public:
    static constexpr double X = 70;  // of all fields, on the page

    LevelDataFieldView(Container& parent, double y);
    void destroy();

    void refreshText(std::string_view caption);
    void refreshValue(std::string_view value);
    void countTo(int value);  // from the number that it shows

    // The value blushes, again and again.
    void activeWarning();
    void desactiveWarning();
    void shake();

    const Ref<Clip> content;

private:
    double get(Prop prop) const override { return prop == Prop::value ? currentValue : blush; }
    void set(Prop prop, double value) override;
    void pulse();

    double currentValue = 0;
    double blush = 0;  // from 0 to 1
    TimedCall nextPulse;
};
