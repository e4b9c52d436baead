#include "bench/bench.h"
#include "bench/paper.h"
#include "forms/paging/pf_LB_DynamicSelector.h"
#include "forms/paging/pf_LB_Posdisp.h"
#include "forms/paging/pf_LB_PosdispIns.h"
#include "support/test_runtime.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

#include <sstream>
#include <string>

namespace {

constexpr char kWidgets[] = "selector_obj = list\n"
                            "up_event_obj = up\n"
                            "down_event_obj = down\n"
                            "bar_obj = bar\n"
                            "up_event_name = CB_PRESSED\n"
                            "down_event_name = CB_PRESSED\n"
                            "refresh_prop_name = AN_REFRESH\n"
                            "buffer_lines = 2\n";
constexpr char kTables[] = "itemdscr_table_name = items\n"
                           "state_table_name = states\n"
                           "table_def = items,ItemTable\n"
                           "table_def = states,States\n"
                           "data_def = item,items,ItemName,string\n"
                           "data_def = text,items,Text,string\n"
                           "data_def = item2,states,ItemName,string\n"
                           "data_def = state,states,ItemState,int16\n"
                           "table_itemdata_ass = items,item\n"
                           "table_itemdata_ass = states,item2\n"
                           "prop_def = text,AN_AUTO_TEXT\n"
                           "prop_def = state,AN_FLASH_STATE\n";

void Machine(const std::string& command)
{
    zeq::machine(command);
    zeq::advance(0);
}

std::string Names(int from, int to)
{
    std::string names;
    for (; from < to; ++from)
        names += "Item" + std::to_string(from) + (from + 1 < to ? "," : "");
    return names;
}

// A list of this length on paper, with a form of its own.
template <class Form>
class PagedList
{
public:
    PagedList(const std::string& section, int size) : m_size(size), m_form(&m_runtime, nullptr, "form")
    {
        std::string script = "reset\nnew ilistbrowser jobs\n";
        for (int item = 0; item < size; ++item)
            script += "row jobs ItemTable Item" + std::to_string(item) + " Text=Tea\n";
        Machine(script + "set jobs items " + Names(0, size) + "\nset jobs cursor Item" +
                std::to_string(size / 2));
        m_list.values = {{"AN_HOR_ITEM_CNT", "3"}, {"AN_VER_ITEM_CNT", "5"}};
        std::istringstream lines("iact_name = jobs\n" + (kWidgets + section));
        for (std::string line; std::getline(lines, line);)
            m_form.SetAttr(line.substr(0, line.find(" = ")), line.substr(line.find(" = ") + 3));
        m_form.ConfigEnd();
        for (Paper* paper : {&m_up, &m_down, &m_bar, &m_list})
            paper->ActivateAllPf(true);
        zeq::advance(0);
    }

    // There and back, with the loads that belong to it.
    void Page()
    {
        Paper::s_written.clear();
        for (Paper* key : {&m_down, &m_up})
            for (int step = 0; step < 15; ++step) {
                key->Raise("CB_PRESSED");
                zeq::advance(0);
            }
        m_hasLoaded &= Paper::s_written.find(nAddItem) != std::string::npos;
    }
    bool HasLoaded() const { return m_hasLoaded; } // otherwise nothing was measured
    void RemoveFirst() { Machine("set jobs items " + Names(++m_gone, m_size)); }

private:
    const int m_size;
    int m_gone = 0;
    bool m_hasLoaded = true;
    TestRuntime m_runtime;
    Paper m_list{m_runtime, "list"}, m_up{m_runtime, "up"}, m_down{m_runtime, "down"},
        m_bar{m_runtime, "bar"};
    Form m_form;
};

template <class Form>
void Measure(Bench& bench, const std::string& form, const std::string& section)
{
    double few;
    {
        PagedList<Form> list(section, 100);
        few = bench.Measure([&] { list.Page(); });
    }
    PagedList<Form> list(section, 10'000);
    bench.Run((form + ": 30 page steps in 10,000 items, against those in 100").c_str(), 1.5 * few,
              [&] { list.Page(); });
    bench.Compare("    without loading", !list.HasLoaded(), 0, "");
    bench.Run((form + ": one of 10,000 items goes").c_str(), 10, [&] { list.RemoveFirst(); });
}

} // namespace

int main()
{
    Bench bench;
    Measure<pf_LB_DynamicSelector>(bench, "dynamic selector", kTables);
    Measure<Pf_LB_Posdisp>(bench, "sheets", "");
    Measure<Pf_LB_PosdispIns>(bench, "queue", "");
    return bench.Failures();
}
