#pragma once
#include <string>

#include "runtime/core/Owner.h"

class Clip;

// What board and result ask of the challenge of the day's words. Words count from 0, in the server's order.
namespace VirividChallengeUtil {

std::string getTitle();  // on two lines

// Letters for new tiles: all belong to words that are still to be found. Empty when there are none.
std::string getLetters(int amount);

// Hears every word that is played, and lights the mark of one that is a word of the day.
void isValidWord(const std::string& word);
bool isWordIDComplete(int id);
std::string getWordFromID(int id);
void resetProgress();
// For the result of a loss: the words, and which were found. The next attempt begins with none. Nothing without the challenge's movie.
Ref<Clip> createLosePanel();

// The gold of a won attempt is written down at once, and paid on the map, whichever way the player takes there.
void oweReward();
void payReward();

std::string getPurchaseContext();

}
