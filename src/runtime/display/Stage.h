#pragma once
#include "runtime/display/Container.h"

// The whole screen: the root of the display tree, and where touches come in. Its children from below: what the GPU layers show, then the
// classic layer with its live clips.
class Stage : public Container {
public:
    static Stage& get();

    const Ref<Container> gpu, classic;
    Rect area;  // its size in pixels, whatever lies on it
    // How far a finger may slide in a tap; in a list it drags beyond that.
    double tapSlack() const { return area.width / 60; }

    Stage();

    // From the window, or from a robot: told to the listeners at the beginning of the next step.
    void touch(Touch::Phase phase, int finger, Point point);
    DisplayObject* objectAt(Point point);
    // For a list that a finger has dragged: the next tap is meant for the row that has come to lie there.
    void forgetTaps() { taps.clear(); }

    DisplayObject* hit(Point own) override;

private:
    using Chain = std::vector<Ref<DisplayObject>>;  // from the innermost object to the stage
    struct Finger {
        int number;
        Point start;
        Chain chain;
        bool isTap = true;        // so far: it lies where it came down
        bool isHeldBack = false;  // a hasty second tap: told to listeners only if it becomes a swipe, and never as a tap
    };
    // A tap that has ended.
    struct Tap {
        std::weak_ptr<DisplayObject> surroundings;  // of what it hit: a switch is drawn anew when it is tapped
        Point place;
        double time;
    };

    void deliver();
    void hover(Touch touch);
    void follow(Touch touch);
    Chain chainAt(Point point);
    void tell(const Chain& chain, const Touch& touch);
    bool isSamePlace(Point one, Point other) const;  // near enough for the second of two hasty taps
    void remember(const Finger& tap);
    bool isMeantForAnother(const Finger& finger) const;

    std::vector<Touch> waiting;
    std::vector<Finger> fingers;  // those that are down
    std::vector<Tap> taps;        // of the last moments
    Chain hovered;
};
