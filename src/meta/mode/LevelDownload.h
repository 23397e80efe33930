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
        std::string file;                 // of its record, among the asset server's levels: "events/Valentines_007"
        std::vector<std::string> movies;  // by their names
        std::string background;           // the movie with the picture behind the board
    };

    // `onDone` hears exactly once whether the level can be played.
    LevelDownload(Order order, CallbackWith<bool> onDone) : order(std::move(order)), onDone(std::move(onDone)) {}
    void build();

    // The record alone, for a level that is likely to be ordered soon.
    static void fetch(const std::string& file, const Callback& then = {});

private:
    void loadMovies();
    void prepare();
    void fail() { finish(false); }
    void finish(bool isReady);

    Order order;
    const CallbackWith<bool> onDone;
};
