#include "bench/bench.h"
#include "bench/paper.h"
#include "forms/lists/pf_ListBrowser2D.h"
#include "forms/lists/pf_ListBrowserSelector.h"
#include "support/test_runtime.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

#include <sstream>
#include <string>

namespace {

constexpr int kItems = 1000, kFields = 10;

void Machine(const char* command)
{
    zeq::machine(command);
    zeq::advance(0);
}

// The time from the machine's answer to the last text on paper.
template <class Form>
void Measure(Bench& bench, const char* what, RuntimeIf& runtime, const std::string& section, Paper& shown)
{
    Form form(&runtime, nullptr, "form");
    std::istringstream lines("iact_name = jobs\n" + section);
    for (std::string line; std::getline(lines, line);)
        form.SetAttr(line.substr(0, line.find(" = ")), line.substr(line.find(" = ") + 3));
    form.ConfigEnd();

    const auto ask = [&] {
        Machine("free jobs");
        shown.DeactivateAllPf(false);
        Machine("hold jobs");
        Machine("answer jobs");
        shown.ActivateAllPf(true);
        Machine("answer jobs");
        Paper::s_written.clear();
        Paper::s_fields = 0;
    };
    ask();
    std::size_t lost = 0;
    bench.Run(
        what, 20, [] { Machine("answer jobs"); },
        [&] {
            lost += Paper::s_fields < kItems * kFields;
            ask();
        });
    bench.Compare("    answers that didn't come through", static_cast<double>(lost), 0, "");
    Machine("free jobs");
}

} // namespace

int main()
{
    TestRuntime runtime;
    Paper paper(runtime, "paper");
    std::string names, row,
        fields = "selector_obj = paper\nitem_key = ItemName\nrefresh_prop_name = AN_REFRESH\n";
    std::string cells = "itemkey_val = Item\nsubkey_val = Key\nval_create = Item,ItemName,string\n"
                        "val_create = Key,Key,string\n";
    for (int field = 0; field < kFields; ++field) {
        const std::string name = "F" + std::to_string(field);
        row += ' ' + name + "=value";
        fields += "prop_create = " + name + ",string,AN_" + name + '\n';
        cells += "val_create = " + name + ',' + name + ",string\n";
    }
    std::string script = "new ilistbrowser jobs\n";
    for (int item = 0; item < kItems; ++item) {
        const std::string name = "Item" + std::to_string(item);
        names += (item ? "," : "") + name;
        script += "row jobs - " + name + " Key=k" + row + '\n';
        for (int field = 0; field < kFields; ++field)
            cells += "val_obj_ass = F" + std::to_string(field) + "," + name + ",k,paper,AN_" + name + ",\n";
    }
    zeq::machine(script + "set jobs items " + names);

    Bench bench;
    Measure<PfListBrowserSelector>(bench, "1,000 items of ten fields, each with a widget", runtime, fields,
                                   paper);
    Measure<PfListBrowser2D>(bench, "1,000 items of ten fields as cells", runtime, cells, paper);
    return bench.Failures();
}
