// What libraries keep until the process ends is no fault of ours.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\n"; }
