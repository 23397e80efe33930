#pragma once

// Lives come back while the game is away: the device remembers how many there were, and since when the next one was on its way.
namespace HeartUtil {

int getRechargeTime();  // seconds for one life, in the player's test group

int getHearts();   // now
int getSeconds();  // that the next life has already taken

// Notes how many lives there are now. The time that the next one has already taken goes on counting, unless another one is given.
void store(int hearts);
void store(int hearts, int seconds);

}
