#pragma once
#include "runtime/display/Image.h"

// Scraps of coloured paper that are shot up from both edges of the stage and flutter down. It takes itself away when the last has gone.
class Confetti : public DisplayObject {
public:
    // From that height of the stage. Without a window there is none.
    static void shoot(Container& layer, double y, int count);

    Confetti(double y, int count);

    // The seconds since the shot are Prop::value.
    double get(Prop prop) const override { return prop == Prop::value ? seconds : DisplayObject::get(prop); }
    void set(Prop prop, double value) override;
    Rect contents() const override { return {}; }

protected:
    void paint(Painter& painter, const Look& look) const override;

private:
    struct Scrap {
        Point from, reach;  // where the shot alone would carry it
        double fall;        // pixels a second
        double spin, phase, size;
        uint32_t color;
    };
    std::vector<Scrap> scraps;
    const Ref<Texture> paper;
    double seconds = 0;
};
