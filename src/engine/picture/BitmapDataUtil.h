#pragma once
#include "engine/picture/BitmapFactory.h"

// The scale of everything that is drawn for the map and for the players' pictures: as dense as the screen.
class BitmapDataUtil {
public:
    static inline double SCALE = 1.2;  // the start-up sets it from the screen's density, then calls init

    // What draws at SCALE, as it was at the last init.
    static inline DrawOptions bitmapDataObject;

    static void init();
    static DrawOptions getScaledBitmapObject(double scale);

    // The pixels that the display needs at `scale` (-1: at SCALE), or the fraction w × h of them, from the point x, y on.
    static Rect getRectangle(const DisplayObject& display, double scale = -1, double w = 1, double h = 1, double x = 0, double y = 0);
};
