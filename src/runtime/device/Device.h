#pragma once
#include "runtime/core/CallList.h"

// What the game asks of the phone it runs on. The window fills it in and keeps it up to date; tests and the robot set what they need.
struct Device {
    static inline int screenWidth = 1080, screenHeight = 1920;  // pixels, portrait
    static inline double dotsPerInch = 480;
    static inline std::vector<std::string> languages = {"en"};  // as the player prefers them: "pt-BR", "en"
    static inline double framesPerSecond = 60;                  // how often the game wants to be drawn
    static inline bool keepsAwake = false;

    // Whether a network can be reached at this moment; asked at every read.
    static bool hasNetwork();
    static inline CallList<bool> onNetwork;

    static inline CallList<> onActivate, onDeactivate;  // in sight again; minimised or hidden
    static inline CallList<> onBackKey, onExiting;
    static inline CallList<const std::string&> onLink;  // a link that opened the application

    static void openLink(const std::string& address);  // in whatever the system shows such links with
    static void exit();                                // after the step
    static inline bool exits = false;
};
