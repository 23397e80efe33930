#pragma once
#include "runtime/display/Image.h"

// The green part of a goal's disc, as large as the share that has been reached: from the bottom clockwise.
class LevelDataPie : public Image {
public:
    LevelDataPie();

    // The share is Prop::value, from 0 to 1. It is drawn in hundredths, each once.
    double filled = 0;

    double get(Prop prop) const override { return prop == Prop::value ? filled : Image::get(prop); }
    void set(Prop prop, double value) override;

    static void prepare(double share) { getTexture(share); }

private:
    static Ref<Texture> getTexture(double share);
};
