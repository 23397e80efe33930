// What libraries keep until the process ends is no fault of ours. They stay loaded, so that reports can name them.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\n"; }
extern "C" int dlclose(void*) { return 0; }
