#pragma once

// The mascots around the inbox and the invitations. A phone has no room beside these windows, so they show nothing.
struct ScreenRuzuHappy {
    static constexpr double DELAY = 1;  // seconds after the window

    void hide() {}
};
