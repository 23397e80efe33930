#pragma once
#include <string>

// What people do in the gold store.
namespace Shopper {

// Taps the button of a tile once it has landed: "600" by its gold, or "starter_pack". Throws when no such tile comes.
void tapTile(const std::string& name);
// The same, and waits until the purchase has come to an end and the windows stand still.
void buy(const std::string& name);
void waitForOutcome();

std::string getTiles();   // their names in their order: "600 3000 …"
std::string getBanner();  // what it says of missing gold; empty without one

}
