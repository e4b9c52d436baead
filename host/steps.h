#pragma once

#include <functional>
#include <string>
#include <vector>

class Panel;

// One line of a steps file: what to do while the interface runs.
struct Step
{
    std::string word;
    std::function<void(Panel& panel)> run;
};

// Throws UsageError for a file that can't be read and for a line that is no step.
std::vector<Step> ReadSteps(const std::string& file);
