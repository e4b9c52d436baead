/*
 * Keeps the smallest value of each measurement under a name, and sets the two sides against each
 * other. A name joins the thing and the side, as "start 1000 " and "by hand"; kMemory goes in
 * front for memory. ReportRuns() fills m_best through Keep(), and Compare() reads it through
 * Best(), so it has to come after the runs. Both can set m_failed, and nothing here clears it.
 */
#include "bench/by_hand/results.h"

#include <algorithm>
#include <cstdio>

namespace {

// Google Benchmark 1.8 calls it otherwise.
bool HasFailedRun(const auto& run)
{
    // The run's type is a template parameter, so the branch that doesn't fit the library is
    // dropped instead of failing to compile.
    if constexpr (requires { run.error_occurred; })
        return run.error_occurred;
    else
        return run.skipped != 0;
}

} // namespace

void Results::ReportRuns(const std::vector<Run>& runs)
{
    ConsoleReporter::ReportRuns(runs);
    for (const Run& run : runs) {
        const bool failed = HasFailedRun(run);
        m_failed |= failed;
        if (failed || (run.run_type != Run::RT_Iteration && run.aggregate_name != kBest))
            continue;
        const std::string& name = run.run_name.function_name;
        // This comes in the unit the benchmark was registered with, and Compare() prints it as ms.
        Keep(name, run.GetAdjustedRealTime());
        if (const auto memory = run.counters.find(kMemory); memory != run.counters.end())
            Keep(kMemory + name, memory->second);
    }
}

void Results::Compare(bool hasLimits)
{
    std::printf("\n%-40s%14s%14s%8s%8s\n", "", kByHand, kLibrary, "ratio", "limit");
    // The limit is one for the ratio, or for the library alone.
    const auto print = [&](const char* figure, const char* unit, double byHand, double library, double limit,
                           bool isForRatio = true) {
        // Best() gives 0 for what wasn't measured, and its row is left out. Where the limit is for
        // the library alone, the value by hand may be 0.
        if (library <= 0 || (isForRatio && byHand <= 0))
            return;
        const double ratio = library / byHand;
        const bool isTooMuch = hasLimits && (isForRatio ? ratio : library) > limit;
        std::printf("%-40s%11.3f %-2s%11.3f %-2s%8.2f%8.1f %-2s%s\n", figure, byHand, unit, library, unit,
                    ratio, limit, isForRatio ? "" : unit, isTooMuch ? ": TOO MUCH" : "");
        m_failed |= isTooMuch;
    };
    const auto best = [&](const char* figure, const char* unit, const std::string& name, double limit,
                          bool isForRatio = true) {
        print(figure, unit, Best(name + kByHand), Best(name + kLibrary), limit, isForRatio);
    };
    // What one of 10,000 labels takes, compared with one of 1,000.
    const auto growth = [&](const std::string& counter, int labels) {
        // If 1,000 labels take 20 ms and 10,000 take 240 ms, the growth is 240 / 20 / 10 = 1.2.
        const auto of = [&](const char* side) {
            const double few = Best(counter + kStart1000 + side);
            return few > 0 ? Best(counter + kStart10000 + side) / few / labels : 0;
        };
        print("  growth for each label", "", of(kByHand), of(kLibrary), 1.5);
    };
    const std::string start = kStart, memory = kMemory;
    best("start, 1,000 labels", "ms", kStart1000, 1.5);
    best("start, 10,000 labels", "ms", kStart10000, 1.5);
    growth("", 10);
    best("memory for each of 1,000 labels", "KB", memory + kStart1000, 2);
    best("memory for each of 10,000 labels", "KB", memory + kStart10000, 2);
    // This counter is already divided by the number of labels, hence the 1.
    growth(kMemory, 1);
    best("value to pixel", "ms", kValue, 1.5);
    best("press to request", "ms", kPress, 1.6);
    best("10 of 1,600 cells change: work", "ms", kTable, 1.8);
    // By hand, a cell or a mark may take next to nothing.
    best("memory for each cell", "KB", memory + start + kTable, 3, false);
    best("10 of 300 marks move: work", "ms", kMarks, 1.6);
    best("memory for each mark", "KB", memory + start + kMarks, 8, false);
}

void Results::Keep(const std::string& name, double value)
{
    // emplace() leaves an existing entry alone, so this is the minimum so far or, for a new name,
    // the value itself.
    double& best = m_best.emplace(name, value).first->second;
    best = std::min(best, value);
}

double Results::Best(const std::string& name) const
{
    const auto found = m_best.find(name);
    return found == m_best.end() ? 0 : found->second;
}
