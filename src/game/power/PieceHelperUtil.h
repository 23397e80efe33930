#pragma once
#include <vector>

#include "runtime/core/Owner.h"

class PieceView;

// The automatic hint, an experiment: a player who sits idle is shown a word for free, and the server hears how often that helped.
// Outside the experiment's groups all of this does nothing.
namespace PieceHelperUtil {

constexpr std::string_view TEST = "automatic_hint_3";

inline bool canStart = false;  // from the level's banner on, but not within a second of the last start

// The player begins to be idle.
void start();
// The player no longer is.
void clear();

// A word has been accepted; perhaps it holds tiles of a hint.
void countWord(const std::vector<Ref<PieceView>>& word);
// The level is over.
void saveHit(bool isVictory);

}
