#pragma once
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <map>
#include <string>
#include <vector>

inline void report(const char* name, double value, const char* unit) { std::printf("%s %.4g %s\n", name, value, unit); }

// A feature's figures, in benches/features/NAME.cpp:  static const Bench bag("bag", [] { report(...); });
struct Bench {
    static inline std::size_t allocations = 0;  // of the program so far
    Bench(const char* name, void (*measure)()) { all()[name] = measure; }
    static std::map<std::string, void (*)()>& all() {
        static std::map<std::string, void (*)()> benches;
        return benches;
    }
};

// Milliseconds that one call takes: the median, so that a busy machine disturbs little.
template <class Call> double medianMs(int runs, Call call) {
    std::vector<double> times;
    for (int i = 0; i < runs; ++i) {
        const auto start = std::chrono::steady_clock::now();
        call();
        times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    std::nth_element(times.begin(), times.begin() + runs / 2, times.end());
    return times[std::size_t(runs) / 2];
}
