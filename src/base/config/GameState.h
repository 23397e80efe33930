#pragma once
#include <set>
#include <string>

// Special ways to run the game, for developers. None is set when somebody plays.
struct GameState {
    static constexpr std::string_view LOCAL_TEST = "local_test";  // on its own: nothing is saved on the server
    static constexpr std::string_view DEVELOPMENT_RUN = "development_run";
    static constexpr std::string_view VALID_WORDS_TEST = "isvalidwords_test";  // every word counts
    static constexpr std::string_view PURCHASE_ENABLED = "is_purchase_enabled";
    static constexpr std::string_view REPLAY = "gameplay_replay";   // a recorded game is shown
    static constexpr std::string_view ERROR_DEBUG = "error_debug";  // a tap on the gold counter throws an error, to see it reported

    static void addState(std::string_view state) { states.emplace(state); }
    static bool hasState(std::string_view state) { return states.contains(state); }

    static bool isLocalTest() { return hasState(LOCAL_TEST); }
    static bool isReplay() { return hasState(REPLAY); }
    static bool isPurchaseEnabled() { return hasState(PURCHASE_ENABLED); }

private:
    static inline std::set<std::string, std::less<>> states;
};
