#pragma once
#include <functional>
#include <string>
#include <vector>

#include "runtime/display/Geometry.h"

// Something to look at. Each file here has its own: static const Exhibit clips("clip:NAME", "…", [](const std::string& name) { … });
struct Exhibit {
    // Puts it on the stage, and returns the part of the stage to be seen. Its argument is what follows the colon.
    using Show = Rect (*)(const std::string& detail);

    // `settles`: the seconds until it looks as it stays. A strip begins without them.
    Exhibit(const char* what, const char* help, Show show, double settles = 0) { all().push_back({what, help, show, settles}); }

    // One more picture, of the whole stage as it is now.
    static inline std::function<void(const std::string& name)> photograph;

    struct Entry {
        std::string what, help;
        Show show;
        double settles;
    };
    static std::vector<Entry>& all() {
        static std::vector<Entry> list;
        return list;
    }
};
