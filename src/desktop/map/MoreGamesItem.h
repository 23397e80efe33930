#pragma once
#include <string>

#include "runtime/core/Owner.h"
#include "runtime/display/Geometry.h"

class Clip;
class Container;
struct Touch;

// An entry on the map for another game of ours: it tells of it under the mouse, and a click opens its page.
class MoreGamesItem : public Owner {
public:
    struct Game {
        std::string url;
        std::string description;  // markup
        bool isNew = false;
    };

    // The clip's second frame is its look under the mouse; its `$text`, if it has one, says that the game is new.
    MoreGamesItem(Ref<Clip> clip, Container& parent, Point location, const Game& game, int maxLevel);
    void build() { addEvents(); }
    void destroy();

    void createArrow();
    void removeArrow();
    void addEvents();
    void removeEvents();

    const Ref<Clip> content, description;
    Ref<Clip> arrow;

private:
    void onTouch(const Touch& touch);

    const std::string url;
};
