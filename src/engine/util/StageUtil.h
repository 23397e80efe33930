#pragma once
#include "runtime/time/Tween.h"

class Stage;

// The size that everything is laid out in, and the middle of it.
class StageUtil {
public:
    static inline Stage* STAGE = nullptr;
    static inline int STAGE_WIDTH = 0, STAGE_HEIGHT = 0;

    static void init(Stage& stage);
    // Margins that push the middle aside.
    static void addBoundary(int top, int bottom = 0, int left = 0, int right = 0);

    // Where an object's corner has to lie so that it stands in the middle, in whole pixels.
    static int getCenterX(const Tweenable& object);
    static int getCenterY(const Tweenable& object);
    static void centerX(Tweenable& object) { object.set(Prop::x, getCenterX(object)); }
    static void centerY(Tweenable& object) { object.set(Prop::y, getCenterY(object)); }
    static void centerXY(Tweenable& object) {
        centerX(object);
        centerY(object);
    }

private:
    static inline int top = 0, bottom = 0, left = 0, right = 0;
};
