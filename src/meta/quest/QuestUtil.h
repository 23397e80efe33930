#pragma once
#include <string_view>

class Clip;

struct QuestUtil {
    static constexpr int FIRST_LEVEL = 13;

    static inline bool isTutorial = false;  // the lesson on collecting is showing
    static inline bool isOpen = false;      // the quests' window is

    // Whether the player has come far enough for quests.
    static bool hasMaxLevelMinimum();

    // Turns a goal icon to the picture for a QuestType.
    static void showGoal(Clip& icon, std::string_view type);
};
