#pragma once

#include <map>
#include <string>
#include <vector>

#include <benchmark/benchmark.h>

// A measurement is named by what it measures and its side.
inline constexpr char kStart[] = "start "; // and what it shows
inline constexpr char kStart1000[] = "start 1000 ";
inline constexpr char kStart10000[] = "start 10000 ";
inline constexpr char kValue[] = "value to pixel ";
inline constexpr char kPress[] = "press to request ";
inline constexpr char kTable[] = "table ";
inline constexpr char kMarks[] = "marks ";
inline constexpr char kByHand[] = "by hand";
inline constexpr char kLibrary[] = "library";

inline constexpr char kMemory[] = "KB/thing "; // a counter of the starts
inline constexpr char kBest[] = "best";        // the statistic that counts: other work only makes it slower

// Shows the measurements as they come, and compares the sides at the end.
class Results : public benchmark::ConsoleReporter
{
public:
    void ReportRuns(const std::vector<Run>& runs) override;
    // A row for each figure that was measured on both sides. With limits it fails where the library takes so
    // much more that its own cost must have doubled.
    void Compare(bool hasLimits);
    bool HasFailed() const { return m_failed; }

private:
    void Keep(const std::string& name, double value);
    double Best(const std::string& name) const; // 0: not measured

    std::map<std::string, double> m_best;
    bool m_failed = false;
};
