#pragma once
#include <string>
#include <vector>

#include "runtime/core/Callback.h"

// Fetches the record of a side mode's level and the movies that go with it, behind the loading indicator, and makes it the current level.
// The mode's flag must be set, so that the map's record of the same id is left alone.
class LevelDownload : public Owner {
public:
    struct Order {
        std::string id;                   // of the level
        int number;                       // which tells where the owl is
        std::string resource, address;    // of its record: the name in the cache, and where it comes from
        std::vector<std::string> movies;  // by their names
        std::string background;           // the movie with the picture behind the board
    };

    // `onDone` hears exactly once whether the level can be played.
    LevelDownload(Order order, CallbackWith<bool> onDone) : order(std::move(order)), onDone(std::move(onDone)) {}
    void build();

private:
    void loadMovies();
    void prepare();
    void fail() { finish(false); }
    void finish(bool isReady);
    void swallowBackKey() {}

    Order order;
    const CallbackWith<bool> onDone;
};
