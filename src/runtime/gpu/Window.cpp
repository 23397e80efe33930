/*
 * Opens the window and runs the game's loop until `Device::exits` is set. Each round handles all
 * waiting events, takes one step with the time that has passed, draws if the window is in sight,
 * and rests until the next step is due. Touches go straight to the stage, while keys, typed text
 * and changes of sight are posted and heard on a step. The constructor has to come first, for it
 * makes the window and the renderer, sizes the stage and makes textures keep their pixels.
 */
#include "runtime/gpu/Window.h"

#include <SDL.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <thread>

#include "runtime/core/Log.h"
#include "runtime/device/Device.h"
#include "runtime/device/Keyboard.h"
#include "runtime/device/Memory.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Stage.h"
#include "runtime/display/Worker.h"
#include "runtime/gpu/Renderer.h"
#include "runtime/time/Steps.h"

namespace {

// The largest 9 : 16 that leaves room for a title bar.
void fitDesktop(int& width, int& height) {
    constexpr int TITLE_BAR = 40;
    SDL_Rect desktop{0, 0, 1080, 1920};
    SDL_GetDisplayUsableBounds(0, &desktop);
    // A desktop of 1920 × 1080 gives min(120, 213, 65), so the window gets 585 × 1040.
    const int unit = std::max(1, std::min({120, desktop.w / 9, (desktop.h - TITLE_BAR) / 16}));
    width = 9 * unit;
    height = 16 * unit;
}

// The graphics card has lost every picture, and the game keeps no copy of what it has uploaded. Progress is saved, so the game restarts,
// with the arguments it was given.
void restart() {
    std::ifstream file("/proc/self/cmdline");
    std::vector<std::string> words;
    for (std::string word; std::getline(file, word, '\0');) words.push_back(word);
    std::vector<char*> arguments;
    // Taken only once `words` is complete, for these pointers lead into its strings, which can
    // move when it grows.
    for (auto& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    trace("[GPU] the graphics card was reset, starting again");
    execv("/proc/self/exe", arguments.data());
}

void showHand(bool isShown) {
    static SDL_Cursor* const hand = SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_HAND);
    SDL_Cursor* const wanted = isShown ? hand : SDL_GetDefaultCursor();
    if (wanted && wanted != SDL_GetCursor()) SDL_SetCursor(wanted);
}

void type(std::string_view typed) {
    // Copied, because the text lies in an event that is gone when the step comes.
    Steps::post([typed = std::string(typed)] { Keyboard::onType.call(typed); });
}

// Called on the next step, like everything that comes from outside.
template <class List>
void tell(const List& list) {
    // Holds a reference, so the list must still exist on the next step.
    Steps::post([&list] { list.call(); });
}

}

Window::Window(const Options& options) {
    Memory::shareOneHeap();
    setenv("SDL_VIDEO_X11_WMCLASS", options.title.c_str(), 0);  // the name under which desktops group windows
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");              // a finger is not a mouse as well
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(Text::join("No display to play on: ", SDL_GetError()));
    // SDL's last resort, by which nobody would see the game. Tests and tools ask for it.
    if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !std::getenv("SDL_VIDEODRIVER"))
        throw std::runtime_error(options.title + " needs a display to play on, and there is none here.");

    int width = options.width, height = options.height;
    if (width <= 0 || height <= 0) fitDesktop(width, height);
    window = {SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, SDL_WINDOW_OPENGL),
              [](SDL_Window* old) {
                  if (old) SDL_DestroyWindow(old);
              }};
    if (!window) throw std::runtime_error(Text::join("No window to play in: ", SDL_GetError()));
    if (auto icon = options.icon; icon.width > 0) {
        auto* surface =
            SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels.data(), icon.width, icon.height, 32, icon.width * 4, SDL_PIXELFORMAT_ARGB8888);
        SDL_SetWindowIcon(window.get(), surface);
        // SDL has copied the picture by now. Until then the surface borrows the pixels of `icon`.
        SDL_FreeSurface(surface);
    }
    painter = std::make_unique<Renderer>(window, width, height);

    Device::screenWidth = width;
    Device::screenHeight = height;
    const bool isTablet = width >= 0.74 * height;  // 3 : 4, which some miss by a few pixels
    // A window 585 wide that is no tablet counts as 260 dots per inch, so it has the measures of a
    // phone 1080 wide at 480.
    Device::dotsPerInch = options.dotsPerInch > 0 ? options.dotsPerInch : isTablet ? 264 : 480.0 * width / 1080;
    Stage::get().area = {0, 0, double(width), double(height)};
    Texture::needsPixels = true;
}

Window::~Window() { Texture::needsPixels = false; }

void Window::run() {
    using namespace std::chrono;
    const Worker worker;
    Device::openLink = [](const std::string& address) { SDL_OpenURL(address.c_str()); };

    auto last = time_point_cast<microseconds>(steady_clock::now()), due = last;
    // Stays nearly the same while both clocks run, and changes when the computer sleeps or the
    // date is set.
    const auto wallClockLead = [] { return system_clock::now().time_since_epoch() - steady_clock::now().time_since_epoch(); };
    auto lead = wallClockLead();
    while (!Device::exits) {
        // The steady clock stands still while the computer sleeps.
        if (const auto jump = wallClockLead() - lead; abs(jump) > 2s) {
            // Counted once: an hour of sleep is passed on as 3,600,000 ms and then belongs to the
            // lead.
            lead += jump;
            Steps::jumpDate(double(duration_cast<milliseconds>(jump).count()));
        }

        bool news = false;
        for (SDL_Event event; SDL_PollEvent(&event); news = true) handle(event);

        const auto now = time_point_cast<microseconds>(steady_clock::now());
        Steps::frame((now - last).count());
        last = now;
        if (inSight) painter->draw(Stage::get());
        // Equal means they disagree, since one wants the screen on and the other lets it go dark.
        if (Device::keepsAwake == SDL_IsScreenSaverEnabled()) Device::keepsAwake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();

        // Slightly early, so that a screen of 60 pictures a second sets the pace itself. After an event the next step comes at once,
        // however rare frames are at the moment.
        const double rate = news ? 60 : std::max(Device::framesPerSecond, 0.01);
        // Counts from the time that was planned, so small delays don't add up: due at 1000 ms and
        // reached at 1005, the next step at 60 a second comes at 1016.6. After an early wake it
        // counts from now, and time lost beyond a whole step is not made up for.
        due = std::max(std::min(due, now) + microseconds(int64_t(0.998e6 / rate)), time_point_cast<microseconds>(steady_clock::now()));
        const auto rest = due - time_point_cast<microseconds>(steady_clock::now());
        if (rest > 100ms) {
            // Wakes early for an event and, given null, leaves it in the queue for SDL_PollEvent.
            SDL_WaitEventTimeout(nullptr, int(duration_cast<milliseconds>(rest).count()));
        } else {
            std::this_thread::sleep_until(due);
        }
    }
}

void Window::handle(const SDL_Event& event) {
    auto& stage = Stage::get();
    const auto phaseOf = [](uint32_t type) {
        return type == SDL_MOUSEBUTTONDOWN || type == SDL_FINGERDOWN ? Touch::began
               : type == SDL_MOUSEBUTTONUP || type == SDL_FINGERUP   ? Touch::ended
                                                                     : Touch::moved;
    };
    switch (event.type) {
        case SDL_MOUSEMOTION:
            stage.touch(event.motion.state & SDL_BUTTON_LMASK ? Touch::moved : Touch::hover, 0,
                        {double(event.motion.x), double(event.motion.y)});
            showHand(HandCursor::isAt({double(event.motion.x), double(event.motion.y)}));
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                stage.touch(phaseOf(event.type), 0, {double(event.button.x), double(event.button.y)});
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            const auto& finger = event.tfinger;
            // SDL gives fingers positions from 0 to 1, so 0.5 on a stage 1080 wide is 540.
            stage.touch(phaseOf(event.type), fingerNumber(finger.fingerId, event.type != SDL_FINGERUP),
                        {finger.x * stage.area.width, finger.y * stage.area.height});
            break;
        }
        case SDL_TEXTINPUT: type(event.text.text); break;
        case SDL_KEYDOWN:
            // These keys send no text event of their own. Held down they repeat, unlike the back
            // key below.
            if (event.key.keysym.sym == SDLK_RETURN) type(Keyboard::ENTER);
            if (event.key.keysym.sym == SDLK_BACKSPACE) type(Keyboard::BACKSPACE);
            if (event.key.repeat == 0 && (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK))
                tell(Device::onBackKey);
            break;
        case SDL_WINDOWEVENT:
            switch (event.window.event) {
                case SDL_WINDOWEVENT_LEAVE: stage.touch(Touch::hover, 0, {-1, -1}); break;
                case SDL_WINDOWEVENT_EXPOSED: painter->forget(); break;
                case SDL_WINDOWEVENT_HIDDEN:
                case SDL_WINDOWEVENT_MINIMIZED: setInSight(false); break;
                case SDL_WINDOWEVENT_SHOWN:
                case SDL_WINDOWEVENT_RESTORED: setInSight(true); break;
            }
            break;
        case SDL_RENDER_DEVICE_RESET: restart(); break;
        case SDL_QUIT: Steps::post(Device::exit); break;
    }
}

void Window::setInSight(bool seen) {
    if (!seen) {  // hidden windows get no finger-up events, so all touches end now
        // One round more than there are fingers, so that number 0, which the mouse uses, ends even
        // when no finger was ever seen.
        for (size_t finger = 0; finger <= fingers.size(); finger++) Stage::get().touch(Touch::ended, int(finger), {-1, -1});
        fingers.clear();
    }
    // Being hidden and then minimized is told once, for only a change counts.
    if (std::exchange(inSight, seen) != seen) tell(seen ? Device::onActivate : Device::onDeactivate);
    painter->forget();
}

// Gives a new finger the lowest free number, which it keeps until it lifts. With A as 0 and B as
// 1, lifting A empties place 0, the next finger gets 0, and B remains 1.
int Window::fingerNumber(int64_t id, bool isDown) {
    auto finger = std::find(fingers.begin(), fingers.end(), id);
    if (finger == fingers.end()) finger = std::find(fingers.begin(), fingers.end(), std::nullopt);
    if (finger == fingers.end()) finger = fingers.insert(fingers.end(), id);
    *finger = isDown ? std::optional(id) : std::nullopt;
    return int(finger - fingers.begin());
}
