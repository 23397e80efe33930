#pragma once
#include <cstddef>

// What the sanitizer knows of the heap. A build without it counts the bytes less exactly, and finds no leaks.
namespace Leaks {

size_t bytesInUse();
bool areThere();  // memory that nothing reaches any more

// To name a place in the program takes the sanitizer half a second at first, and it has to learn what libraries keep. Processes that begin
// after this call needn't wait for it.
void prepare();

}
