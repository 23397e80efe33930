#pragma once
#include <memory>
#include <optional>
#include <string>

#include "runtime/display/Bitmap.h"

struct SDL_Window;
union SDL_Event;
class Renderer;

// The phone's screen on a desktop, and whatever people do to it: the mouse is a finger, Escape the back key.
class Window {
public:
    struct Options {
        std::string title;
        Bitmap icon;
        int width = 0, height = 0;  // 0: the largest 9 : 16 that fits the desktop, 1080 × 1920 at most
        double dotsPerInch = 0;     // 0: that of a phone of this size
    };

    // Tells Device about the screen. Throws where no window can be opened.
    explicit Window(const Options& options);
    ~Window();

    // Plays until Device::exit() or the closing of the window.
    void run();

    Renderer& renderer() { return *painter; }

private:
    void handle(const SDL_Event& event);
    void setInSight(bool seen);
    // The first finger on the screen is 0, the next one 1 …
    int fingerNumber(int64_t id, bool isDown);

    std::shared_ptr<SDL_Window> window;
    std::unique_ptr<Renderer> painter;
    std::vector<std::optional<int64_t>> fingers;  // the system's names for those that are down, by number
    bool inSight = true;
};
