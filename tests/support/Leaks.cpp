#include "tests/support/Leaks.h"

#include <malloc.h>
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

// What libraries keep until the process ends is no fault of ours. They stay loaded, so that reports can name them.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\n"; }
extern "C" int dlclose(void*) { return 0; }

#ifdef __SANITIZE_ADDRESS__
// So no global variable needs to be taken off the sanitizer's list. There are a million, and each test ends a process.
extern "C" void __asan_unregister_globals(void*, size_t) {}

extern "C" size_t __sanitizer_get_current_allocated_bytes();
extern "C" void __sanitizer_symbolize_pc(void* place, const char* format, char* text, size_t size);

size_t Leaks::bytesInUse() { return __sanitizer_get_current_allocated_bytes(); }
bool Leaks::areThere() { return __lsan_do_recoverable_leak_check() != 0; }
void Leaks::learnNames() {
    char name[100];
    __sanitizer_symbolize_pc(__builtin_return_address(0), "%f", name, sizeof(name));
}
#else
size_t Leaks::bytesInUse() { return mallinfo2().uordblks; }
bool Leaks::areThere() { return false; }
void Leaks::learnNames() {}
#endif
