#pragma once
#include <string>

#include "engine/event/Event.h"

// What gold is wanted for.
struct Transaction {
    static constexpr std::string_view HEARTS = "hearts";          // so many lives
    static constexpr std::string_view NEW_CHANCE = "new_chance";  // to go on after a loss
    static constexpr std::string_view COINS = "coins";            // gold itself
    static constexpr std::string_view COINS_FOR_POWER = "power";
    static constexpr std::string_view COINS_FOR_BOOSTER = "booster";

    // One life alone is dearer.
    static constexpr int getHeartsPrice(int lives) { return lives == 1 ? 300 : lives * 240; }
};

// Somebody needs more gold than there is, or wants lives; and what came of it. Whoever asked spends the gold himself when it is complete,
// except for lives.
struct TransactionEvent : Event {
    static constexpr std::string_view REQUEST = "onTransactionRequest";
    static constexpr std::string_view COMPLETE = "onTransactionComplete";
    static constexpr std::string_view DENIED = "onTransactionDenied";

    TransactionEvent(std::string_view type, std::string_view transactionType = "", int value = 0, std::string context = "",
                     std::string label = "")
        : Event(type), transactionType(transactionType), value(value), transactionContext(std::move(context)), label(std::move(label)) {}

    std::string_view transactionType;
    int value;                       // gold bars, or lives
    std::string transactionContext;  // "_500_level_37": goes into the reason of a purchase
    std::string label;               // what it is for, as the player knows it: "Hammer"
};
