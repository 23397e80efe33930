#pragma once

struct MobileLevelBackGround {
    // The picture of a map section's levels, behind everything; in the daily challenge its own.
    static void create(int sectionId);
    static void destroy();
};
