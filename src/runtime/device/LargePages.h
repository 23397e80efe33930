#pragma once
#include <sys/mman.h>

#include <cstddef>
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
        void* const place = mmap(nullptr, inPages(bytes), PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
        if (place == MAP_FAILED) throw std::bad_alloc();
        madvise(place, inPages(bytes), MADV_HUGEPAGE);  // a system without them gives small ones
        return static_cast<Thing*>(place);
    }

    void deallocate(Thing* place, size_t count) {
        const size_t bytes = count * sizeof(Thing);
        if (isSmall(bytes)) return ::operator delete(place);
        munmap(place, inPages(bytes));
    }

private:
    static constexpr size_t PAGE = 2 << 20;

    static bool isSmall(size_t bytes) { return bytes < PAGE / 2; }
    static size_t inPages(size_t bytes) { return (bytes + PAGE - 1) / PAGE * PAGE; }
};
