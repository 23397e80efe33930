#pragma once

struct LanguageUtil {
    // Loads the texts and the letter weights of LanguageData::LANGUAGE: at the start, and when the player has chosen another.
    static void init();
};
