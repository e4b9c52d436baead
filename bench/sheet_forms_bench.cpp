#include "bench/bench.h"
#include "forms/sheet/pf_Sheet.h"
#include "forms/trends/pf_SV_Multi.h"
#include "pf/rule_fact.h"
#include "support/test_runtime.h"
#include "support/test_socket.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

#include <fstream>
#include <initializer_list>
#include <iostream>
#include <string>
#include <utility>

// Up to the hand-over to the widget: this one keeps nothing.
class IdleSocket : public TestSocket
{
public:
    using TestSocket::TestSocket;
    bool SetValue(const std::string&, const std::string&) override { return true; }
    bool SetValue(const std::string&, const datacont*) override { return true; }
};

static void Configure(PfBase& form, std::initializer_list<std::pair<std::string, std::string>> entries)
{
    for (const auto& [key, value] : entries)
        form.SetAttr(key, value);
    form.ConfigEnd();
}

int main()
{
    RuleFactory::ClassInit();
    TestRuntime runtime;
    IdleSocket display(runtime, "sheet"), zoom(runtime, "zoom"), curves(runtime, "curves");
    display.values = {{"AN_SHEET_PIXEL_DIM", "1002,702"}, {"AN_SELECT_POS", "-150,-100"}};
    curves.values = {{"AN_CANVAS", "1000,500"}};
    std::ofstream trace("/dev/null");
    std::streambuf* const output = std::cout.rdbuf(trace.rdbuf()); // the form's trace lines

    zeq::machine("new isheet sheet\nset sheet dim 1000,700\nnew idisplay camera\n"
                 "set camera image 2000x1400\nnew ipointer adjust\nnew iseqviewer ink");
    PfSheet sheet(&runtime, nullptr, "sheet");
    Configure(sheet, {{"obj_display", "sheet"},
                      {"obj_enable_zoom", "zoom"},
                      {"prop_canvasdim", "AN_SHEET_PIXEL_DIM"},
                      {"prop_mousepos", "AN_SELECT_POS"},
                      {"event_mousepos", "CB_SELECTED"},
                      {"event_mouse_moved", "CB_MOVED"},
                      {"event_rect_end", "CB_RELEASED"},
                      {"zoom_internal", "S_YES"},
                      {"adjust_mode", "S_YES"},
                      {"iact_name_overlay", "sheet"},
                      {"iact_name_dsp", "camera"},
                      {"iact_name_adj", "adjust"}});
    display.Show();
    zeq::advance(0);

    int place = 0;
    const auto move = [&] {
        place = (place + 10) % 100; // far enough for a step in the enlarged picture, too
        display.values["AN_ACT_POS"] = std::to_string(place) + ",50";
        display.Raise("CB_MOVED");
    };
    display.Raise("CB_SELECTED");

    Bench bench;
    bench.Run("move the picture of a sheet by the pointer", 15, move);
    zoom.Raise("CB_ACTIVATED");
    display.Raise("CB_SELECTED");
    display.values["AN_ACT_POS"] = "150,100";
    display.Raise("CB_MOVED");
    display.Raise("CB_RELEASED");
    bench.Run("enlarge and sharpen a new image of 2000 x 1400 pixels", 40,
              [] { zeq::machine("set camera image 2000x1400"); });
    display.Raise("CB_SELECTED");
    bench.Run("move the enlarged picture by the pointer", 15, move);

    Pf_SV_Multi trend(&runtime, nullptr, "trend");
    std::string entries = "seq ink 1";
    std::initializer_list<const char*> names = {"A", "B", "C", "D", "E", "F", "G", "H"};
    zeq::machine("row ink info - Count=1000 Min=0 Max=2");
    for (const auto& [key, value] :
         std::initializer_list<std::pair<const char*, const char*>>{{"iact_name", "ink"},
                                                                    {"info_toolvalcnt", "count"},
                                                                    {"info_val_def", "count,Count,int32"},
                                                                    {"info_val_def", "min,Min,double"},
                                                                    {"info_val_def", "max,Max,double"},
                                                                    {"view_def", "view,curves"}})
        trend.SetAttr(key, value);
    for (const std::string name : names) {
        trend.SetAttr("seq_data_def", name + ',' + name + ",double");
        trend.SetAttr("sequence_def", name + ',' + name + ",min,max");
        trend.SetAttr("view_seq_ass", "view," + name + ",0,1,ColBlack,");
        entries += ' ' + name + '=';
        for (int i = 0; i < 1000; ++i)
            entries += (i ? ",1." : "1.") + std::to_string(i % 10);
    }
    trend.ConfigEnd();
    zeq::machine(entries);
    curves.Show();
    zeq::advance(0);
    bench.Run("1,000 entries for 8 curves", 20, [&] {
        curves.Hide();
        curves.Show();
        zeq::advance(0);
    });
    std::cout.rdbuf(output);
    return bench.Failures();
}
