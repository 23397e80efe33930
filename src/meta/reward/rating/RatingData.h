#pragma once
#include <string>

// The questions of the rating prompt, and which of them is asked.
struct RatingData {
    enum Step { LIKE, RATE, RECOMMEND };

    static inline int currentStep = LIKE;
    static inline bool isRatingOpened = false;  // from the first question to the last answer

    // Of the current step, in the game's language.
    static std::string getTitle();
    static std::string getDescription();  // with markup
    static std::string getOkText();
    static std::string getCancelText();  // empty where the button stays as it is drawn
};
