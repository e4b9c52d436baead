#include "bench/by_hand/results.h"

#include <algorithm>
#include <cstdio>

namespace {

// Google Benchmark 1.8 calls it otherwise.
bool HasFailedRun(const auto& run)
{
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
        Keep(name, run.GetAdjustedRealTime());
        if (const auto memory = run.counters.find(kMemory); memory != run.counters.end())
            Keep(kMemory + name, memory->second);
    }
}

void Results::PrintTable() const
{
    std::printf("\n%-40s%14s%14s%8s\n", "", kByHand, kLibrary, "ratio");
    const auto print = [](const char* figure, const char* unit, double byHand, double library) {
        if (byHand > 0 && library > 0)
            std::printf("%-40s%11.3f %-2s%11.3f %-2s%8.2f\n", figure, byHand, unit, library, unit,
                        library / byHand);
    };
    const auto best = [&](const char* figure, const char* unit, const std::string& name) {
        print(figure, unit, Best(name + kByHand), Best(name + kLibrary));
    };
    // What one of 10,000 labels takes, compared with one of 1,000.
    const auto growth = [&](const std::string& counter, int labels) {
        const auto of = [&](const char* side) {
            const double few = Best(counter + kStart1000 + side);
            return few > 0 ? Best(counter + kStart10000 + side) / few / labels : 0;
        };
        print("  growth for each label", "", of(kByHand), of(kLibrary));
    };
    best("start, 1,000 labels", "ms", kStart1000);
    best("start, 10,000 labels", "ms", kStart10000);
    growth("", 10);
    best("memory for each of 1,000 labels", "KB", std::string(kMemory) + kStart1000);
    best("memory for each of 10,000 labels", "KB", std::string(kMemory) + kStart10000);
    growth(kMemory, 1);
    best("value to pixel", "ms", kValue);
    best("press to request", "ms", kPress);
}

void Results::Keep(const std::string& name, double value)
{
    double& best = m_best.emplace(name, value).first->second;
    best = std::min(best, value);
}

double Results::Best(const std::string& name) const
{
    const auto found = m_best.find(name);
    return found == m_best.end() ? 0 : found->second;
}
