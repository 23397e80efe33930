#pragma once
#include <sys/mman.h>

#include <cstddef>
#include <cstdint>
#include <new>

// Memory for a vector that holds a picture. A large one comes from the system in pages of 2 MB, many times sooner than in small ones, and
// goes back there as soon as it is free: the heap gets no holes.
template <class Thing>
struct LargePages {
    using value_type = Thing;

    LargePages() = default;
    template <class Other>
    LargePages(const LargePages<Other>&) {}
    bool operator==(const LargePages&) const = default;

    Thing* allocate(size_t count) {
        const size_t bytes = count * sizeof(Thing);
        if (isSmall(bytes)) return static_cast<Thing*>(::operator new(bytes));
        const size_t size = inPages(bytes);
        void* const room = mmap(nullptr, size + LARGE_PAGE, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
        if (room == MAP_FAILED) throw std::bad_alloc();

        // A large page begins at a multiple of its size, which not every system sees to.
        const size_t before = -reinterpret_cast<uintptr_t>(room) % LARGE_PAGE;
        char* const place = static_cast<char*>(room) + before;
        if (before > 0) munmap(room, before);
        munmap(place + size, LARGE_PAGE - before);
        madvise(place, size, MADV_HUGEPAGE);  // a system without them gives small ones
        return reinterpret_cast<Thing*>(place);
    }

    void deallocate(Thing* place, size_t count) {
        const size_t bytes = count * sizeof(Thing);
        if (isSmall(bytes)) return ::operator delete(place);
        munmap(place, inPages(bytes));
    }

private:
    static constexpr size_t LARGE_PAGE = 2 << 20;
#ifdef __SANITIZE_ADDRESS__
    static constexpr size_t SMALLEST = SIZE_MAX;  // only memory from the heap is watched
#else
    static constexpr size_t SMALLEST = LARGE_PAGE / 2;  // less would leave most of a page empty
#endif

    static bool isSmall(size_t bytes) { return bytes < SMALLEST; }
    static size_t inPages(size_t bytes) { return (bytes + LARGE_PAGE - 1) / LARGE_PAGE * LARGE_PAGE; }
};
