#pragma once
#include <malloc.h>
#include <sys/mman.h>

#include <atomic>
#include <cstddef>
#include <cstdlib>

namespace Memory {

// Before threads are started. With a heap of its own, each that has ever read a picture would keep that much for good.
inline void shareOneHeap() { mallopt(M_ARENA_MAX, 1); }

inline std::atomic<bool> keepsFreed = false;  // what is freed. Not every heap can

// What the graphics driver has used for one picture is kept for the next: asking the system anew can cost a window 10 ms.
inline void keepFreed() {
    constexpr int ALL_PICTURES_OF_LEVELS = 64 << 20;
    keepsFreed = mallopt(M_MMAP_THRESHOLD, ALL_PICTURES_OF_LEVELS) && mallopt(M_TRIM_THRESHOLD, ALL_PICTURES_OF_LEVELS);
}

// Gets so much from the system for the driver's next pictures, if it isn't there already. For threads that draw them: the game's own would
// lose 2 ms for each MB.
inline void preallocate(size_t bytes) {
    if (!keepsFreed) return;
    constexpr size_t PAGE = 4096, LARGE_PAGE = 2 << 20;
    const size_t size = (bytes / LARGE_PAGE + 2) * LARGE_PAGE;  // with some for whatever takes a little of it before the pictures do
    void* const room = aligned_alloc(LARGE_PAGE, size);
    if (!room) return;
    madvise(room, size, MADV_HUGEPAGE);  // many times sooner than in small pages
    for (size_t at = 0; at < size; at += PAGE) static_cast<volatile char*>(room)[at] = 0;
    free(room);
}

// What has been kept goes back to the system, or the holes add up; all but the place that the driver will take for the next window. It
// takes some milliseconds: for moments in which nothing moves.
inline void trim() {
    constexpr size_t WINDOW = 6 << 20;
    void* volatile spared = malloc(WINDOW);  // volatile, or the compiler leaves out what nobody seems to use
    malloc_trim(0);
    free(spared);
}

}
