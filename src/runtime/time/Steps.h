#pragma once
#include <cstdint>

#include "runtime/core/CallList.h"
#include "runtime/value/Value.h"

// The game's time. It comes in steps of 1/60 s, each in this order: touches, answers from outside, tweens, calls that are due, the frame
// loop, movie clips, saving. Within a step time stands still.
class Steps {
public:
    static constexpr int64_t STEP = 16667;  // microseconds

    // Lets this much time pass at once, step after step. Tests and the robot player live on it.
    static void advance(double seconds);
    // What the window calls before it draws: hands on the steps that the last frame lasted.
    static void frame(int64_t microseconds);

    // Milliseconds of run time: real time since the start, never paused.
    static double now() { return double(runTime) / 1000; }
    // Microseconds on either clock.
    static int64_t time(bool realTime) { return realTime ? runTime : tweenTime; }

    // The date and time of day, which move with the steps. Tests set them.
    static Date date();
    static void setDate(Date date);
    // The wall clock has moved without the steps: the computer has slept, or its clock was set. onDateJump is called on the next step.
    static void jumpDate(double milliseconds);
    static inline CallList<> onDateJump;

    // Calls this function on the game's thread, on the next step. So what comes from outside (network, store, other threads) never arrives
    // inside the call that asked. Any thread may post.
    static void post(std::function<void()> call);

    // Tweens and delayed calls stand still while the application is in the background, unless a purchase or a request holds it awake;
    // timeouts go on.
    static inline bool paused = false;
    // Set while the application is in the background: then frames are rare, and each hands on all the time it lasted.
    static inline bool inBackground = false;
    // Movie clips stand still while the display list is stopped.
    static inline bool displayStopped = false;

    static inline CallList<> onFrame;          // the frame loop
    static inline CallList<double> onDisplay;  // movie clips; seconds since the last time
    static inline CallList<> onSave;           // called before the frame is drawn, to save what has changed
    static inline std::function<void()> deliverTouches;

    // Gets every error that nobody caught. The error ends the call it came from, and the step goes on with the next one.
    // Without this handler, as in tests, the error reaches the caller of advance().
    static inline std::function<void(const std::exception&)> onError;

private:
    friend class Calls;
    friend class Tween;
    template <class Call>
    static void guarded(const Call& call) {
        if (!onError) return call();
        try {
            call();
        } catch (const std::exception& error) {
            onError(error);
        }
    }
    static void step(int64_t microseconds);

    static inline int64_t runTime = 0, tweenTime = 0, unspent = 0, realTime = 0;
    static inline double dateAtStart = -1;
};
