// In programs with sanitizers libraries stay loaded, so that a report of leaks can name them and leaks.txt applies.
extern "C" __attribute__((visibility("default"))) int dlclose(void*) { return 0; }
