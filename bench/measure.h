#ifndef MEASURE_H
#define MEASURE_H

#include <algorithm>
#include <chrono>
#include <cstdio>

// Runs the work ten times and prints the best time, which other processes disturb least. False when it is
// over the limit.
template <class Work>
bool Measure(const char* what, double limitMs, Work work)
{
    double best = 1e9;
    for (int i = 0; i < 10; ++i) {
        const auto start = std::chrono::steady_clock::now();
        work();
        const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
        best = std::min(best, time.count());
    }
    std::printf("%s: %.3f ms, limit %g ms%s\n", what, best, limitMs, best > limitMs ? " - TOO SLOW" : "");
    return best <= limitMs;
}

#endif
