#pragma once
#include <string>

struct LanguageUtil {
    // Loads the texts and the letter weights of LanguageData::LANGUAGE: at the start, and when the player has chosen another.
    static void init();

    static std::string getLanguage();  // English for any that the game doesn't speak
};
