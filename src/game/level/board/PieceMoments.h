#pragma once
#include "runtime/time/Moment.h"

// When things last happened to a tile. Its picture moves by them.
struct PieceMoments {
    Moment appears;  // until then it is not seen
    Moment pressed, turnsGold, refused;
    Moment sets, lands;  // off on a fall, and at its end
    Moment changesLetter, changesKind;
    Moment losesBox, losesMoss;
    Moment ticks, bursts;  // a bomb
    Moment walks;          // on a conveyor
    Moment flies;          // off the board
};
