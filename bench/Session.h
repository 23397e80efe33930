#pragma once
#include <functional>
#include <vector>

#include "runtime/core/Owner.h"
#include "runtime/display/Worker.h"
#include "runtime/gpu/Window.h"

// The whole game on its map, in a window of 1080 × 1920 and a process of its own. Whoever lets time pass there has it drawn.
class Session : public Owner {
public:
    struct Frame {
        const char* scene;
        double cpu, real;  // milliseconds of the game's thread, and on the clock: with the waits for disk and graphics
        double bare;       // milliseconds of a loop that only hands the same triangles to SDL
        size_t drawCalls, triangles;
    };

    // The frames of a play that is the same each time. Other programs disturb it: of each frame the calmest try counts.
    // With FRAMES in the environment they are listed.
    static std::vector<Frame> film(int tries, int highestLevel, const std::function<void(Session&)>& play);

    const char* scene = nullptr;  // while this names one, every step is drawn and its frame kept
    std::function<void()> onFrame = [] {};
    int stepsAFrame = 10;  // while it names none
    bool drawsBare = false;

    // The same letters and sparkles from here on.
    static void reseed();
    // As a screen would. Else the driver piles up frames, and keeps the textures of them all.
    static void waitForPicture();

    explicit Session(int highestLevel);
    void build();

private:
    void draw();
    double drawBare();

    Window window{{"Bench", {}, 1080, 1920, 480}};
    Worker worker;
    Ref<Owner> game;
    Frame begin{};
    int steps = 0;
    std::vector<Frame> frames;
};
