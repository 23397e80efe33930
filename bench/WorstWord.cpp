/*
 * Puts a fixed board in place as level 33, goes to the game's screen and drags a finger over five
 * tiles in its middle row. It returns with the finger just lifted, so that a caller can name a
 * scene before the next step sets off the blasts.
 */
#include "bench/WorstWord.h"

#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/screen/Screen.h"
#include "game/level/board/LevelView.h"
#include "game/level/flow/LevelController.h"
#include "harness/Board.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Steps.h"

void drawWorstWord() {
    const auto file = levelFile(
        "s2   s1   s35  s2   f    s2   s35  s1   s2\n"
        "s1   r|s2 b    s2   s1   s2   b    r|s2 s1\n"
        "s35  s2   s2   t    s2   t    s2   s2   s35\n"
        "s2   m    s1   s2   s35  s2   s1   m    s2\n"
        "f    s2   s2|B s1|L s35|O s2|O s2|M s2  f\n"
        "s2   m    s1   s2   s35  s2   s1   m    s2\n"
        "s35  s2   s2   t    s2   t    s2   s2   s35\n"
        "s1   r|s2 b    s2   s1   s2   b    r|s2 s1\n"
        "s2   s1   s35  s2   f    s2   s35  s1   s2",
        {{"goals", Value::List{Value::Object{{"type", "chars"}, {"amount", 500}}}}});
    auto& levels = LevelController::getInstance();
    levels.currentLevelID = "33";
    // The level has to be known under its ID before the change of screen.
    if (!levels.model.addDetails("33", file)) throw std::runtime_error("The board can't be played.");
    EventBroadcaster::broadcastEvent(ScreenEvent(ScreenEvent::CHANGE_SCREEN, Screen::GAME));
    Steps::advance(5);

    // Counted from 0, row 4 holds the letters B, L, O, O, M in columns 2 to 6. The first touch
    // begins the word and the others extend it.
    for (int x = 2; x <= 6; x++) {
        Stage::get().touch(x == 2 ? Touch::began : Touch::moved, 0, levels.view->getCenter({x, 4}));
        Steps::advance(0.1);
    }
    Stage::get().touch(Touch::ended, 0, levels.view->getCenter({6, 4}));
}
