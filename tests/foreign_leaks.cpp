// What the graphics driver and the web engine never free is not ours to mend.
#ifdef __SANITIZE_ADDRESS__
extern "C" const char* __lsan_default_suppressions() { return "leak:_dri.so\nleak:libWPEWebKit\n"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
// A library that has been unloaded has no name to be known by.
extern "C" int dlclose(void*) noexcept { return 0; }
#endif
