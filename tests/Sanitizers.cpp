// Options of the sanitizers for all test programs.

// The graphics driver keeps thread-local data on the heap. If such a block lies 16 bytes after the beginning of a page,
// GCC 12's runtime reads the bytes before it as its bounds, and the leak check at the end crashes. With this option the
// blocks aren't tracked, but still searched for pointers.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }

// The next Debian unloads the graphics driver before the leak check, which then takes the driver's memory for lost.
extern "C" const char* __lsan_default_suppressions() { return "leak:libEGL_mesa"; }
