#pragma once

#include <string>

#include <benchmark/benchmark.h>

// The work until a panel of so many labels or another screen has appeared, and its memory for each thing on
// it.
void MeasureStart(benchmark::State& state, const std::string& side, const std::string& name, int things);

// One such start, the whole work of a process: a heap that was used before hides what is added. The last line
// of the output is for MeasureStart(). Returns the exit status.
int Start(const std::string& side, const std::string& name);
