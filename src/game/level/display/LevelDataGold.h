#pragma once

class DisplayObject;

struct LevelDataGold {
    // A gold bar flies from the object to the top bar's gold, and the amount rises beside it. Whoever calls it credits the gold.
    static void createGold(DisplayObject* from, int amount);

    // The same where the top bar is hidden: gold bar and amount rise together and are gone.
    static void raiseGold(const DisplayObject& from, int amount);

    // It flies, or the bar is still counting it. What opens by itself and covers the bar waits so long.
    static bool isUnderWay();
};
