#pragma once
#include "engine/window/GpuObject.h"
#include "runtime/display/Quad.h"

// Sells all the lives that are missing. Somebody whom the social network knows can also ask friends for them.
class HeartsOverView : public Owner {
public:
    explicit HeartsOverView(int lives) : lives(lives) {}
    void build();

    void hide();

private:
    void addArrow();
    void pointAtBuy();
    void onClickBuy();
    void onClickAsk();
    void onComplete();
    void stopListening();
    void destroy();

    const int lives;  // that are missing
    bool wasMapEnabled = false, hasActivity = false;
    Ref<Quad> black;  // above all other windows, and keeps touches from them
    Ref<GpuObject> window;
    Ref<DisplayObject> arrow;
};
