#pragma once
#include <algorithm>
#include <cstdio>
#include <ctime>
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

// Clocks in milliseconds. Those of the processor stand still while the machine does other work.
inline double readClock(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}
inline double wallMs() { return readClock(CLOCK_MONOTONIC); }
inline double threadMs() { return readClock(CLOCK_THREAD_CPUTIME_ID); }
inline double allThreadsMs() { return readClock(CLOCK_PROCESS_CPUTIME_ID); }

// The value that so many in a hundred stay below.
inline double percentile(std::vector<double> values, std::size_t percent) {
    const auto place = values.begin() + std::ptrdiff_t(values.size() * percent / 100);
    std::nth_element(values.begin(), place, values.end());
    return *place;
}

// Milliseconds that one call takes: the median, so that a busy machine disturbs little.
template <class Call> double medianMs(int runs, Call call) {
    std::vector<double> times;
    for (int i = 0; i < runs; ++i) {
        const double start = wallMs();
        call();
        times.push_back(wallMs() - start);
    }
    return percentile(std::move(times), 50);
}
