#pragma once

struct MobileSections {
    // Puts the picture of players without one, which ships, where the asset server's would be: so it is never asked for.
    static void init();
};
