/*
 * Drives a window through SDL's event queue and checks what the runtime makes of its size, its
 * events and a lost graphics device. Tests that run the loop first queue a whole scenario, with
 * SDL_QUIT last, and then call run(), which works the queue off until it meets the quit. What
 * comes out through Stage and the Device signals is gathered in one string, so the order is
 * checked along with the content.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "runtime/device/Device.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"
#include "tests/support/OffscreenWindow.h"

namespace {

void send(uint32_t type, const std::function<void(SDL_Event&)>& fill = {}) {
    SDL_Event event{};
    event.type = type;
    if (fill) fill(event);
    SDL_PushEvent(&event);
}

struct Listener : Owner {
    std::string heard;
    // The phase picks a letter from the text: a press shows as b, a move as m, a release as e. A
    // left click at 10,20 is heard as "b0@10,20 ".
    void hear(const Touch& touch) { heard += Text::join("hlbme"[touch.phase], touch.finger, "@", touch.point.x, ",", touch.point.y, " "); }
};

}

TEST(Window, IsTheDevice) {
    struct {
        int width, height;
        // The window is given only its size, so the density has to follow from that: both
        // 1536x2048 and 2048x2732 expect 264.
        double dotsPerInch;
    } const cases[] = {{1080, 1920, 480}, {720, 1280, 320}, {1536, 2048, 264}, {2048, 2732, 264}};
    for (const auto& [width, height, dotsPerInch] : cases) {
        OffscreenWindow window(width, height);
        EXPECT_EQ(Device::screenWidth, width);
        EXPECT_EQ(Device::dotsPerInch, dotsPerInch);
        EXPECT_EQ(Stage::get().area, (Rect{0, 0, double(width), double(height)}));
    }
}

TEST(Window, IsNotOpenedWhereNobodyWouldSeeIt) {
    // This changes the environment of the whole process, so tests that run later in it no longer
    // have these variables either.
    for (const auto* const name : {"DISPLAY", "WAYLAND_DISPLAY", "XDG_RUNTIME_DIR", "SDL_VIDEODRIVER"}) unsetenv(name);
    EXPECT_THROW(Window({"Test", {}}), std::runtime_error);
}

TEST(Window, BringsTouchesKeysAndItsOwnFate) {
    OffscreenWindow window(100, 200);
    const auto listener = make<Listener>();
    Stage::get().onTouch.add({listener, &Listener::hear});
    Device::onBackKey.add({listener, [&] { listener->heard += "back "; }});
    Device::onDeactivate.add({listener, [&] { listener->heard += "hidden "; }});
    Device::onActivate.add({listener, [&] { listener->heard += "seen "; }});
    Device::onExiting.add({listener, [&] { listener->heard += "exiting"; }});

    const auto mouse = [](uint32_t type, uint8_t button, int x, int y) {
        // The assignment overwrites the whole button part of the union, including the type that
        // send() has set, so the type is given again.
        send(type, [&](SDL_Event& event) { event.button = {type, 0, 0, 0, button, 0, 1, 0, x, y}; });
    };
    const auto finger = [](uint32_t type, SDL_FingerID id, float x, float y) {
        send(type, [&](SDL_Event& event) {
            // Positions are fractions of the window: 0.25, 0.5 in 100x200 is heard as 25,100. The
            // ids 71 and 72 come out as fingers 0 and 1.
            event.tfinger.fingerId = id;
            event.tfinger.x = x;
            event.tfinger.y = y;
        });
    };
    const auto change = [](uint8_t what) { send(SDL_WINDOWEVENT, [&](SDL_Event& event) { event.window.event = what; }); };
    // Opening the window may have queued events of its own; they are dropped so that only those
    // below are heard.
    SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    mouse(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT, 1, 1);
    mouse(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 10, 20);
    mouse(SDL_MOUSEBUTTONUP, SDL_BUTTON_LEFT, 30, 40);
    finger(SDL_FINGERDOWN, 71, 0.5, 0.5);
    finger(SDL_FINGERDOWN, 72, 0.25, 0.5);
    finger(SDL_FINGERUP, 71, 0.5, 0.5);
    finger(SDL_FINGERMOTION, 72, 0.75, 0.5);
    finger(SDL_FINGERUP, 72, 0.75, 0.5);
    send(SDL_KEYDOWN, [](SDL_Event& event) { event.key.keysym.sym = SDLK_ESCAPE; });
    mouse(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 10, 20);
    change(SDL_WINDOWEVENT_MINIMIZED);
    // Minimized and hidden arrive one after the other, yet "hidden" is expected once. The press
    // still held at that point ends at -1,-1.
    change(SDL_WINDOWEVENT_HIDDEN);
    change(SDL_WINDOWEVENT_RESTORED);
    send(SDL_MOUSEMOTION, [](SDL_Event& event) { event.motion.state = SDL_BUTTON_LMASK; });  // pressed all the time
    send(SDL_QUIT);
    window.run();
    EXPECT_EQ(listener->heard,
              "b0@10,20 e0@30,40 b0@50,100 b1@25,100 e0@50,100 m1@75,100 e1@75,100 b0@10,20 e0@-1,-1 back hidden seen exiting");
}

TEST(Window, BeginsAgainWhenTheGraphicsCardWasReset) {
    const bool isSecondTime = std::getenv("HAS_BEGUN_AGAIN");
    if (isSecondTime) return;
    // Set before run(), because the new process inherits the environment: there the test returns
    // at once and passes instead of starting over forever.
    setenv("HAS_BEGUN_AGAIN", "1", 1);
    OffscreenWindow window(100, 200);
    send(SDL_RENDER_DEVICE_RESET);
    send(SDL_QUIT);
    window.run();  // becomes a new process with the same arguments
    FAIL() << "it went on without pictures";
}
