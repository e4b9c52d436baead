#ifndef BENCH_H
#define BENCH_H

#include <algorithm>
#include <chrono>
#include <cstdio>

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
    // Does the work ten times and compares the shortest time with the limit. What makes it possible once more
    // goes into rest, which is not measured.
    template <class Work>
    void Run(const char* what, double limitMs, Work work)
    {
        Run(what, limitMs, work, [] {});
    }
    template <class Work, class Rest>
    void Run(const char* what, double limitMs, Work work, Rest rest)
    {
        Compare(what, Measure(work, rest), limitMs, "ms");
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
            const auto start = std::chrono::steady_clock::now();
            work();
            const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
            best = std::min(best, time.count());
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
