#pragma once
#include <vector>

#include "runtime/core/Callback.h"

// What a tween can move. Rotations are radians, alpha runs from 0 to 1, colours are 0xRRGGBB.
enum class Prop { x, y, width, height, scale, scaleX, scaleY, rotation, alpha, color, tint, value };

class Tween;

// Whatever has properties that tweens move: display objects, pictures made of several, volumes.
class Tweenable : public Owner {
public:
    virtual double get(Prop prop) const = 0;
    virtual void set(Prop prop, double value) = 0;

private:
    friend class Tween;
    friend Tween& tween(const Ref<Tweenable>&, double);
    friend bool isTweening(const Tweenable&);
    int tweens = 0;  // how many there are for this object, the waiting ones included
};

// How progress from 0 to 1 becomes movement.
namespace Ease {
double linear(double progress);
double quadOut(double progress);
double quintIn(double progress);
double quintOut(double progress);
double quintInOut(double progress);
double bounceOut(double progress);
// One full swing: 1 - 2^(-10p) cos(2πp), and its mirror image.
double elasticOut(double progress);
double elasticIn(double progress);
// Several quick ones, for small things that spring back.
double springOut(double progress);
}

// A movement under way: tween(window->container, 0.5).delay(1).to(Prop::x, 40).ease(Ease::quintOut).then({this, &Window::onShown});
// It starts from where its object stands when the delay is over. What another tween is moving then, it takes over.
class Tween {
public:
    Tween& delay(double seconds);
    Tween& when(std::function<bool()> isReady);  // begins no sooner than this says yes
    Tween& to(Prop prop, double value);
    Tween& ease(double (*curve)(double));
    Tween& each(Callback callback);  // on every step
    Tween& then(Callback callback);  // at the end, when everything stands exactly where it should
    Tween& repeat(int more = -1);    // so many times more; -1: for ever
    Tween& yoyo();                   // every second time backwards

    Tween(Ref<Tweenable> object, double seconds);
    static void moveAll();

private:
    friend void stopTweens(const Tweenable&);
    struct Change {
        Prop prop;
        double from, to;
    };

    bool move();  // false at its end
    void start();
    void stop();

    Ref<Tweenable> object;
    int64_t begin, length;
    std::vector<Change> changes;
    double (*curve)(double) = Ease::quadOut;
    std::function<bool()> isReady;
    Callback onStep, onEnd;
    int rounds = 0;
    bool started = false, swings = false, backwards = false;
};

Tween& tween(const Ref<Tweenable>& object, double seconds);
// From the call to the end, the delay included; asks for this very object, not for its children.
bool isTweening(const Tweenable& object);
// Everything stays where it is; nobody is called.
void stopTweens(const Tweenable& object);
