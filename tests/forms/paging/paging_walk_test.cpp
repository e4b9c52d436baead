// Operator and machine at random, both fast, and answers late: whatever happens, the operator sees the
// machine's list.

#include "forms/paging/pf_LB_DynamicSelector.h"
#include "forms/paging/pf_LB_Posdisp.h"
#include "forms/paging/pf_LB_PosdispIns.h"
#include "foundation/utils.h"

#include "support/form_test.h"
#include "support/log_catcher.h"
#include "support/test_selector.h"

#include <algorithm>
#include <random>
#include <set>
#include <tuple>

namespace {

constexpr int kColumns = 3;
// The same word stands as item_exclude_list in kTables. Listed() takes this one out of the
// expected list, so the two must stay equal.
constexpr char kExcluded[] = "none";

constexpr char kWidgets[] = "iact_name = jobs\n"
                            "selector_obj = list\n"
                            "up_event_obj = up\n"
                            "down_event_obj = down\n"
                            "bar_obj = bar\n"
                            "sel_event_name = CB_ACTIVATED\n"
                            "up_event_name = CB_ACTIVATED\n"
                            "down_event_name = CB_ACTIVATED\n"
                            "refresh_prop_name = AN_REFRESH\n"
                            "buffer_lines = 1\n";
constexpr char kSheets[] = "sel_state_prop = AN_FLASH_STATE\n"
                           "sel_state_val = 1\n"
                           "desel_state_val = 0\n"
                           "info_ass = Sheets,AN_INFO,\n";
constexpr char kLocks[] = "info_ass = Lock,AN_STATE,\n";
constexpr char kQueue[] = "offset_prop = AN_OFFSET\n"
                          "lock_state_prop = AN_STATE\n"
                          "lock_state_val = S_LOCKED\n"
                          "unlock_state_val = S_ENABLED\n";
// The lock rule reads one bit of the state: state 3 goes out whole as AN_FLASH_STATE, and its bit
// 2 makes AN_STATE S_DISABLED, while state 1 gives S_ENABLED.
constexpr char kTables[] = "item_exclude_list = none\n"
                           "itemdscr_table_name = main\n"
                           "state_table_name = state\n"
                           "table_def = more,More\n"
                           "table_def = main,Main\n"
                           "table_def = state,State\n"
                           "data_def = item,main,ItemName,string\n"
                           "data_def = text,main,Text,string\n"
                           "data_def = item2,more,ItemName,string\n"
                           "data_def = sheets,more,Sheets,string\n"
                           "data_def = item3,state,ItemName,string\n"
                           "data_def = state,state,ItemState,int16\n"
                           "table_itemdata_ass = main,item\n"
                           "table_itemdata_ass = more,item2\n"
                           "table_itemdata_ass = state,item3\n"
                           "prop_def = text,AN_AUTO_TEXT\n"
                           "prop_def = sheets,AN_INFO\n"
                           "prop_def = state,AN_FLASH_STATE\n"
                           "rule_def = lock,RT_BITMASK\n"
                           "rule_param = lock,2,0,S_ENABLED\n"
                           "rule_param = lock,2,2,S_DISABLED\n"
                           "prop_def = state,AN_STATE,lock\n";

enum Kind { Tables, Sheets, Queue };

// What the checks need of a form, whichever of the three it is. The fixture owns its form through
// this type, so the destructor has to be virtual.
struct Probe
{
    virtual ~Probe() = default;
    virtual const ItemWindow& GetWindow() const = 0;
    virtual std::string GetMachineCursor() = 0;
    bool isFetched = false; // the list, since the showing
};

// Opens a form's window and cursor to the test and notes when it asks for its list. The members
// need this-> because the base depends on the template parameter, and they would not be found
// otherwise.
template <class Form>
class Walked : public Form, public Probe
{
public:
    using Form::Form;
    const ItemWindow& GetWindow() const override { return this->m_window; }
    std::string GetMachineCursor() override { return ToString(this->GetCursor()); }

private:
    void RequestInitData(IactRep* rep, bool newInit) override
    {
        // Noted before the form goes on, so whatever the call brings about already counts as
        // fetched.
        isFetched = true;
        Form::RequestInitData(rep, newInit);
    }
};

// A widget can be switched by Enable() and Disable() or by its state property. Both end in one
// flag, and the later one wins.
class Key : public TestSocket
{
public:
    using TestSocket::TestSocket;
    void Enable() override { isEnabled = true; }
    void Disable() override { isEnabled = false; }
    bool SetValue(const std::string& key, const std::string& value) override
    {
        if (key == nState)
            isEnabled = value == nEnabled;
        return TestSocket::SetValue(key, value);
    }
    bool isEnabled = false;
};

using Marks = std::map<std::string, std::string>; // by side and number

// The widget of an item keeps the marks of a sheet.
class Sheet : public Key
{
public:
    using Key::Key;
    bool SetValue(const std::string& key, const std::string& value) override
    {
        // A mark arrives as side, number and place, so the search for the second comma starts at
        // 2, behind the first one. "1,0,5,2,10,4,," gives the name "1,0" and the rest
        // ",5,2,10,4,,". Without a second comma the whole value is the name.
        const auto name = std::min(value.find(',', 2), value.size());
        // emplace() keeps a mark that is there already, so a form that changes a mark without
        // removing the old one fails the comparison in CheckAtRest().
        if (key == "CN_ADD_RECT")
            marks.emplace(value.substr(0, name), value.substr(name));
        else if (key == "CN_REMOVE_RECT")
            marks.erase(value);
        return Key::SetValue(key, value);
    }
    Marks marks;
};

// A random walk against a model. The steps change the items, data and flags here and tell the
// machine or the widgets the same, and the checks compare the form with this model. The parameter
// gives the kind of form and the seed, so a failed walk can be repeated.
class PagingWalk : public FormTest, public testing::WithParamInterface<std::tuple<Kind, unsigned>>
{
protected:
    // What the machine's tables hold for an item, in the terms its widget is compared in. In
    // state, 1 is the selection and 2 the lock. An item without rows stays at the defaults.
    struct Data
    {
        bool isRecorded = false;
        int text = 0, sheets = 0, state = 0;
        Marks marks;
    };

    PagingWalk() : m_random(std::get<1>(GetParam()))
    {
        Do("new ilistbrowser jobs");
        Do("on jobs select do refuse"); // the states stay as the test has set them
        // SetRows() has to come after this assignment, which would wipe out its entry.
        list.values = {
            {"AN_HOR_ITEM_CNT", std::to_string(kColumns)}, {"AN_PARTIAL_ITEMS", "S_YES"}, {"AN_OFFSET", "2"}};
        SetRows(2);
        for (int i = 0; i < 40; ++i)
            AddItem(static_cast<int>(items.size()));
        // Stands between i2 and i3, so behind it the places in items and in the form's window
        // differ by one.
        if (m_kind == Tables)
            items.insert(items.begin() + 3, kExcluded);
        TellItems();
        if (m_kind == Queue)
            form = Make<Walked<Pf_LB_PosdispIns>>(std::string(kWidgets) + kSheets + kQueue);
        else if (m_kind == Sheets)
            form = Make<Walked<Pf_LB_Posdisp>>(std::string(kWidgets) + kSheets + kLocks);
        else
            form = Make<Walked<pf_LB_DynamicSelector>>(std::string(kWidgets) + kTables);
        for (TestSocket* socket : std::initializer_list<TestSocket*>{&up, &down, &bar, &list})
            socket->Show();
        Do("hold jobs");
    }

    // Gives 0 to count - 1; count must not be 0. The plain remainder draws the same numbers for a
    // seed on every platform, which the standard distributions don't promise.
    int Pick(std::size_t count) { return static_cast<int>(m_random() % count); }
    void Do(const std::string& command)
    {
        steps += command + '\n';
        zeq::machine(command);
        zeq::advance(0);
    }

    // Numbers aren't used twice, so an item that has gone doesn't come back under its name. One
    // new item in five gets no rows, and the form may count it as missing.
    void AddItem(int place)
    {
        const std::string name = "i" + std::to_string(m_next++);
        items.insert(items.begin() + place, name);
        if (Pick(5) > 0)
            Record(name);
    }
    // Fills the model and the tables of the different forms alike, whichever runs. State 3 becomes
    // ItemState=3 for Tables and ItemState=1 for the others, with Locked=1 for both. The braces
    // fix the order in which the numbers are drawn.
    void Record(const std::string& item)
    {
        Data& one = data[item];
        one = {true, Pick(1000), Pick(1000), Pick(4), {}};
        Do("row jobs ItemTable " + item + " Text=" + std::to_string(one.text) +
           " Info=Sheets:" + std::to_string(one.sheets) + ",Lock:" + (one.state & 2 ? nDisabled : nEnabled));
        Do("row jobs Main " + item + " Text=" + std::to_string(one.text));
        Do("row jobs More " + item + " Sheets=" + std::to_string(one.sheets));
        Do("row jobs state " + item + " ItemState=" + std::to_string(Selection(one)) +
           " Locked=" + std::to_string(one.state / 2));
        if (m_kind == Tables)
            return;
        std::string rows;
        // The limit is drawn again at each turn, so there are 0 to 3 marks, and three are rare.
        // counts numbers the marks of each side apart.
        for (int i = 0, counts[2] = {}; i < Pick(4); ++i) {
            const int side = Pick(2), left = Pick(3);
            rows += (i ? " / Rect=" : " Rect=") + std::to_string(left) + ",0," + std::to_string(left + 10) +
                    (side ? ",4 Side=sideBack" : ",4 Side=sideFront");
            // A mark is expected by its middle and size: with left 2, the rectangle 2,0,12,4
            // becomes ",7,2,10,4,,". The first one on the back is named "2,0".
            one.marks[(side ? "2," : "1,") + std::to_string(counts[side]++)] =
                ',' + std::to_string(left + 5) + ",2,10,4,,";
        }
        // Without marks the row has no fields, just as in TakeBack(), so those of an earlier
        // record don't stay.
        Do("row jobs RectTable " + item + rows);
    }
    // Sheets tell apart from it what is locked.
    int Selection(const Data& item) const { return m_kind == Tables ? item.state : item.state & 1; }
    void TakeBack(const std::string& item)
    {
        data[item] = {};
        for (const char* table : {"ItemTable ", "Main ", "More ", "state ", "RectTable "})
            Do(std::string("row jobs ") + table + item);
    }
    // Sorts the open picks by what the form can know. An item still listed keeps its pick. For one
    // that has gone, the pick is struck out if the form hears of it, and otherwise moves to
    // lostPicks, where it may arrive or not. The constructor calls this before there is a form;
    // picks is empty then, so form isn't touched.
    void TellItems()
    {
        std::string names;
        for (const std::string& item : items)
            names += (names.empty() ? "" : ",") + item;
        // A form that is hidden doesn't hear which items have gone.
        for (const std::string& item : std::exchange(picks, {}))
            if (std::ranges::count(items, item) > 0)
                picks.push_back(item);
            else if (!form->isFetched)
                lostPicks.insert(item);
        Do("set jobs items " + names);
    }

    // Makes one to three changes and tells them together, so the form has to cope with several
    // differences at once.
    void ChangeList()
    {
        for (int changes = 1 + Pick(3); changes > 0; --changes) {
            const int kind = Pick(8);
            // From 70 items on, a draw for appending removes a run instead, which holds the growth
            // back.
            if (kind < 3 && items.size() < 70) {
                for (int i = Pick(8); i >= 0; --i)
                    AddItem(static_cast<int>(items.size()));
            } else if (kind < 6) {
                // A start behind the last item removes nothing, as count is then cut to 0. The
                // same happens if an earlier change of this round has already removed the last
                // pick, because find() gives the end.
                int from = Pick(items.size() + 1);
                if (!picks.empty() && Pick(2)) // one that the machine may not have heard of yet
                    from = static_cast<int>(std::ranges::find(items, picks.back()) - items.begin());
                // Nine runs in ten have at most 7 items, the tenth up to 59. The cut keeps erase()
                // inside the list: from place 38 of 40 items, 7 become 2.
                const int count =
                    std::min<int>(Pick(Pick(10) ? 8 : 60), static_cast<int>(items.size()) - from);
                items.erase(items.begin() + from, items.begin() + from + count);
            } else if (kind == 6) {
                AddItem(Pick(items.size() + 1));
            } else if (items.size() > 1) {
                std::swap(items[Pick(items.size())], items[Pick(items.size())]);
            }
        }
        TellItems();
    }

    void Press(Key& key)
    {
        if (!isShown || !key.isEnabled)
            return;
        steps += "press " + key.GetShortName() + '\n';
        key.Raise("CB_ACTIVATED");
    }
    // Picks from what the selector shows and not from the model, so it may hit an item that the
    // machine has dropped. If the form has fetched the list, such a pick is noted nowhere, and
    // CheckPicks() doesn't expect it.
    void PickItem()
    {
        // Also before the list is fetched: the selector may still have its items.
        std::vector<std::string> shown;
        GetValueFromList(list.Items(), shown, ',');
        if (!isShown || !isOpen || !isEnabled || shown.empty())
            return;
        const std::string item = shown[Pick(shown.size())];
        steps += "pick " + item + '\n';
        if (std::ranges::count(items, item) > 0)
            picks.push_back(item);
        else if (!form->isFetched) // the selector hasn't heard yet that it has gone
            lostPicks.insert(item);
        list.Item(item).Raise("CB_ACTIVATED");
    }
    void SetRows(int count)
    {
        rows = count;
        view = rows * kColumns;
        list.values["AN_VER_ITEM_CNT"] = std::to_string(rows);
    }
    // Hides in two ways: by the selector's own Hide(), or past it by the qualified call, which
    // skips overriding. isLost remembers which, as Show() may get true only after the first.
    void ShowOrHide()
    {
        steps += isShown ? "hide\n" : "show\n";
        if (isShown) {
            isLost = Pick(2);
            // Until the form asks for its list again, the checks of the list are off, and picks of
            // items that have gone may still arrive.
            form->isFetched = false;
            if (isLost)
                list.Hide();
            else
                list.TestSocket::Hide();
        } else {
            if (Pick(3) == 0)
                SetRows(1 + Pick(4));
            list.Show(isLost && Pick(2));
        }
        isShown = !isShown;
        zeq::advance(0);
    }

    // Also while answers are out. A size of 0 and back changes nothing.
    void Resize()
    {
        if (!isShown)
            return;
        steps += "resize\n";
        const auto tell = [this](const char* dim) {
            list.values[nDimension] = dim;
            list.Raise(nCBResized);
        };
        // Without rows the event must leave the items as they are. The row count is put back
        // before the second event, so the form ends at the size it had.
        if (Pick(2)) {
            list.values["AN_VER_ITEM_CNT"] = "0";
            const std::string before = list.Items();
            tell("300,0");
            EXPECT_EQ(list.Items(), before);
            SetRows(rows);
        } else {
            SetRows(1 + Pick(8));
        }
        tell("300,250");
    }

    void MoveCursor()
    {
        // The place behind the last item puts the cursor on no item.
        const std::size_t place = Pick(items.size() + 1);
        Do("set jobs cursor " + (place < items.size() ? items[place] : ""));
    }

    void Step()
    {
        // The ranges are the weights: 25 in 100 for answers, 12 for down, 10 for up. A condition
        // beside a range lets it fall through: 60 and 61 change the list unless the form is a
        // queue, and with no items 72 to 83 switch the list on or off, since Pick(0) would divide
        // by 0.
        const int kind = Pick(100);
        if (kind < 25) {
            Do("answer jobs");
        } else if (kind < 28) {
            // The 1 refuses what was asked. The wait is 0 to 999, so the walk can also go on
            // before the form has tried again.
            Do("answer jobs 1");
            zeq::advance(Pick(1000)); // until it is asked again
        } else if (kind < 40) {
            Press(down);
        } else if (kind < 50) {
            Press(up);
        } else if (kind < 60) {
            PickItem();
        } else if (kind < 62 && m_kind == Queue) {
            MoveCursor();
        } else if (kind < 72) {
            ChangeList();
        } else if (kind < 84 && !items.empty()) {
            Pick(5) ? Record(items[Pick(items.size())]) : TakeBack(items[Pick(items.size())]);
        } else if (kind < 87) {
            isEnabled = !isEnabled;
            // Picks still on the way are given up; one that reached the machine after this would
            // fail CheckPicks().
            if (!isEnabled)
                picks.clear();
            Do("set jobs enable " + std::to_string(isEnabled));
        } else if (kind < 89) {
            isOpen = !isOpen;
            form->isFetched = false;
            picks.clear();
            Do(isOpen ? "open jobs" : "close jobs");
        } else if (kind < 92) {
            ShowOrHide();
        } else if (kind < 95) {
            Resize();
        } else {
            // With nothing held back and time for another try, form and model must agree in full.
            // Holding again makes the next answers late.
            Do("free jobs");
            zeq::advance(1000); // what was refused is asked again
            CheckAtRest();
            Do("hold jobs");
        }
        CheckPicks();
    }
    // What reaches the machine is what the operator has picked, unless it has become impossible meanwhile.
    // It reaches it also when the page has closed.
    void CheckPicks()
    {
        // The prefix has 12 characters, so substr() leaves the item. extract() takes a single copy
        // out of lostPicks, where erase() would drop all picks of that item. The assertion leaves
        // the function, so erase(pick) isn't reached with the end.
        for (const std::string& request : zeq::requests()) {
            if (!request.starts_with("jobs select "))
                continue;
            const std::string item = request.substr(12);
            if (lostPicks.extract(item))
                continue;
            const auto pick = std::ranges::find(picks, item);
            ASSERT_TRUE(pick != picks.end()) << request;
            picks.erase(pick);
        }
    }

    std::vector<std::string> Listed() const
    {
        std::vector<std::string> listed = items;
        std::erase(listed, kExcluded);
        return listed;
    }
    // Has to hold after each step, also with answers out, so it looks at places and not at
    // contents. Before the list is fetched the form may still have the old one.
    void Check()
    {
        if (!form->isFetched)
            return;
        const auto& window = form->GetWindow();
        const auto listed = Listed();
        EXPECT_EQ(window.GetItems(), listed);
        std::string shown;
        for (const std::string& item : window.GetShown())
            shown += (shown.empty() ? "" : ",") + item;
        EXPECT_EQ(list.Items(), shown);
        // With two rows the view is 6, so the selector may hold at most 15 items, or 19 for a
        // queue.
        EXPECT_LE(window.GetShown().size(),
                  static_cast<std::size_t>(view + (m_kind == Queue ? 4 * kColumns + 1 : 3 * kColumns)));
        const int size = static_cast<int>(listed.size()), pos = window.GetPosIndex();
        // With two rows and pos 6 this covers items 3 to 14: a line before, the view and a line
        // behind.
        int before = kColumns, behind = view + kColumns;
        if (m_kind == Queue) {
            // A queue counts from the cursor, which can stand anywhere in a line: 5 items before
            // it and, with two rows, 7 from it on. A cursor on no listed item gives pos == size,
            // as find() does.
            before = 2 + kColumns;
            behind = view + 2 * kColumns - before;
            EXPECT_EQ(pos, std::ranges::find(listed, form->GetMachineCursor()) - listed.begin());
        } else {
            EXPECT_EQ(pos % kColumns, 0);
            EXPECT_TRUE(pos < size || pos == 0);
        }
        // An item near the view that is neither shown nor asked for nor known to be missing would
        // be a gap that no answer fills.
        for (int i = std::max(pos - before, 0); i < std::min(pos + behind, size); ++i)
            EXPECT_TRUE(window.IsShown(listed[i]) || window.IsAsked(listed[i]) ||
                        window.IsMissing(listed[i]));
    }
    // Nothing is out any more, so here the contents count. What is left in lostPicks won't arrive
    // and is forgotten. The message reads picks.front() only when the check fails, so not from an
    // empty list.
    void CheckAtRest()
    {
        CheckPicks();
        EXPECT_TRUE(picks.empty()) << picks.front();
        lostPicks.clear();
        if (!form->isFetched || !isOpen)
            return;
        const auto& window = form->GetWindow();
        const auto listed = Listed();
        const int size = static_cast<int>(listed.size()), pos = window.GetPosIndex();
        for (const std::string& item : listed) {
            EXPECT_FALSE(window.IsAsked(item));
            // Missing is right only for an item without rows. data[item] makes an entry if there
            // is none, with isRecorded false.
            EXPECT_FALSE(window.IsMissing(item) && data[item].isRecorded) << item;
            if (!window.IsShown(item))
                continue;
            Sheet& widget = list.Item(item);
            auto& values = widget.values;
            // Tables tells the text as it is, the other two forms with a backslash before it.
            EXPECT_EQ(values["AN_AUTO_TEXT"],
                      (m_kind == Tables ? "" : "\\") + std::to_string(data[item].text))
                << item;
            EXPECT_EQ(values["AN_INFO"], std::to_string(data[item].sheets)) << item;
            EXPECT_EQ(values["AN_FLASH_STATE"], std::to_string(Selection(data[item]))) << item;
            EXPECT_EQ(widget.marks, data[item].marks) << item;
            EXPECT_EQ(widget.isEnabled, isEnabled && !(data[item].state & 2)) << item;
        }
        // With nothing in view the selector's old value may stay, but a queue has to tell that
        // too, as its cursor can stand behind the last item.
        if (const std::string first = window.FindFirstInView(); !first.empty() || m_kind == Queue) {
            EXPECT_EQ(list.values["CN_VIEW_ITEM_FIRST"], first);
        }
        // Forty items in 3 columns make 14 lines, so two rows give the bar a size of 2/14. At pos
        // 6 two lines are above, and its middle is at 1/14 + 2/14; a queue tells 2/14 alone. An
        // empty list counts as one line, which avoids a division by 0.
        const double all = std::max((size + kColumns - 1) / kColumns, 1), share = std::min(rows / all, 1.0);
        const double above = pos / kColumns / all;
        const double barPos = m_kind != Queue ? share / 2 + above : size == 0 ? 0.5 : above;
        EXPECT_NEAR(std::stod(bar.values["AN_BAR_SIZE"]), share, 1e-5);
        EXPECT_NEAR(std::stod(bar.values["AN_BAR_POS"]), barPos, 1e-5);
        EXPECT_EQ(up.isEnabled, isEnabled && pos > 0);
        // A queue goes down until its cursor is behind the last item, the others until the last
        // item is in view: of 40 items with a view of 6, pos 33 still has one below.
        EXPECT_EQ(down.isEnabled, isEnabled && size > pos + (m_kind == Queue ? 0 : view));
    }

    std::string steps;
    std::vector<std::string> items; // the machine's
    std::map<std::string, Data> data;
    // Here and in lostPicks an item stands as often as it was picked, because each pick may arrive
    // by itself.
    std::vector<std::string> picks;       // that the machine hasn't got yet
    std::multiset<std::string> lostPicks; // whose items have gone, and that it may still get
    int rows = 0, view = 0;               // of the selector
    bool isShown = true, isOpen = true, isEnabled = true, isLost = false;
    TestSelectorOf<Sheet> list{runtime, "list"};
    Key up{runtime, "up"}, down{runtime, "down"};
    TestSocket bar{runtime, "bar"};
    // Declared after the sockets, so it is destroyed before them.
    std::unique_ptr<Probe> form;

private:
    const Kind m_kind = std::get<0>(GetParam());
    std::mt19937 m_random;
    int m_next = 0;
};

} // namespace

TEST_P(PagingWalk, ShowsTheMachinesList)
{
    const LogCatcher refusals;
    // Stops at the first failure, as later ones might just follow from it. The output keeps the
    // last 3000 characters of the steps.
    for (int i = 0; i < 400 && !HasFailure(); ++i) {
        Step();
        Check();
    }
    if (HasFailure())
        ADD_FAILURE() << "seed " << std::get<1>(GetParam()) << ", last steps:\n"
                      << steps.substr(steps.size() > 3000 ? steps.size() - 3000 : 0);
}

// Range() leaves out its end, so three forms by 30 seeds make 90 walks.
INSTANTIATE_TEST_SUITE_P(Seeds, PagingWalk,
                         testing::Combine(testing::Values(Tables, Sheets, Queue), testing::Range(1u, 31u)));
