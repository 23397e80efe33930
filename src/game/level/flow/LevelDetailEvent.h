#pragma once
#include <string>

#include "engine/event/Event.h"

// Somebody wants to play a level: its window opens over the map.
struct LevelDetailEvent : Event {
    static constexpr std::string_view SHOW = "onShowLevelDetail";
    static constexpr std::string_view CLOSE = "onCloseLevelDetail";  // the player has thought better of it; without a level

    LevelDetailEvent(std::string_view type, std::string levelID) : Event(type), levelID(std::move(levelID)) {}

    std::string levelID;
};
