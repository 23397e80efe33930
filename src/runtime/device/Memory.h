#pragma once
#include <malloc.h>
#include <sys/mman.h>

#include <atomic>
#include <cstddef>
#include <cstdlib>

namespace Memory {

// Call before threads that read pictures start: all share one malloc arena. Otherwise each thread keeps the memory of its largest picture.
inline void shareOneHeap() { mallopt(M_ARENA_MAX, 1); }

inline std::atomic<bool> keepsFreed = false;  // true when freed memory stays in the process; not every allocator can do that

// Keeps freed memory for the graphics driver's next picture: asking the system again can cost a window 10 ms.
inline void keepFreed() {
    constexpr int ALL_PICTURES_OF_LEVELS = 64 << 20;
    keepsFreed = mallopt(M_MMAP_THRESHOLD, ALL_PICTURES_OF_LEVELS) && mallopt(M_TRIM_THRESHOLD, ALL_PICTURES_OF_LEVELS);
}

// Gets memory from the system for the driver's next pictures, if not enough is kept. For threads that draw them: on the game's own thread
// it would cost 2 ms for each MB.
inline void preallocate(size_t bytes) {
    if (!keepsFreed) return;
    constexpr size_t PAGE = 4096, LARGE_PAGE = 2 << 20;
    const size_t size = (bytes / LARGE_PAGE + 2) * LARGE_PAGE;  // and some to spare for small allocations that come first
    void* const room = aligned_alloc(LARGE_PAGE, size);
    if (!room) return;
    madvise(room, size, MADV_HUGEPAGE);  // many times faster than small pages
    for (size_t at = 0; at < size; at += PAGE) static_cast<volatile char*>(room)[at] = 0;
    free(room);
}

// Returns kept memory to the system, or it fragments; all but a block for the driver's next window. Takes some milliseconds: call it while
// nothing moves.
inline void trim() {
    constexpr size_t WINDOW = 6 << 20;
    void* volatile spared = malloc(WINDOW);  // volatile, or the compiler removes the unused block
    malloc_trim(0);
    free(spared);
}

}
