#ifndef BENCH_H
#define BENCH_H

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <thread>

#include "bench/cpu_time.h"

// Measures what has to be quick:
//     int main()
//     {
//         Bench bench;
//         bench.Run("10,000 look-ups", 10, [&] { ... });
//         return bench.Failures();
//     }
class Bench
{
public:
    // Does the work ten times and compares the least time that the processor needs with the limit. What makes
    // it possible once more goes into rest, which is not measured. More than the limit is measured again: a
    // slow moment of the whole computer passes, a cost stays.
    template <class Work>
    void Run(const char* what, double limitMs, Work work)
    {
        Run(what, limitMs, work, [] {});
    }
    template <class Work, class Rest>
    void Run(const char* what, double limitMs, Work work, Rest rest)
    {
        double best = Measure(work, rest);
        for (int i = 0; i < 5 && best > limitMs; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(200));
            best = std::min(best, Measure(work, rest));
        }
        Compare(what, best, limitMs, "ms");
    }
    template <class Work>
    double Measure(Work work)
    {
        return Measure(work, [] {});
    }
    template <class Work, class Rest>
    double Measure(Work work, Rest rest)
    {
        double best = 1e9;
        for (int i = 0; i < 10; ++i) {
            const double start = GetCpuTime();
            work();
            best = std::min(best, (GetCpuTime() - start) * 1000);
            rest();
        }
        return best;
    }

    void Compare(const char* what, double value, double limit, const char* unit)
    {
        std::printf("%-70s %10.3f %s, limit %g %s%s\n", what, value, unit, limit, unit,
                    value > limit ? ": TOO MUCH" : "");
        m_failures += value > limit;
    }

    int Failures() const { return m_failures; }

private:
    int m_failures = 0;
};

#endif
