#include "tests/support/Leaks.h"

#include <malloc.h>
#ifdef __SANITIZE_ADDRESS__
#include <fcntl.h>
#include <gtest/gtest.h>
#include <link.h>
#include <sanitizer/lsan_interface.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <span>
#include <string_view>
#include <vector>
#endif

// What libraries keep until the process ends is no fault of ours. They stay loaded, so that reports can name them.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\n"; }
extern "C" int dlclose(void*) { return 0; }

#ifdef __SANITIZE_ADDRESS__
// Memory has leaked when no variable leads to it any more. Most of the program's data are the sanitizers' own tables: 130 MB that lead
// nowhere, and whose search would take longer than most tests. So only those pages are searched that the program has written.
extern "C" const char* __lsan_default_options() { return "use_globals=0:print_suppressions=0"; }

namespace {

// A copy, for the sanitizer takes a while for each region that it has to search.
class WrittenVariables {
public:
    WrittenVariables() {
        dl_iterate_phdr([](dl_phdr_info* file, size_t, void* self) { return static_cast<WrittenVariables*>(self)->findPages(*file); },
                        this);
        close(pagemap);
        copy = static_cast<char*>(mmap(nullptr, size(), PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS | MAP_POPULATE, -1, 0));
        for (size_t i = 0; i < pages.size(); i++) copyPage(pages[i] * PAGE, copy + i * PAGE);
        __lsan_register_root_region(copy, size());
    }
    ~WrittenVariables() {
        __lsan_unregister_root_region(copy, size());
        munmap(copy, size());
    }

private:
    static constexpr size_t PAGE = 4096;
    static constexpr uint64_t PRESENT_OR_SWAPPED = 3ull << 62, FILE_BACKED = 1ull << 61;

    size_t size() const { return pages.size() * PAGE; }

    // Of the program or one of its libraries. Where the system doesn't tell, every page counts as written.
    int findPages(const dl_phdr_info& file) {
        if (std::string_view(file.dlpi_name).find("san.so") != std::string_view::npos) return 0;  // they remember leaked memory too
        const std::span segments(file.dlpi_phdr, file.dlpi_phnum);
        size_t begin = 0;
        for (const auto& segment : segments) {
            if (segment.p_type == PT_GNU_RELRO) begin = file.dlpi_addr + segment.p_vaddr + segment.p_memsz;  // written only by the loader
        }
        for (const auto& segment : segments) {
            if (segment.p_type != PT_LOAD || !(segment.p_flags & PF_W)) continue;
            const size_t first = std::max(begin, file.dlpi_addr + segment.p_vaddr) / PAGE;
            const size_t end = (file.dlpi_addr + segment.p_vaddr + segment.p_memsz + PAGE - 1) / PAGE;
            std::vector<uint64_t> states(end - std::min(first, end), PRESENT_OR_SWAPPED);
            pread(pagemap, states.data(), states.size() * sizeof(uint64_t), off_t(first * sizeof(uint64_t)));
            for (size_t i = 0; i < states.size(); i++) {
                if (states[i] & PRESENT_OR_SWAPPED && !(states[i] & FILE_BACKED)) pages.push_back(first + i);
            }
        }
        return 0;
    }

    // Also what lies between variables, where nobody else may read.
    [[gnu::no_sanitize("address", "undefined")]] static void copyPage(size_t from, char* to) {
        for (size_t i = 0; i < PAGE; i += sizeof(size_t)) {
            *reinterpret_cast<size_t*>(to + i) = *reinterpret_cast<const size_t*>(from + i);
        }
    }

    const int pagemap = open("/proc/self/pagemap", O_RDONLY);
    std::vector<size_t> pages;  // by number
    char* copy;
};

// The last of the program's own objects is gone. What GoogleTest and the libraries would still clear away takes longer than many a test.
void checkLeaksAndExit(int status, void*) {
    std::fflush(nullptr);
    const WrittenVariables variables;
    __lsan_do_leak_check();
    _exit(status);
}

// Before any object of the program is made, so that it runs after them.
[[gnu::constructor(101)]] void registerExitCheck() {
    testing::UnitTest::GetInstance();
    on_exit(checkLeaksAndExit, nullptr);
}

}

extern "C" size_t __sanitizer_get_current_allocated_bytes();
extern "C" void __sanitizer_symbolize_pc(void* place, const char* format, char* text, size_t size);

size_t Leaks::bytesInUse() { return __sanitizer_get_current_allocated_bytes(); }
bool Leaks::areThere() {
    const WrittenVariables variables;
    return __lsan_do_recoverable_leak_check() != 0;
}
void Leaks::prepare() {
    char name[100];
    __sanitizer_symbolize_pc(__builtin_return_address(0), "%f", name, sizeof(name));
    areThere();
}
#else
size_t Leaks::bytesInUse() { return mallinfo2().uordblks; }
bool Leaks::areThere() { return false; }
void Leaks::prepare() {}
#endif
