// What the library costs compared with the same panel written by hand: start, memory, from a value to its
// pixel and from a press to its request. Both sides are measured in turn in the same run.
//     by_hand_bench [--short]
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include <benchmark/benchmark.h>
#include <gtk/gtk.h>
#include <wx/app.h>
#include <wx/evtloop.h>
#include <wx/frame.h>
#include <wx/init.h>
#include <wx/stattext.h>
#include <wx/uiaction.h>

#include "bench/by_hand/panel.h"
#include "bench/by_hand/results.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

namespace {

using Clock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

PanelMaker MakerOf(const std::string& side, const PanelPlan& plan)
{
    return side == kLibrary ? WithLibrary(plan) : ByHand(plan);
}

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

void ProcessEvents()
{
    gdk_display_sync(gdk_display_get_default());
    wxEventLoopBase::GetActive()->Yield();
    while (zeq::dispatch() > 0) {
    }
}

void Rest(int milliseconds)
{
    for (const auto end = Clock::now() + std::chrono::milliseconds(milliseconds); Clock::now() < end;)
        ProcessEvents();
}

// Paints what has changed without waiting for the toolkit's next turn.
void PaintNow()
{
    for (wxWindow* frame : wxTopLevelWindows)
        frame->Update();
}

// What is on the screen.
class Picture
{
public:
    explicit Picture(const wxRect& part)
        : m_origin(part.GetPosition()),
          m_pixels(gdk_pixbuf_get_from_window(gdk_get_default_root_window(), part.x, part.y, part.width,
                                              part.height),
                   g_object_unref)
    {
    }
    wxColour At(const wxPoint& point) const
    {
        const wxPoint place = point - m_origin;
        const guchar* const rgb = gdk_pixbuf_read_pixels(m_pixels.get()) +
                                  place.y * gdk_pixbuf_get_rowstride(m_pixels.get()) +
                                  place.x * gdk_pixbuf_get_n_channels(m_pixels.get());
        return {rgb[0], rgb[1], rgb[2]};
    }

private:
    wxPoint m_origin;
    std::unique_ptr<GdkPixbuf, decltype(&g_object_unref)> m_pixels;
};

// A place of the label that its text leaves free.
wxPoint LabelPoint(const PanelPlan& plan, int label)
{
    return plan.Container(label / PanelPlan::kLabelsInContainer).GetPosition() +
           plan.Label(label).GetPosition();
}

// False when something doesn't happen within half a minute, however slow the computer is.
template <class Condition>
bool WaitFor(Condition condition)
{
    for (const auto end = Clock::now() + std::chrono::seconds(30); !condition(); ProcessEvents())
        if (Clock::now() > end)
            return false;
    return true;
}

bool WaitForColour(const PanelPlan& plan, int label, const wxColour& colour)
{
    return WaitFor([&, point = LabelPoint(plan, label)] {
        PaintNow();
        return Picture({point, wxSize(1, 1)}).At(point) == colour;
    });
}

void SetUpMachine(const PanelPlan& plan)
{
    std::string commands = "reset\n";
    for (int i = 0; i < plan.labels; ++i)
        if (PanelPlan::ShowsValue(i))
            commands += "new istrdisplay " + PanelPlan::ValueName(i) + "\nset " + PanelPlan::ValueName(i) +
                        " value on\n";
    for (int i = 0; i < PanelPlan::kButtons; ++i)
        commands += "new iactivator " + PanelPlan::ActivatorName(i) + '\n';
    zeq::machine(commands);
}

// In KB, without the files that are mapped.
long UsedMemory()
{
    std::ifstream status("/proc/self/status");
    long size = 0;
    for (std::string word; status >> word;)
        if (word == "RssAnon:")
            status >> size;
    return size;
}

// Starts the panel once, in a process of its own: a heap that was used before hides what is added. The last
// line of the output is for MeasureStart().
int Start(const char* side, int labels)
{
    const PanelPlan plan{labels};
    const PanelMaker make = MakerOf(side, plan);
    SetUpMachine(plan);
    { // What the toolkit loads once belongs to neither side.
        auto* const frame = new wxFrame(nullptr, wxID_ANY, "");
        new wxStaticText(frame, wxID_ANY, "Text");
        frame->Show();
        Rest(200);
        frame->Destroy();
        Rest(200);
    }

    const long memory = UsedMemory();
    const auto start = Clock::now();
    std::unique_ptr<Panel> panel = make();
    if (!WaitForColour(plan, labels - 1, PanelPlan::kOn)) {
        std::puts("the last label doesn't show its value");
        return 1;
    }
    const Seconds time = Clock::now() - start;
    const long growth = UsedMemory() - memory;
    const Picture picture(wxRect(0, 0, 1280, 1024));
    for (int i = 0; i < labels; ++i)
        if (picture.At(LabelPoint(plan, i)) !=
            (PanelPlan::ShowsValue(i) ? PanelPlan::kOn : PanelPlan::kLabel)) {
            std::printf("label %d isn't painted\n", i);
            return 1;
        }
    std::printf("%g %ld\n", time.count(), growth);
    panel.release(); // taking 10,000 windows down takes the toolkit seconds
    return 0;
}

void MeasureStart(benchmark::State& state, const std::string& side, int labels)
{
    static const std::string program = std::filesystem::read_symlink("/proc/self/exe");
    for (auto _ : state) {
        const std::string command = '\'' + program + "' --start '" + side + "' " + std::to_string(labels);
        FILE* const output = popen(command.c_str(), "r");
        char line[1000] = "";
        while (std::fgets(line, sizeof line, output)) {
        }
        double time = 0, memory = 0;
        if (pclose(output) != 0 || std::sscanf(line, "%lf %lf", &time, &memory) != 2) {
            state.SkipWithError(line);
            break;
        }
        state.SetIterationTime(time);
        state.counters[kMemory] = memory / labels;
    }
}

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

        const auto start = Clock::now();
        zeq::machine(change);
        if (!WaitForColour(dialog.plan, label, on ? PanelPlan::kOn : PanelPlan::kOff)) {
            state.SkipWithError("a value isn't painted");
            break;
        }
        state.SetIterationTime(Seconds(Clock::now() - start).count());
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

        const auto start = Clock::now();
        hand.MouseDown();
        const bool came = WaitFor([wanted = PanelPlan::ActivatorName(button) + " activate"] {
            const std::vector<std::string> requests = zeq::requests();
            return std::ranges::find(requests, wanted) != requests.end();
        });
        state.SetIterationTime(Seconds(Clock::now() - start).count());
        hand.MouseUp();
        if (!came) {
            state.SkipWithError("a press doesn't reach the machine");
            break;
        }
        ProcessEvents();
    }
}

} // namespace

int main(int argc, char* argv[])
{
    setenv("GDK_BACKEND", "x11", 1); // as the host program does
    wxApp::SetInstance(new wxApp);
    if (argc == 4 && argv[1] == std::string("--start")) {
        const Toolkit toolkit;
        const int status = toolkit ? Start(argv[2], std::atoi(argv[3])) : 1;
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
        const auto start = [](int labels) {
            return [labels](benchmark::State& state, const std::string& side) {
                MeasureStart(state, side, labels);
            };
        };
        measure(kStart1000, 1, 10, start(1000));
        if (!isShort)
            measure(kStart10000, 1, 5, start(10000));
        measure(kValue, 50, 20, MeasureValue);
        measure(kPress, 20, 20, MeasurePress);
    }

    const Toolkit toolkit;
    if (!toolkit)
        return 1;
    Results results;
    benchmark::RunSpecifiedBenchmarks(&results);
    results.PrintTable();
    return results.HasFailed();
}
