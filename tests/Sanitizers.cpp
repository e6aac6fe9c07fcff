// How the sanitizers run in all test programs.

// The graphics driver keeps thread-local data on the heap. When such a block happens to lie 16 bytes into a page,
// GCC 12's runtime takes what precedes it for its bounds, and the leak check at the end crashes on them. Left
// unwatched, these blocks are still searched, as all that the dynamic loader allocates is.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
