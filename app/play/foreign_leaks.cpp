// What the graphics driver and the web engine never free is not ours to mend.
#ifdef __SANITIZE_ADDRESS__
extern "C" const char* __lsan_default_suppressions() { return "leak:_dri.so\nleak:libWPEWebKit\n"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
// The leak check guesses the size of a loaded library's thread-local block from where it lies, and crashes on a wrong
// guess. Without the guess it still finds these blocks, as the loader's allocations.
// Freed memory is watched until 64 MB more are freed: with the usual 256, page faults slow the tests.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0:quarantine_size_mb=64"; }
// A library that has been unloaded has no name to be known by.
extern "C" int dlclose(void*) noexcept { return 0; }
#endif
