// Operator and machine at random, answers late or refused: whatever happened, a form shows what a new one
// would.

#include "forms/lists/pf_FixTable.h"
#include "forms/lists/pf_ListBrowser2D.h"
#include "forms/lists/pf_ListBrowserConfig.h"
#include "forms/lists/pf_ListBrowserList.h"
#include "forms/lists/pf_ListBrowserMonitor.h"
#include "forms/lists/pf_ListBrowserSelector.h"
#include "forms/lists/pf_ListBrowserStep.h"
#include "forms/lists/pf_ListCIPrint.h"
#include "foundation/utils.h"
#include "support/form_test.h"
#include "support/log_catcher.h"
#include "support/test_selector.h"

#include <algorithm>
#include <random>
#include <set>
#include <tuple>

namespace {

// Keeps what the operator would see.
class Screen : public TestSelector
{
public:
    using TestSelector::TestSelector;

    // Keeps its own record of each change before the base class gets it. The value is read as
    // name, then rest: for a cell, rest is split once more into column and content.
    bool SetValue(const std::string& key, const std::string& value) override
    {
        std::string name, rest;
        SplitComponents(value, name, rest, ',');
        if (key == nAddLine) {
            // Indexing alone creates the line with no cells. If the line is already there, its
            // cells stay.
            m_lines[value];
        } else if (key == nRemoveLine) {
            m_lines.erase(value);
        } else if (key == nSetFieldData || key == nSetFieldLook) {
            std::string column, content;
            SplitComponents(rest, column, content, ',');
            // Content for a line that isn't there is dropped, so a late cell can't bring a removed
            // line back. Column and key together form the cell's name, which keeps the text and
            // the look of one column apart.
            if (const auto line = m_lines.find(name); line != m_lines.end())
                line->second[column + key] = content;
        } else if (key == nAddItem) {
            // An item counts as enabled until a state arrives for it.
            m_states[name] = nEnabled;
        } else if (key == nStateItem) {
            m_states[name] = rest;
        } else if (key == nSelectItem && rest != "0") {
            // A value whose rest is "0" leaves the last selection standing. Without a name in
            // front, the whole value is the item.
            m_selected = name.empty() ? value : name;
        } else if (key == nRemoveItem) {
            values.erase("AN_COLOR_CI"); // as a print unit
        } else if (key == nIconButton) {
            m_icons[name] = rest;
        } else if (key == nSelectButton) {
            m_marks.insert(value);
        } else if (key == nDeselectButton) {
            m_marks.erase(value);
        }
        // GetLook() also reads the values and items of the base class, so the call has to reach it
        // in every case.
        return TestSelector::SetValue(key, value);
    }
    void Enable() override { m_isEnabled = true; }
    void Disable() override
    {
        m_isEnabled = false;
        m_marks.clear(); // as a monitor button
    }

    // As on a step selector, which shows the item at once.
    void Pick(const std::string& item)
    {
        // A disabled selector takes no press, so neither the shown item nor the form changes.
        if (!m_isEnabled)
            return;
        // The value must be there before the event, since the form is set up to read AN_SEL when
        // PICK comes. The item shows as selected even if the machine then refuses, and the form
        // has to put that right.
        m_selected = values["AN_SEL"] = item;
        Raise("PICK");
    }

    // Writes everything as one text in a fixed order, so that two screens can be compared as
    // strings and a difference can be read in the failure.
    std::string GetLook()
    {
        std::string look = std::string(m_isEnabled ? "enabled " : "disabled ") + '\n';
        for (const auto& [line, cells] : m_lines) {
            look += line + ':';
            for (const auto& [cell, content] : cells)
                look += ' ' + cell + '=' + content;
            look += '\n';
        }
        std::vector<std::string> items;
        GetValueFromList(Items(), items, ',');
        // Sorting below hides the order of the items, so the one thing that counts about it is
        // checked first: the front item must be the one named as first in view.
        if (!items.empty() && items.front() != values["CN_VIEW_ITEM_FIRST"])
            look += "doesn't begin with its first item\n";
        std::ranges::sort(items); // new ones come last
        for (const std::string& item : items) {
            look += item + ": " + m_states[item];
            for (const auto& [key, value] : Item(item).values)
                look += ' ' + key + '=' + value;
            look += '\n';
        }
        // Text and colour of a disabled widget are left out, so two forms may differ there without
        // failing.
        if (m_isEnabled)
            for (const char* key : {"AN_AUTO_TEXT", "AN_COLOR_CI"})
                look += values[key] + ' ';
        look += values["AN_LOOK"] == "1" ? "chosen" : "";
        // An empty icon is skipped. One that was set and taken away thus equals one that was never
        // set.
        for (const auto& [area, icon] : m_icons)
            look += icon.empty() ? "" : area + '=' + icon + ' ';
        for (const std::string& area : m_marks)
            look += area + ' ';
        return look + m_selected + '\n';
    }

private:
    // By line, then by column and key.
    std::map<std::string, std::map<std::string, std::string>> m_lines;
    std::map<std::string, std::string> m_states;
    std::map<std::string, std::string> m_icons;
    std::set<std::string> m_marks;
    std::string m_selected;
    bool m_isEnabled = false;
};

// Three entries tie the items a, b and c to three widgets. The @ stands for the letter that On()
// puts in.
constexpr char kBound[] = "iact_name = jobs\nitem_obj_ass = a,@0\nitem_obj_ass = b,@1\nitem_obj_ass = c,@2\n"
                          "sel_action = AN_LOOK:1\ndesel_action = AN_LOOK:0";
constexpr char kValues[] = "iact_name = jobs\nitem_key = ItemName\nprop_create = Text,string,AN_AUTO_TEXT\n"
                           "sel_state_prop = AN_LOOK\nsel_state_val = 1\ndesel_state_val = 0\n";
constexpr char kStep[] =
    "iact_name = jobs\nselector_obj = @0\nsel_event_name = PICK\nsel_prop_name = AN_SEL\n";

// Each value is one form to walk. MakeForm() has no case for Table, which is built by its default
// branch.
enum Kind { List, Units, Selector, Fixed, Config, Step, Cells, Table, Monitor };

// Runs one kind of form with one seed. The fields below follow what the machine has been told, so
// that a later step can send a complete and fitting state.
class ListWalk : public FormTest, public testing::WithParamInterface<std::tuple<Kind, unsigned>>
{
protected:
    // On the widgets whose names begin with this letter.
    template <class Form>
    std::unique_ptr<PfBase> On(char widgets, std::string section)
    {
        // Replaces one @ after another until none is left: with 's', "a,@0" becomes "a,s0". The
        // letter must not be @ itself, or the loop would never end.
        for (auto at = section.find("@"); at != std::string::npos; at = section.find("@"))
            section[at] = widgets;
        return Make<Form>(section);
    }
    std::unique_ptr<PfBase> MakeForm(char widgets)
    {
        switch (std::get<0>(GetParam())) {
        case List:
            return On<PfListBrowserList>(widgets, kBound);
        case Units:
            return On<PfListCIPrint>(widgets, kBound);
        case Selector:
            return On<PfListBrowserSelector>(widgets, std::string(kValues) +
                                                          "selector_obj = @0\nsel_event_name = PICK");
        case Fixed:
            return On<PfListBrowserSelector>(widgets, std::string(kValues) +
                                                          "item_obj_ass = a,@0\nitem_obj_ass = b,@1\n"
                                                          "item_obj_ass = c,@2\nsel_event_name = PICK");
        case Config:
            return On<PfListBrowserConfig>(
                widgets,
                std::string(kStep) + "item_config = a,,,,\nitem_config = b,,,,\nitem_config = c,,,,");
        case Step:
            return On<PfListBrowserStep>(
                widgets, std::string(kStep) + "item_config = a,,,\nitem_config = b,,,\nitem_config = c,,,");
        case Cells:
            return On<PfListBrowser2D>(
                widgets,
                "iact_name = jobs\nval_create = name,ItemName,string\nval_create = text,Text,string\n"
                "itemkey_val = name\nsubkey_val = name\nval_obj_ass = text,a,a,@0,AN_AUTO_TEXT,\n"
                "val_obj_ass = text,b,b,@1,AN_AUTO_TEXT,\nval_obj_ass = text,c,c,@2,AN_AUTO_TEXT,");
        case Monitor: // "d" has no icon of its own
            return On<PfListBrowserMonitor>(
                widgets,
                std::string(kStep) +
                    "item_val_ass = a,S_LEFT\nitem_val_ass = b,S_RIGHT\nitem_val_ass = c,S_FULL\n"
                    "item_val_ass = d,S_LEFT\nsrc_val_ass = a,A\nsrc_val_ass = b,B\nsrc_val_ass = c,C");
        default:
            return On<PfFixTable>(
                widgets, "iact_name = jobs\nselector_obj = @0\nitem_key = ItemName\nsel_event_name = PICK\n"
                         "column_def = Text,string,90,tc,sel,fc,f,htc,hsel,hfc,hf,\\,,S_NO,S_YES,S_NO,");
        }
    }
    int Pick(int count) { return static_cast<int>(m_random() % count); }
    // The command is logged before it runs, so the printed steps include the one that fails.
    void Do(const std::string& command)
    {
        steps += command + '\n';
        zeq::machine(command);
        zeq::advance(0);
    }
    std::string Name(int n) { return std::string(1, static_cast<char>('a' + n)); }
    // The selected item is always in the list, and each other one with a chance of one half, in
    // front or behind. With b selected, a may go behind and d in front, which gives "d,b,a".
    void SetItems()
    {
        std::string items = Name(selected);
        for (int i = 0; i < 5; ++i)
            if (i != selected && Pick(2))
                items = Pick(2) ? items + ',' + Name(i) : Name(i) + ',' + items;
        Do("set jobs items " + items);
    }
    void SetState(int item)
    {
        const std::string name = Name(item);
        // Selected counts 1 and locked counts 2, so an item that is both has state 3.
        const int state = (item == selected) + (locked[item] ? 2 : 0);
        // The table selects cells, so its states need the column in the name, as in "a.Text".
        const bool hasCells = std::get<0>(GetParam()) == Table;
        Do("row jobs state " + name + " ItemName=" + name + (hasCells ? ".Text" : "") +
           " ItemState=" + std::to_string(state));
    }
    void SetValues(int item)
    {
        const std::string values = " ItemColor=" + std::to_string(Pick(99)) +
                                   " Text=" + std::to_string(Pick(99)) + " ItemSource=" + Name(item);
        // A row with nothing after the item's name takes its values away.
        Do("row jobs - " + Name(item) + (hasValues[item] ? values : ""));
    }
    // One of twelve equally likely numbers chooses the step. List, selection and answers have two
    // each, the others one.
    void TakeStep(std::vector<std::unique_ptr<Screen>>& screens)
    {
        switch (Pick(12)) {
        case 0:
        case 1:
            return SetItems();
        case 2:
        case 3: {
            // Only a, b or c is selected, the items that all forms with fixed entries know. The
            // new one may equal the old one.
            const int before = std::exchange(selected, Pick(3));
            // The list goes first, so the selected item is in it before its state arrives. The old
            // item then gives up its mark before the new one gets it.
            SetItems();
            SetState(before);
            return SetState(selected);
        }
        case 4: {
            const int item = Pick(5);
            locked[item] = !locked[item];
            return SetState(item);
        }
        case 5: {
            const int item = Pick(5);
            hasValues[item] = Pick(3) > 0;
            return SetValues(item);
        }
        case 6:
            return Do("set jobs enable " + std::to_string(Pick(2)));
        case 7:
            isOpen = !isOpen;
            return Do(isOpen ? "open jobs" : "close jobs");
        case 8:
            isShown = !isShown;
            steps += isShown ? "show\n" : "hide\n";
            for (auto& screen : screens)
                isShown ? screen->Show(false) : screen->Hide();
            return;
        case 9:
            if (!isShown)
                return;
            steps += "press\n";
            // These two have a single selector, where the operator picks an item by name. On the
            // other forms one of the three widgets is pressed.
            if (std::get<0>(GetParam()) == Config || std::get<0>(GetParam()) == Step)
                screens[0]->Pick(Name(Pick(3)));
            else
                screens[Pick(3)]->Raise("CB_PRESSED");
            return;
        default:
            // Three of four answers are plain. The fourth carries a 1, as a refusal.
            return Do(Pick(4) ? "answer jobs" : "answer jobs 1");
        }
    }

    std::string steps;
    int selected = 0;
    // Five items, though most fixed entries name only three, so the machine also reports items
    // that have no widget.
    bool hasValues[5] = {true, true, true, true, true};
    bool locked[5] = {}, isOpen = true, isShown = true;
    std::mt19937 m_random{std::get<1>(GetParam())};
};

} // namespace

// The first pass walks a form through sixty steps, and the second builds a new one on the same
// machine. Both must end with the same look.
TEST_P(ListWalk, EndsWithTheMachinesList)
{
    const LogCatcher refusals;
    std::string looks[2];
    Do("new ilistbrowser jobs");
    // No press can move the machine's selection, so the field "selected" stays true whatever the
    // operator does.
    Do("on jobs select do refuse");
    for (int i = 0; i < 5; ++i) {
        SetState(i);
        SetValues(i);
    }
    SetItems();
    for (std::string& look : looks) {
        std::vector<std::unique_ptr<Screen>> screens;
        // Each pass has widgets of its own, s0 to s2 and then t0 to t2. The form is declared after
        // the screens and so goes before them at the end of the pass.
        const char widgets = &look == looks ? 's' : 't';
        for (const char number : {'0', '1', '2'})
            screens.push_back(std::make_unique<Screen>(runtime, std::string{widgets, number}));
        const auto form = MakeForm(widgets);
        for (auto& screen : screens)
            screen->Show();
        if (&look == looks) {
            Do("hold jobs");
            for (int i = 0; i < 60; ++i) {
                TakeStep(screens);
                zeq::advance(0);
            }
            // Ends what the walk may have left behind: held answers, a disabled or closed list, a
            // hidden page. Otherwise the new form would start under other conditions than the old
            // one.
            Do("free jobs");
            Do("set jobs enable 1");
            if (!isOpen)
                Do("open jobs");
            if (!isShown)
                for (auto& screen : screens)
                    screen->Show(false);
            // The new form never sees these values, so the walked one has to clear what it showed
            // for the selected item.
            hasValues[selected] = false; // the last that the machine does
            SetValues(selected);
        }
        zeq::advance(1000); // what was refused is asked again
        for (auto& screen : screens)
            look += screen->GetLook();
    }
    EXPECT_EQ(looks[0], looks[1]) << steps;
}

// Nine kinds with thirty seeds each give 270 walks.
INSTANTIATE_TEST_SUITE_P(Seeds, ListWalk,
                         testing::Combine(testing::Values(List, Units, Selector, Fixed, Config, Step, Cells,
                                                          Table, Monitor),
                                          testing::Range(0u, 30u)));
