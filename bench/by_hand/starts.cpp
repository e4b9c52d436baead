/*
 * Measures starts in processes of their own. MeasureStart() runs this same program with --start, a
 * side and a name, and reads the last line of its output; Start() does the work there and prints
 * the seconds and the KB that were added. A failed start shows in the exit status, and its last
 * line becomes the error message.
 */
#include "bench/by_hand/starts.h"

#include "bench/by_hand/display.h"
#include "bench/by_hand/labels.h"
#include "bench/by_hand/results.h"
#include "bench/by_hand/screens.h"
#include "bench/cpu_time.h"
#include "zeq/machine.h"

#include <wx/frame.h>
#include <wx/stattext.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>

namespace {

// In KB, without the files that are mapped.
long UsedMemory()
{
    std::ifstream status("/proc/self/status");
    long size = 0;
    // The number follows its label as the next word. Without that label the result is 0.
    for (std::string word; status >> word;)
        if (word == "RssAnon:")
            status >> size;
    return size;
}

// What the toolkit loads once belongs to neither side.
void WarmUp()
{
    auto* const frame = new wxFrame(nullptr, wxID_ANY, "");
    new wxStaticText(frame, wxID_ANY, "Text");
    frame->Show();
    Rest(200);
    // The toolkit deletes a frame later, not within Destroy(), so another rest follows before
    // Start() takes its first figures.
    frame->Destroy();
    Rest(200);
}

} // namespace

void MeasureStart(benchmark::State& state, const std::string& side, const std::string& name, int things)
{
    static const std::string program = std::filesystem::read_symlink("/proc/self/exe");
    for (auto _ : state) {
        // The quotes also keep the blank at the end of a name such as "table ", which FindScreen()
        // needs.
        const std::string command = '\'' + program + "' --start '" + side + "' '" + name + '\'';
        FILE* const output = popen(command.c_str(), "r");
        char line[1000] = "";
        // At the end of the output fgets() leaves the buffer as it is, so the last line remains.
        while (std::fgets(line, sizeof line, output)) {
        }
        double time = 0, memory = 0;
        if (pclose(output) != 0 || std::sscanf(line, "%lf %lf", &time, &memory) != 2) {
            state.SkipWithError(line);
            break;
        }
        // In seconds; it counts for a benchmark registered with manual time.
        state.SetIterationTime(time);
        state.counters[kMemory] = memory / things;
    }
}

int Start(const std::string& side, const std::string& name)
{
    const Screen* const screen = FindScreen(name);
    // "1000 " gives 1000 labels. For a screen this is 0, and the plan isn't used.
    const PanelPlan plan{std::atoi(name.c_str())};
    if (screen)
        zeq::machine(screen->machine);
    else
        SetUpMachine(plan);
    const PanelMaker make = screen ? screen->MakerOf(side) : MakerOf(side, plan);
    WarmUp();

    const long memory = UsedMemory();
    const double start = GetCpuTime();
    std::unique_ptr<Panel> panel = make();
    // A screen has no label to wait for. The last label of a panel shows a value, as its number
    // ends with 9.
    if (screen) {
        Rest(500);
    } else if (!WaitForColour(plan, plan.labels - 1, PanelPlan::kOn)) {
        std::puts("the last label doesn't show its value");
        return 1;
    }
    // Both figures are taken before the labels are checked, so that the check isn't part of them.
    const double time = GetCpuTime() - start;
    const long growth = UsedMemory() - memory;
    if (!screen && !AreLabelsShown(plan))
        return 1;
    std::printf("%g %ld\n", time, growth);
    panel.release(); // taking 10,000 windows down takes the toolkit seconds
    return 0;
}
