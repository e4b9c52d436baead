// Dialogs of 100 containers: starting, opening, closing and destroying them.
#include "bench/bench.h"
#include "bench/interface.h"
#include "bench/toolkit.h"
#include "support/config_dir.h"

#include <memory>
#include <string>

#include <malloc.h>

namespace {

constexpr int kContainers = 100;

// One application with this many dialogs, "d0", "d1" ..., all of one plan.
void WriteDirectory(const ConfigDir& directory, int dialogs)
{
    // The containers form a grid of 10 by 10 that fills the dialog, with gaps of 10 pixels. Number
    // 37 is at 7 * 80 = 560 and 3 * 60 = 180.
    std::string plan = "[DIALOG]\nAN_DIM = 800,600\n";
    for (int i = 0; i < kContainers; ++i)
        plan += "[WC_CONTAINER = c" + std::to_string(i) +
                "]\nparent = base\nAN_DIM = 70,50\nAN_POS = " + std::to_string(i % 10 * 80) + ',' +
                std::to_string(i / 10 * 60) + '\n';
    std::string app = "[APP_DEF_START = app]\n[DLG_LIST_START]\n";
    for (int i = 0; i < dialogs; ++i)
        app += "Plan = d" + std::to_string(i) + '\n';
    app += "[DLG_LIST_END]\n[APP_DEF_END]\n";

    // The plan names no icon, colour or text, so these files can be empty.
    directory.Write("icon.txt", "");
    directory.Write("colors.txt", "");
    directory.Write("texts.txt", "");
    directory.Write("dialog/pf.stg", "");
    directory.Write("dialog/plan.pic", plan);
    directory.Write("dialog/app.stg", app);
    directory.Write("dialog/kav.stg", "[DLG_DEF_START]\n[DIALOG = Plan]\npic_file = dialog/plan.pic\n"
                                      "[DLG_DEF_END]\n[APP_LIST_START]\n[APP = app]\n"
                                      "stg_file = dialog/app.stg\n[APP_LIST_END]\n");
}

int Measure()
{
    const ConfigDir directory;
    Bench bench;
    std::unique_ptr<Interface> kav;
    const auto start = [&] {
        // The new interface is made before the pointer lets go of an old one. Call destroy()
        // first, or two exist at once.
        kav = std::make_unique<Interface>(directory.Path());
        kav->Set("app.AN_DIM", "800,600");
        kav->Set("app.AN_VISIBLE", "S_YES");
    };
    const auto destroy = [&] { kav.reset(); };

    WriteDirectory(directory, 100);
    bench.Run("start with 100 dialogs of 100 containers", 2000, start, destroy);
    // Here the roles are exchanged: destroying is measured and starting prepares the next run. So
    // one interface has to exist before, and one is left over afterwards.
    start();
    bench.Run("destroy them", 1000, destroy, start);
    destroy();

    // The files change while no interface exists; the next start finds a single dialog.
    WriteDirectory(directory, 1);
    start();
    const auto open = [&] {
        kav->Set("app.OPEN", "THIS,d0");
        Settle();
    };
    // The longer wait belongs to the closing, so that its work doesn't run into the next opening
    // that is measured.
    const auto close = [&] {
        kav->Set("app.CLOSE", "d0");
        Settle(15);
    };
    bench.Run("open a dialog of 100 containers", 50, open, close);

    const auto openOften = [&](int times) {
        for (int i = 0; i < times; ++i) {
            open();
            kav->Set("app.CLOSE", "d0");
        }
        Settle(100);
        // The bytes that are allocated from the heap at this moment, after the last dialog was
        // closed.
        return mallinfo2().uordblks;
    };
    const auto before = openOften(100); // the toolkit fills its caches
    const auto after = openOften(1000);
    // Only the growth during the second round counts. 100 KB would be about 102 bytes for each
    // opening.
    bench.Compare("memory that 1,000 openings keep", (double(after) - double(before)) / 1024, 100, "KB");
    destroy();
    return bench.Failures();
}

} // namespace

int main(int argc, char* argv[])
{
    return RunWithToolkit(argc, argv, Measure);
}
