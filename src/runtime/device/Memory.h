#pragma once
#include <malloc.h>

namespace Memory {

// Before threads are started. With a heap of its own, each that has ever read a picture would keep that much for good.
inline void shareOneHeap() { mallopt(M_ARENA_MAX, 1); }

// What the graphics driver has used for one picture is kept for the next: asking the system anew can cost a window 10 ms.
inline void keepFreed() {
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 16 << 20);
}

// What has been kept goes back to the system, or the holes add up; all but the place that the driver will take for the next window. It
// takes some milliseconds: for moments in which nothing moves.
inline void giveBack() {
    constexpr size_t WINDOW = 6 << 20;
    void* volatile spared = malloc(WINDOW);  // volatile, or the compiler leaves out what nobody seems to use
    malloc_trim(0);
    free(spared);
}

}
