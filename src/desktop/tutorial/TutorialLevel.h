#pragma once
#include <optional>
#include <vector>

#include "desktop/tutorial/TutorialArrowUtil.h"
#include "game/level/rules/Cell.h"
#include "game/tutorial/MobileTutorialLevel.h"
#include "runtime/display/Geometry.h"
#include "runtime/display/Touch.h"

class ClassicButton;
class Clip;
class Container;

// The lessons for the mouse: words to draw in the dark, with Ruzu and a hand as live clips.
class TutorialLevel : public MobileTutorialLevel {
public:
    struct Script {
        int number;                            // of its texts
        std::vector<std::vector<Cell>> aGrid;  // the word of each step; none gives the board free
        int stepsWithHand = 0;                 // the first ones
        bool isBelow = false;                  // Ruzu stands below the word
    };

    // A new lesson: of 1, 2, 4, 10, 21 (boxes), 41 (hats) or 201. None for other numbers.
    static Ref<TutorialLevel> getByNumber(int number);

    explicit TutorialLevel(const Script& script);

    void create() override;
    bool allowsHint() const override;

    Ref<Clip> mascot, hand;  // while a step shows

private:
    int countSteps() const override { return hasVideo ? 1 : int(script.aGrid.size()); }
    void clear() override;
    const std::vector<Cell>& cells() const { return script.aGrid[size_t(current)]; }
    std::vector<Rect> getLit() const;
    void createRuzu();
    double getRuzuY() const;
    void createOkButton();
    void animateHand();
    void onTouch(const Touch& touch);

    const Script& script;
    const bool hasVideo;   // one picture with a button, in place of all steps
    Ref<Container> layer;  // all that the step shows above the darkness
    Ref<ClassicButton> okButton;
    std::optional<TutorialArrowUtil> arrow;
};
