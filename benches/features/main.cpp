/*
 * Runs the benchmark named by the only argument, found in Bench::all(), and counts the calls of
 * malloc for those that report them.
 */
#include "benches/measure.h"

extern "C" void* __libc_malloc(std::size_t);
extern "C" void* malloc(std::size_t bytes) noexcept {
    ++Bench::allocations;
    return __libc_malloc(bytes);
}

int main(int argc, char** argv) {
    const auto bench = Bench::all().find(argc == 2 ? argv[1] : "");
    if (bench == Bench::all().end()) {
        std::fputs("bench_features NAME, where NAME is a file of benches/features\n", stderr);
        return 2;
    }
    bench->second();
}
