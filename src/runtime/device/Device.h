#pragma once
#include <optional>

#include "runtime/core/CallList.h"
#include "runtime/core/Log.h"

// What the game asks of the phone it runs on. The window fills it in and keeps it up to date; tests and the robot set what they need.
struct Device {
    static inline int screenWidth = 1080, screenHeight = 1920;  // pixels, portrait
    static inline double dotsPerInch = 480;
    static inline std::vector<std::string> languages = {"en"};  // as the player prefers them: "pt-BR", "en"
    static inline double framesPerSecond = 60;                  // how often the game wants to be drawn
    static inline bool keepsAwake = false;

    // The languages that the environment names, most wanted first.
    static std::vector<std::string> systemLanguages();

    // Whether a network can be reached at this moment; asked at every read.
    static bool hasNetwork();
    static bool hasWirelessNetwork();
    static inline std::optional<bool> network;  // overrules what the network cards say
    static inline CallList<bool> onNetwork;     // on every change, once watchNetwork() was called
    static void watchNetwork();

    static inline CallList<> onActivate, onDeactivate;  // in sight again; minimised or hidden
    static inline CallList<> onBackKey, onExiting;
    static inline CallList<const std::string&> onLink;  // a link that opened the application

    // In whatever the system shows such links with. While nobody plays, it is only a line in the log.
    static inline std::function<void(const std::string&)> openLink = [](const std::string& address) { trace("[DEVICE] link: ", address); };

    // Ends the game after the step. Whoever has something left to do hears `onExiting` first.
    static void exit() {
        if (!std::exchange(exits, true)) onExiting.call();
    }
    static inline bool exits = false;
};
