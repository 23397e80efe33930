#pragma once
#include <string>
#include <vector>

#include "game/level/rules/Cell.h"
#include "runtime/display/DisplayObject.h"

class TutorialBubble;
struct Touch;

// A lesson leads the player over the board step by step: the screen goes dark but for what there is to touch, and Ruzu says what to do.
class MobileTutorialLevel : public Owner {
public:
    int current = 0;           // the step, from 0
    std::vector<Point> way;    // where the finger shall go now, on the stage; empty between steps
    bool isBoardFree = false;  // for any word
    std::string_view power;    // that it teaches, if it is about one

    virtual void create() = 0;  // shows the step, unless it shows already
    void reset();               // the step is done
    void destroy();

    virtual bool allowsHint() const { return false; }  // the automatic one, while it runs

protected:
    virtual int countSteps() const { return 1; }
    virtual void clear();

    void darken(std::vector<Rect> lit = {}, double opacity = 0.6);
    bool isOnDarkness(const Touch& touch) const;  // and not on the bubble or the settings above it
    void say(const std::string& text);

    static Rect getArea(Cell cell);  // of a tile, on the stage

    Ref<TutorialBubble> bubble;  // while a step shows

private:
    Ref<DisplayObject> black;
};
