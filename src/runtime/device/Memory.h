#pragma once
#include <malloc.h>

namespace Memory {

// Before threads are started. With a heap of its own, each that has ever read a picture would keep that much for good.
inline void shareOneHeap() { mallopt(M_ARENA_MAX, 1); }

// The memory of one bitmap is kept for the next: asking the system anew costs each of the first windows 20 ms.
inline void keepFreed() {
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
}

// What has been kept goes back to the system, or the holes add up. It takes some milliseconds: for moments in which nothing
// moves.
inline void giveBack() { malloc_trim(0); }

}
