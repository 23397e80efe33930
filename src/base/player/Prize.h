#pragma once
#include <map>
#include <string>

// Gold, lives and items that come together: a reward, or what was bought.
struct Prize {
    int gold = 0;
    int lives = 0;                          // those above the fifth are lost
    std::map<std::string, int> items = {};  // by the id of the power or booster
    std::string reason = "";                // for the gold log: "daily_reward"
    int level = 0;                          // that it belongs to; 0: none
};
