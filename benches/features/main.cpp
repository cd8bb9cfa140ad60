#include "benches/measure.h"

int main(int argc, char** argv) {
    const auto bench = Bench::all().find(argc == 2 ? argv[1] : "");
    if (bench == Bench::all().end()) {
        std::fputs("bench_features NAME, where NAME is a file of benches/features\n", stderr);
        return 2;
    }
    bench->second();
}
