#pragma once
#include "runtime/time/Moment.h"

// When things last happened to a tile. Its picture moves by them.
struct PieceMoments {
    Moment appears;  // until then it is not seen
    Moment pressed, turnsGold, refused;
    Moment startsFall, lands;  // the two ends of a fall
    Moment glides;             // to another cell, over the other tiles
    Moment changesLetter;
    Moment changesKind;  // until then a colour that it has is not seen
    Moment losesBox, losesMoss;
    Moment ticks, bursts;  // a bomb
    Moment flies;          // off the board
};
