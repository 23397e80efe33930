#pragma once

struct MobileLevelCompliment {
    // A word of praise for one of five letters or more: it springs into the middle of the screen, and flies off.
    static void show(int amount);
};
