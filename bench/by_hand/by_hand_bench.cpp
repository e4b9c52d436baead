// What the library costs compared with the same panel written by hand: memory, and the processors' work for a
// start, from a value to its pixel, from a press to its request, and for changes in a table and on a sheet.
// Both sides are measured in turn in the same run.
//     by_hand_bench [--short]
#include "bench/by_hand/display.h"
#include "bench/by_hand/labels.h"
#include "bench/by_hand/panel.h"
#include "bench/by_hand/results.h"
#include "bench/by_hand/screens.h"
#include "bench/by_hand/starts.h"
#include "bench/cpu_time.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

#include <benchmark/benchmark.h>
#include <gtk/gtk.h>

#include <wx/app.h>
#include <wx/evtloop.h>
#include <wx/init.h>
#include <wx/uiaction.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <string>
#include <vector>

namespace {

// The toolkit with an event loop that runs when it is asked to, so that no measurement waits for a clock.
class Toolkit
{
public:
    Toolkit() : m_activator(&m_loop) {}
    explicit operator bool() const { return m_initializer.IsOk(); }

private:
    wxInitializer m_initializer;
    wxGUIEventLoop m_loop;
    wxEventLoopActivator m_activator;
};

// A dialog of a hundred labels on the screen, at rest.
class Dialog
{
public:
    explicit Dialog(const std::string& side)
    {
        SetUpMachine(plan);
        m_panel = MakerOf(side, plan)();
        m_shown = WaitForColour(plan, plan.labels - 1, PanelPlan::kOn);
        Rest(100);
    }
    ~Dialog()
    {
        m_panel.reset();
        Rest(100);
    }
    bool IsShown() const { return m_shown; }

    const PanelPlan plan{100};

private:
    std::unique_ptr<Panel> m_panel;
    bool m_shown;
};

void MeasureValue(benchmark::State& state, const std::string& side)
{
    const Dialog dialog(side);
    if (!dialog.IsShown())
        state.SkipWithError("the dialog isn't shown");
    int turn = 0;
    for (auto _ : state) {
        const int label = turn % 10 * 10 + 9;
        const bool on = turn++ / 10 % 2;
        const std::string change = "set " + PanelPlan::ValueName(label) + (on ? " value on" : " value off");
        ProcessEvents();

        const double start = GetCpuTime();
        zeq::machine(change);
        if (!WaitForColour(dialog.plan, label, on ? PanelPlan::kOn : PanelPlan::kOff)) {
            state.SkipWithError("a value isn't painted");
            break;
        }
        state.SetIterationTime(GetCpuTime() - start);
    }
}

void MeasurePress(benchmark::State& state, const std::string& side)
{
    const Dialog dialog(side);
    if (!dialog.IsShown())
        state.SkipWithError("the dialog isn't shown");
    wxUIActionSimulator hand;
    int turn = 0;
    for (auto _ : state) {
        // A quick second press on the same place would be a double click.
        const int button = turn++ % PanelPlan::kButtons;
        const wxRect place = PanelPlan::Button(button);
        hand.MouseMove(place.GetPosition() + place.GetSize() / 2);
        Rest(40); // a press right after a movement waits for the toolkit's clock
        zeq::requests();

        const double start = GetCpuTime();
        hand.MouseDown();
        const bool came = WaitFor([wanted = PanelPlan::ActivatorName(button) + " activate"] {
            const std::vector<std::string> requests = zeq::requests();
            return std::ranges::find(requests, wanted) != requests.end();
        });
        state.SetIterationTime(GetCpuTime() - start);
        hand.MouseUp();
        if (!came) {
            state.SkipWithError("a press doesn't reach the machine");
            break;
        }
        ProcessEvents();
    }
}

// The processors' work for ten changes until they are on the screen.
void MeasureChange(benchmark::State& state, const Screen& screen, const std::string& side)
{
    zeq::machine("reset\n" + screen.machine);
    std::unique_ptr<Panel> panel = screen.MakerOf(side)();
    Rest(300);
    int turn = 0;
    for (auto _ : state) {
        const std::string change = screen.change(++turn);
        ProcessEvents();
        const Picture before(screen.watched);

        const double start = GetCpuTime();
        zeq::machine(change);
        while (zeq::dispatch() > 0) {
        }
        PaintNow();
        gdk_display_sync(gdk_display_get_default());
        state.SetIterationTime(GetCpuTime() - start);
        if (Picture(screen.watched) == before) {
            state.SkipWithError("a change isn't painted");
            break;
        }
    }
    panel.reset();
    Rest(100);
}

} // namespace

int main(int argc, char* argv[])
{
    setenv("GDK_BACKEND", "x11", 1); // as the host program does
    wxApp::SetInstance(new wxApp);
    if (argc == 4 && argv[1] == std::string("--start")) {
        const Toolkit toolkit;
        const int status = toolkit ? Start(argv[2], argv[3]) : 1;
        std::fflush(stdout);
        std::_Exit(status);
    }

    // Both sides in turn, so that what else the computer does hits both.
    std::string interleave = "--benchmark_enable_random_interleaving=true";
    std::vector<char*> arguments(argv, argv + argc);
    arguments.insert(arguments.begin() + 1, interleave.data());
    int count = static_cast<int>(arguments.size());
    benchmark::Initialize(&count, arguments.data());
    const bool isShort = count == 2 && arguments[1] == std::string("--short");
    if (count > 1 && !isShort) {
        std::fprintf(stderr, "usage: %s [--short] [--benchmark_...]\n", argv[0]);
        return 2;
    }

    for (const std::string side : {kByHand, kLibrary}) {
        const auto measure = [&](const char* name, int iterations, int repetitions, auto call) {
            benchmark::RegisterBenchmark((name + side).c_str(),
                                         [=](benchmark::State& state) { call(state, side); })
                ->UseManualTime()
                ->Unit(benchmark::kMillisecond)
                ->Iterations(isShort ? std::min(iterations, 10) : iterations)
                ->Repetitions(isShort ? 1 : repetitions)
                ->DisplayAggregatesOnly()
                ->ComputeStatistics(kBest, [](const std::vector<double>& results) {
                    return *std::ranges::min_element(results);
                });
        };
        const auto start = [](const std::string& name, int things) {
            return [=](benchmark::State& state, const std::string& side) {
                MeasureStart(state, side, name, things);
            };
        };
        measure(kStart1000, 1, 10, start("1000", 1000));
        if (!isShort)
            measure(kStart10000, 1, 5, start("10000", 10000));
        measure(kValue, 50, 20, MeasureValue);
        measure(kPress, 20, 20, MeasurePress);
        for (const Screen& screen : GetScreens()) {
            if (!isShort)
                measure((kStart + std::string(screen.name)).c_str(), 1, 3, start(screen.name, screen.things));
            measure(screen.name, 50, 10, [&screen](benchmark::State& state, const std::string& own) {
                MeasureChange(state, screen, own);
            });
        }
    }

    const Toolkit toolkit;
    if (!toolkit)
        return 1;
    Results results;
    benchmark::RunSpecifiedBenchmarks(&results);
    results.Compare(!isShort);
    return results.HasFailed();
}
